using Keepshore.Content.Effects;
using Keepshore.Content.Sounds;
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
        Events = [Moments.Sound(.55f, WorkSounds.TreeFall), Moments.Effect(.55f, Strikes.Dust, "Look")],
    };

    public static readonly Clip Crumble = MakeCrumble();

    /// <summary>As <see cref="Crumble"/>, with the noise of stones.</summary>
    public static readonly Clip Break = MakeCrumble(Moments.Sound(0, WorkSounds.StoneFall));

    public static readonly Clip Grow = new("ThingRespawn", .7f,
        Track.Keyed(Look, (0, Pose.Scaled(.001f)), (.35f, Pose.Stretched(1.22f)), (.52f, Pose.Stretched(.93f)), (.7f, Pose.Rest)));

    /// <summary>The thing swells for a moment: a target of the ballista, a building or a chest that has something for the hero, or a stump to clear.</summary>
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
        Events = [Moments.Effect(.05f, Strikes.Dust, "Look"), Moments.Effect(.1f, Celebrations.Ring, "Look")],
    };

    public static readonly Clip Improve = new("BuildingUpgrade", .7f,
        Track.Keyed(Look, (0, Pose.Stretched(.6f)), (.2f, Pose.Stretched(1.22f)), (.38f, Pose.Stretched(.9f)), (.54f, Pose.Stretched(1.05f)), (.7f, Pose.Rest)))
    {
        Events = [Moments.Effect(.05f, Celebrations.Confetti, "Look")],
    };

    /// <summary>A scaffold pops out of the ground.</summary>
    public static readonly Clip PopUp = new("ScaffoldBuild", .4f, Track.Keyed(Look, (0, Flattened(.001f)), (.25f, Flattened(1.12f)), (.4f, Pose.Rest)));

    /// <summary>A scaffold sinks into the ground beside the finished building, or plants from a cleared plot.</summary>
    public static readonly Clip Sink = new("ScaffoldSink", .25f, Track.Keyed(Look, (0, Pose.Rest), (.25f, Flattened(.001f))));

    /// <summary>Name of the crate on a scaffold.</summary>
    public const string Load = "Load";

    /// <summary>The crate jumps a little at each blow of the people who work below.</summary>
    public static readonly Clip Work = new("ScaffoldWork", 1.1f,
        Track.Keyed(Load, (0, Pose.Rest), (.08f, new Pose(new(0, .1f, 0), new(0, 0, 5), Vector3.One)), (.18f, Pose.Rest), (1.1f, Pose.Rest)))
    {
        Loops = true,
    };

    /// <summary>Names of the parts of a padlock and of the chain that it holds together.</summary>
    public const string Lock = "Lock", Shackle = "Shackle", LeftChain = "LeftChain", RightChain = "RightChain";

    /// <summary>A padlock shakes and springs open, and falls with its chain.</summary>
    public static readonly Clip Unlock = new("LockUnlock", .9f,
        Track.Keyed(Lock, (0, Pose.Rest), (.08f, Pose.Turned(0, 0, 14)), (.16f, Pose.Turned(0, 0, -14)), (.24f, Pose.Turned(0, 0, 10)), (.34f, Pose.Rest),
            (.42f, Pose.Scaled(1.2f)), (.52f, Pose.Rest), (.85f, new Pose(new(0, -1.6f, -.3f), new(0, 0, 40), Vector3.One)),
            (.9f, new Pose(new(0, -1.6f, -.3f), new(0, 0, 40), new Vector3(.001f)))),
        Track.Keyed(Shackle, (0, Pose.Rest), (.34f, Pose.Rest), (.42f, new Pose(new(0, .14f, 0), new(0, 35, 0), Vector3.One))),
        Track.Keyed(LeftChain, (0, Pose.Rest), (.5f, Pose.Rest), (.75f, Pose.Turned(0, 0, -95)), (.9f, Pose.Turned(0, 0, -82))),
        Track.Keyed(RightChain, (0, Pose.Rest), (.5f, Pose.Rest), (.75f, Pose.Turned(0, 0, 95)), (.9f, Pose.Turned(0, 0, 82))))
    {
        Events =
        [
            Moments.Sound(.36f, WorkSounds.Pops), Moments.Effect(.38f, Strikes.Sparks, Lock), Moments.Effect(.75f, Strikes.Dust, LeftChain),
            Moments.Effect(.75f, Strikes.Dust, RightChain),
        ],
    };

    /// <summary>The axle of a cart breaks, and the cart drops to one side. It stays like that until it is repaired.</summary>
    public static readonly Clip Collapse = new("ThingCollapse", .6f,
        Track.Keyed(Look, (0, Pose.Rest), (.1f, Lean(-5, 0)), (.32f, Lean(21, .3f)), (.45f, Lean(14, .2f)), (.6f, Lean(17, .25f))))
    {
        Events = [Moments.Sound(0, WorkSounds.TreeFall), Moments.Effect(.28f, Strikes.WoodChips, "Look"), Moments.Effect(.28f, Strikes.Dust, "Look")],
    };

    /// <summary>Names of the flags that rise over a court: the large one, and those on its walls.</summary>
    public const string Flag = "Flag", WallFlags = "WallFlags";

    /// <summary>The player's flags rise, the large one first.</summary>
    public static readonly Clip Conquer = new("ThingVictory", 1.3f,
        Track.Keyed(Flag, (0, Flattened(.001f)), (.55f, Flattened(1.15f)), (.8f, Pose.Rest), (1.3f, Pose.Rest)),
        Track.Keyed(WallFlags, (0, Pose.Scaled(.001f)), (.5f, Pose.Scaled(.001f)), (1, Flattened(1.15f)), (1.3f, Pose.Rest)));

    /// <summary>Returns the pose of a thing that stands at a share of its height.</summary>
    private static Pose Flattened(float height) => Pose.Rest with { Scale = new Vector3(1, height, 1) };

    private static Pose Lean(float degrees, float sunk) => new(new Vector3(0, -sunk, 0), new Vector3(0, 0, degrees), Vector3.One);

    private static Clip MakeCrumble(params ClipEvent[] sounds)
        => new("ThingCrumble", .4f, Track.Keyed(Look, (0, Pose.Rest), (.12f, Pose.Stretched(.7f)), (.4f, Pose.Scaled(.001f))))
        {
            Events = [.. sounds, Moments.Effect(.1f, Strikes.Dust, "Look")],
        };
}
