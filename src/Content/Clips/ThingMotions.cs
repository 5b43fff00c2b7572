using Keepshore.Engine.Animation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Presentations;

namespace Keepshore.Content.Clips;

/// <summary>The movements of things, and the triggers that start them.</summary>
public static class ThingMotions
{
    public static readonly MotionSet Tree = Harvested(ThingClips.Fall);

    public static readonly MotionSet Rock = Harvested(ThingClips.Break);

    /// <summary>Grain, stumps and shoals, which disappear without a noise.</summary>
    public static readonly MotionSet Small = Harvested(ThingClips.Crumble);

    public static readonly MotionSet Building = new(new MotionLayer("Look",
        new Motion(ThingClips.Rise) { Trigger = "build", Blend = 0 },
        new Motion(ThingClips.Improve) { Trigger = "upgrade", Blend = .05f },
        new Motion(ThingClips.Beckon) { Trigger = "objectTrigger" },
        new Motion(ThingClips.Collapse) { Trigger = "objectDestroy", Holds = true, Blend = 0 },
        new Motion(ThingClips.Grow) { Trigger = "objectRespawn", Blend = 0 }));

    public static readonly MotionSet Scaffold = new(
        new MotionLayer("Look",
            new Motion(ThingClips.PopUp) { Trigger = BuildingView.SiteBegins, Blend = 0 },
            new Motion(ThingClips.Sink) { Trigger = BuildingView.SiteEnds, Holds = true, Blend = 0 }),
        new MotionLayer("Work", new Motion(ThingClips.Work) { While = BuildingView.SiteWorks }));

    /// <summary>Low plants, which disappear without a noise or dust.</summary>
    public static readonly MotionSet Undergrowth = new(new MotionLayer("Look", new Motion(ThingClips.Sink) { Trigger = "hide", Holds = true, Blend = 0 }));

    /// <summary>Trigger of a chest when the hero comes near.</summary>
    public const string Notice = "notice";

    /// <summary>Chests that open when the hero stays near them.</summary>
    public static readonly MotionSet Chest = new(new MotionLayer("Look", new Motion(ThingClips.Beckon) { Trigger = Notice, Blend = 0 }));

    public static readonly MotionSet Padlock = new(new MotionLayer("Lock",
        new Motion(ThingClips.Unlock) { Trigger = BuildingActionController.Unlock, Holds = true, Blend = 0 }));

    /// <summary>Tools and weapons, which are drawn and put away.</summary>
    public static readonly MotionSet Tool = new(new MotionLayer("Look",
        new Motion(ThingClips.Draw) { Trigger = "weaponShow", Blend = 0 },
        new Motion(ThingClips.PutAway) { Trigger = "weaponHide", Holds = true, Blend = 0 }));

    public static readonly MotionSet EnemyBuilding = new(new MotionLayer("Look",
        new Motion(ThingClips.Tremble) { Trigger = "damage", Blend = 0 },
        new Motion(ThingClips.Beckon) { Trigger = "unitHighlightOn" }));

    /// <summary>The flags over a court that can be captured.</summary>
    public static readonly MotionSet Flags = new(new MotionLayer("Flags", new Motion(ThingClips.Conquer) { Trigger = "victory", Holds = true, Blend = 0 }));

    private static MotionSet Harvested(Clip end) => new(new MotionLayer("Look",
        new Motion(end) { Trigger = "hide", Holds = true, Blend = .05f },
        new Motion(ThingClips.Grow) { Trigger = "objectRespawn", Blend = 0 },
        new Motion(ThingClips.Shake) { Trigger = "objectHit", Blend = 0 },
        new Motion(ThingClips.Tremble) { Trigger = "objectHitStop", Blend = 0 },
        new Motion(ThingClips.Beckon) { Trigger = "focus" }));
}
