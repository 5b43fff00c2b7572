using Keepshore.Content.Effects;
using Keepshore.Engine.Animation;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Goods.Production;

namespace Keepshore.Content.Clips;

/// <summary>Movements of the machines in buildings. All but the ballista's go on for as long as the building works.</summary>
public static class MachineClips
{
    public const string Saw = "Saw", Blade = "Blade", SecondBlade = "SecondBlade", Wheel = "Wheel", Peel = "Peel", Hammer = "Hammer",
        Catch = "Catch", Frame = "Frame";

    /// <summary>A hand saw moves to and fro; round saws and their wheel turn.</summary>
    public static readonly MotionSet Sawmill = WhileWorking(new Clip("Sawing", 4,
        new Track(Saw, static time => Pose.Moved(.24f * MathF.Sin(time * MathF.Tau), 0, 0)),
        Turning(Blade, new Vector3(0, 0, -360)), Turning(SecondBlade, new Vector3(0, 0, -360)), Turning(Wheel, new Vector3(90, 0, 0)))
    {
        Loops = true, Events = [Moments.Effect(.5f, Strikes.WoodChips, Blade), Moments.Effect(2.5f, Strikes.WoodChips, Blade)],
    });

    /// <summary>Bread goes into the oven and comes out again.</summary>
    public static readonly MotionSet Bakery = WhileWorking(new Clip("Baking", 2.4f,
        Track.Keyed(Peel, (0, Pose.Rest), (.7f, Pose.Moved(0, .02f, .55f)), (1.3f, Pose.Moved(0, 0, .5f)), (1.9f, Pose.Moved(0, 0, -.12f)),
            (2.4f, Pose.Rest))) { Loops = true });

    public static readonly MotionSet Smithy = WhileWorking(new Clip("Forging", 1.1f,
        Track.Keyed(Hammer, (0, Pose.Rest), (.65f, Pose.Turned(0, 0, -42)), (.75f, Pose.Turned(0, 0, -42)), (.88f, Pose.Rest),
            (.96f, Pose.Turned(0, 0, -5)), (1.1f, Pose.Rest)))
    {
        Loops = true, Events = [Moments.Effect(.88f, Strikes.Sparks, "Anvil")],
    });

    /// <summary>A fish leaps in the trap.</summary>
    public static readonly MotionSet Weir = WhileWorking(new Clip("Trapping", 3,
        Track.Keyed(Catch, (0, Pose.Moved(0, -.2f, 0)), (1.8f, Pose.Moved(.1f, -.2f, 0)), (2.1f, new Pose(new(0, .4f, 0), new(0, 0, 30), Vector3.One)),
            (2.4f, new Pose(new(-.15f, -.15f, 0), new(0, 0, -50), Vector3.One)), (3, Pose.Moved(0, -.2f, 0))))
    {
        Loops = true, Events = [Moments.Effect(2.4f, Strikes.Splash, Catch)],
    });

    /// <summary>The ballista strains against its string, kicks back after the shot, and gets its next bolt.</summary>
    public static readonly MotionSet Ballista = new(new MotionLayer("Shot", new Motion(new Clip("Ballista Attack", 1.8f,
        Track.Keyed(Frame, (0, Pose.Rest), (.24f, new Pose(new(0, 0, -.1f), new(-3, 0, 0), Vector3.One)),
            (.32f, new Pose(new(0, .06f, -.42f), new(-9, 0, 0), Vector3.One)),
            (.55f, Pose.Moved(0, 0, -.2f)), (1.1f, Pose.Moved(0, 0, .03f)), (1.8f, Pose.Rest)),
        Track.Keyed(OcBallista.BoltHolder, (0, Pose.Rest), (.25f, Pose.Rest), (.26f, Pose.Scaled(.001f)), (1.45f, Pose.Scaled(.001f)),
            (1.65f, Pose.Scaled(1.15f)), (1.8f, Pose.Rest)))
    {
        Events = [Moments.Blow(.25f), Moments.Effect(.25f, Strikes.Dust, Frame)],
    }) { Trigger = OcBallista.Shoots, Blend = .03f }));

    private static MotionSet WhileWorking(Clip clip) => new(new MotionLayer("Work", new Motion(clip) { While = MachineView.WorkingFlag, Blend = .25f }));

    /// <param name="speed">In degrees per second. The part must make whole turns during the clip, or it jumps when the clip repeats.</param>
    private static Track Turning(string part, Vector3 speed) => new(part, time => Pose.Rest with { Turn = speed * time });
}
