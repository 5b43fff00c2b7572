/*
 * Connects the triggers and flags of game classes with the clips in ThingClips, one motion set for
 * each kind of thing. A motion with a trigger plays once when that is raised, and one with While
 * plays as long as its flag is set. Holds keeps the last pose of things that must stay gone, open
 * or broken. Harvested builds the sets of trees, rocks and small growth, which differ only in how
 * they end.
 */
using Keepshore.Engine.Animation;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Monetization.Rewarded;

namespace Keepshore.Content.Clips;

/// <summary>The movements of things, and the triggers that start them.</summary>
public static class ThingMotions
{
    /// <summary>
    /// Fall brings its own crash and dust, at the moment the trunk hits the ground.
    /// </summary>
    public static readonly MotionSet Tree = Harvested(ThingClips.Fall);

    /// <summary>
    /// Break is the silent Crumble with the noise of stones added at its start.
    /// </summary>
    public static readonly MotionSet Rock = Harvested(ThingClips.Break);

    /// <summary>Grain, stumps and shoals, which disappear without a noise.</summary>
    public static readonly MotionSet Small = Harvested(ThingClips.Crumble);

    /// <summary>
    /// Rise and Grow start almost without size, so a blend would first show the building at its
    /// full size. Collapse holds its tilt until the repair trigger starts Grow.
    /// </summary>
    public static readonly MotionSet Building = new(new MotionLayer("Look",
        new Motion(ThingClips.Rise) { Trigger = BuildingView.Rises, Blend = 0 },
        new Motion(ThingClips.Improve) { Trigger = BuildingView.Improves, Blend = .05f },
        new Motion(ThingClips.Beckon) { Trigger = OcRwCard.Beckons },
        new Motion(ThingClips.Collapse) { Trigger = OcRwCard.Breaks, Holds = true, Blend = 0 },
        new Motion(ThingClips.Grow) { Trigger = OcRwCard.Repaired, Blend = 0 }));

    /// <summary>
    /// The layers move different parts, Look and Load, so the crate can jump while the scaffold
    /// itself pops up or sinks.
    /// </summary>
    public static readonly MotionSet Scaffold = new(
        new MotionLayer("Look",
            new Motion(ThingClips.PopUp) { Trigger = BuildingView.SiteBegins, Blend = 0 },
            new Motion(ThingClips.Sink) { Trigger = BuildingView.SiteEnds, Holds = true, Blend = 0 }),
        new MotionLayer("Work", new Motion(ThingClips.Work) { While = BuildingView.SiteWorks }));

    /// <summary>Low plants, which disappear without a noise or dust.</summary>
    public static readonly MotionSet Undergrowth = new(new MotionLayer("Look",
        new Motion(ThingClips.Sink) { Trigger = CollectedResource.Ends, Holds = true, Blend = 0 }));

    /// <summary>Trigger of a chest when the hero comes near.</summary>
    public const string Notice = "notice";

    /// <summary>Chests that open when the hero stays near them.</summary>
    public static readonly MotionSet Chest = new(new MotionLayer("Look", new Motion(ThingClips.Beckon) { Trigger = Notice, Blend = 0 }));

    /// <summary>
    /// Held, because the clip ends with the lock shrunk away and the chains hanging down.
    /// </summary>
    public static readonly MotionSet Padlock = new(new MotionLayer("Lock",
        new Motion(ThingClips.Unlock) { Trigger = BuildingActionController.Unlock, Holds = true, Blend = 0 }));

    /// <summary>Tools and weapons, which are drawn and put away.</summary>
    public static readonly MotionSet Tool = new(new MotionLayer("Look",
        new Motion(ThingClips.Draw) { Trigger = WeaponData.Appears, Blend = 0 },
        new Motion(ThingClips.PutAway) { Trigger = WeaponData.Disappears, Holds = true, Blend = 0 }));

    /// <summary>
    /// Tremble starts without a blend, since it is strongest in its first instant and lasts only
    /// .25 s.
    /// </summary>
    public static readonly MotionSet EnemyBuilding = new(new MotionLayer("Look",
        new Motion(ThingClips.Tremble) { Trigger = OcBuildingTarget.Hit, Blend = 0 },
        new Motion(ThingClips.Beckon) { Trigger = BuildingView.Highlighted }));

    /// <summary>The flags over a court that can be captured.</summary>
    public static readonly MotionSet Flags = new(new MotionLayer("Flags",
        new Motion(ThingClips.Conquer) { Trigger = CompleteLevelTriggerZone.Captured, Holds = true, Blend = 0 }));

    /// <summary>
    /// The end is held at a scale of .001 until Returns plays Grow, which starts from that same
    /// scale. A refused blow gives only a tremble of up to 1.2 degrees, against up to 7 for a real
    /// hit.
    /// </summary>
    private static MotionSet Harvested(Clip end) => new(new MotionLayer("Look",
        new Motion(end) { Trigger = CollectedResource.Ends, Holds = true, Blend = .05f },
        new Motion(ThingClips.Grow) { Trigger = CollectedResource.Returns, Blend = 0 },
        new Motion(ThingClips.Shake) { Trigger = CollectedResource.Hit, Blend = 0 },
        new Motion(ThingClips.Tremble) { Trigger = CollectedResource.Refuses, Blend = 0 },
        new Motion(ThingClips.Beckon) { Trigger = CollectedResource.Beckons }));
}
