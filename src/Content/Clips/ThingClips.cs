using Keepshore.Engine.Animation;

namespace Keepshore.Content.Clips;

/// <summary>Movements of things: of what is harvested, of buildings, tools and flags. All but the flags move the part <see cref="Look"/>.</summary>
public static class ThingClips
{
    public const string Look = "Look";

    /// <summary>A blow makes a tree or a rock swing, less and less.</summary>
    public static readonly Clip Shake = new("ThingHit", .45f, new Track(Look, time =>
    {
        float strength = 1 - time / .45f, swing = MathF.Sin(time * 42) * strength * strength;
        return new Pose(Vector3.Zero, new Vector3(3 * swing, 0, 7 * swing),
            new Vector3(1 + .05f * strength * MathF.Cos(time * 30), 1 - .07f * strength * MathF.Cos(time * 30), 1 + .05f * strength));
    }));

    /// <summary>A blow makes a wall tremble.</summary>
    public static readonly Clip Tremble = new("WallHit", .25f, new Track(Look, time =>
    {
        float strength = 1 - time / .25f, swing = MathF.Sin(time * 60) * strength;
        return new Pose(Vector3.Zero, new Vector3(0, 0, 1.2f * swing), new Vector3(1 + .025f * strength, 1 - .035f * strength, 1 + .025f * strength));
    }));

    /// <summary>The thing leans, falls, bounces once and disappears.</summary>
    public static readonly Clip Fall = new("ThingFall", 1, new Track(Look, time =>
    {
        float fallen = MathF.Min(1, time / .55f);
        float bounce = time > .55f ? 6 * MathF.Abs(MathF.Sin((time - .55f) * 14)) * MathF.Max(0, .78f - time) / .23f : 0;
        float size = time < .78f ? 1 : MathF.Max(.001f, (1 - time) / .22f);
        return new Pose(Vector3.Zero, new Vector3(0, 0, -88 * fallen * fallen * fallen + bounce), new Vector3(size));
    }))
    {
        Events = [Moments.Sound(.55f, "tree-fall"), Moments.Effect(.55f, "Dust", "Look")],
    };

    public static readonly Clip Crumble = MakeCrumble();

    /// <summary>As <see cref="Crumble"/>, with the noise of stones.</summary>
    public static readonly Clip Break = MakeCrumble(Moments.Sound(0, "stone-fall"));

    public static readonly Clip Grow = new("ThingRespawn", .7f,
        Track.Keyed(Look, (0, Pose.Scaled(.001f)), (.35f, Pose.Stretched(1.22f)), (.52f, Pose.Stretched(.93f)), (.7f, Pose.Rest)));

    /// <summary>The thing swells for a moment: a target of the ballista, a building that has something for the hero, or a stump to clear.</summary>
    public static readonly Clip Beckon = new("ThingFocus", .5f,
        Track.Keyed(Look, (0, Pose.Rest), (.15f, Pose.Scaled(1.09f)), (.32f, Pose.Scaled(.97f)), (.5f, Pose.Rest)));

    /// <summary>The tool appears in the hand, and is a little too large at first.</summary>
    public static readonly Clip Draw = new("ToolWeaponShow", .15f, Track.Keyed(Look, (0, Pose.Scaled(.001f)), (.1f, Pose.Scaled(1.2f)), (.15f, Pose.Rest)));

    public static readonly Clip PutAway = new("ToolWeaponHide", .12f, Track.Keyed(Look, (0, Pose.Rest), (.12f, Pose.Scaled(.001f))));

    /// <summary>The building shoots out of the ground, overshoots its height and settles.</summary>
    public static readonly Clip Rise = new("BuildingRise", .9f,
        Track.Keyed(Look, (0, new Pose(Vector3.Zero, Vector3.Zero, new Vector3(1.15f, .001f, 1.15f))), (.3f, Pose.Stretched(1.25f)),
            (.48f, Pose.Stretched(.86f)), (.66f, Pose.Stretched(1.07f)), (.9f, Pose.Rest)))
    {
        Events = [Moments.Effect(.05f, "Dust", "Look"), Moments.Effect(.1f, "Ring", "Look")],
    };

    public static readonly Clip Improve = new("BuildingUpgrade", .7f,
        Track.Keyed(Look, (0, Pose.Stretched(.6f)), (.2f, Pose.Stretched(1.22f)), (.38f, Pose.Stretched(.9f)), (.54f, Pose.Stretched(1.05f)), (.7f, Pose.Rest)))
    {
        Events = [Moments.Effect(.05f, "Confetti", "Look")],
    };

    /// <summary>The axle of a cart breaks, and the cart drops to one side. It stays like that until it is repaired.</summary>
    public static readonly Clip Collapse = new("ThingCollapse", .6f,
        Track.Keyed(Look, (0, Pose.Rest), (.1f, Lean(-5, 0)), (.32f, Lean(21, .3f)), (.45f, Lean(14, .2f)), (.6f, Lean(17, .25f))))
    {
        Events = [Moments.Sound(0, "tree-fall"), Moments.Effect(.28f, "WoodChips", "Look"), Moments.Effect(.28f, "Dust", "Look")],
    };

    /// <summary>Names of the flags that rise over a court: the large one, and those on its walls.</summary>
    public const string Flag = "Flag", WallFlags = "WallFlags";

    /// <summary>The player's flags rise, the large one first.</summary>
    public static readonly Clip Conquer = new("ThingVictory", 1.3f,
        Track.Keyed(Flag, (0, Raised(.001f)), (.55f, Raised(1.15f)), (.8f, Pose.Rest), (1.3f, Pose.Rest)),
        Track.Keyed(WallFlags, (0, Pose.Scaled(.001f)), (.5f, Pose.Scaled(.001f)), (1, Raised(1.15f)), (1.3f, Pose.Rest)));

    /// <summary>Returns the pose of a flag that stands at a share of its height.</summary>
    private static Pose Raised(float height) => Pose.Rest with { Scale = new Vector3(1, height, 1) };

    private static Pose Lean(float degrees, float sunk) => new(new Vector3(0, -sunk, 0), new Vector3(0, 0, degrees), Vector3.One);

    private static Clip MakeCrumble(params ClipEvent[] sounds)
        => new("ThingCrumble", .4f, Track.Keyed(Look, (0, Pose.Rest), (.12f, Pose.Stretched(.7f)), (.4f, Pose.Scaled(.001f))))
        {
            Events = [.. sounds, Moments.Effect(.1f, "Dust", "Look")],
        };
}
