/*
 * Defines the movements of a person as clips, each a set of tracks that turn, move or scale one
 * named joint over time in seconds. Repeating movements get their poses mainly from the sine in
 * Wave, while strikes and other single actions run through keyed poses, and MakeSwing builds the
 * overhead strikes from one pattern. Events inside a clip mark when a sound, an effect or the
 * landing of a blow is due, so their times must move with the keys they belong to. PeopleMotions
 * ties the clips to the triggers and flags that start them.
 */
using Keepshore.Content.Effects;
using Keepshore.Content.Sounds;
using Keepshore.Engine.Animation;

namespace Keepshore.Content.Clips;

/// <summary>Movements of people. Parts are the joints of a figure; a negative turn round x lifts an arm forward.</summary>
public static class PeopleClips
{
    /// <summary>
    /// The body breathes twice per loop, by 1.8 percent of its height. The head looks to one side
    /// from 2.4 to 3.3 s, to the other from 3.8 to 4.6 s, and is back at rest by 5 s, so that the
    /// loop closes without a jerk.
    /// </summary>
    public static readonly Clip Idle = new("PeopleIdle", 6,
        new Track("Hips", time => Pose.Rest with { Scale = new Vector3(1, 1 + .018f * Wave(time, 3), 1) }),
        Track.Keyed("Head", (0, Pose.Rest), (2, Pose.Rest),
            (2.4f, Pose.Turned(0, 32)), (3.3f, Pose.Turned(0, 32)), (3.8f, Pose.Turned(0, -26, 4)), (4.6f, Pose.Turned(0, -26, 4)), (5, Pose.Rest)),
        new Track("LeftArm", time => Pose.Turned(0, 0, -7 - 2 * Wave(time, 3))),
        new Track("RightArm", time => Pose.Turned(0, 0, 7 + 2 * Wave(time, 3))))
    {
        Loops = true,
        // Each run begins with the same foot.
        Events = [Moments.ResetSound(0, WorkSounds.Steps)],
    };

    /// <summary>
    /// Each arm swings against the leg on its own side. The hips use the absolute value of the
    /// wave, so they rise twice per loop, once for each step.
    /// </summary>
    public static readonly Clip Run = new("PeopleRun", .5f,
        new Track("Hips", time => new Pose(new Vector3(0, .09f * MathF.Abs(Wave(time, .5f)), 0), new Vector3(10, 7 * Wave(time, .5f), 0), Vector3.One)),
        new Track("Head", time => Pose.Turned(-6, -5 * Wave(time, .5f))),
        new Track("LeftLeg", time => Pose.Turned(48 * Wave(time, .5f))),
        new Track("RightLeg", time => Pose.Turned(-48 * Wave(time, .5f))),
        new Track("LeftArm", time => Pose.Turned(-52 * Wave(time, .5f), 0, -10)),
        new Track("RightArm", time => Pose.Turned(52 * Wave(time, .5f), 0, 10)))
    {
        // The steps sound half a period apart, close to .125 and .375 s, where the legs are spread
        // widest. Another period for the legs needs other times here.
        Loops = true,
        Events = [Moments.Sound(.12f, WorkSounds.Steps), Moments.Sound(.37f, WorkSounds.Steps)],
    };

    /// <summary>Holds the load on the back with both arms. Legs and body keep their own movement.</summary>
    public static readonly Clip Carry = new("PeopleCarry", 1,
        new Track("LeftArm", _ => Pose.Turned(38, 0, -16)),
        new Track("RightArm", _ => Pose.Turned(38, 0, 16)))
    {
        // The poses are constant, so the length of 1 s has no visible effect.
        Loops = true,
    };

    /// <summary>Holds a tool upright, so that it touches neither legs nor ground.</summary>
    public static readonly Clip Shoulder = new("PeopleShoulder", .5f, new Track("RightArm", time => Pose.Turned(-72 + 5 * Wave(time, .25f), 0, 14)))
    {
        // The arm sways between -77 and -67 degrees, twice per loop.
        Loops = true,
    };

    /// <summary>
    /// The axe is raised at .165 s, tilted 24 degrees to one side, and lands at .3 s, 12 degrees to
    /// the other.
    /// </summary>
    public static readonly Clip Chop = MakeSwing("PeopleStrikeAxe", .6f, .3f, side: 24);

    /// <summary>
    /// With a side of 0 the pickaxe goes straight up and down, and the hips do not twist.
    /// </summary>
    public static readonly Clip Pick = MakeSwing("PeopleStrikePickaxe", .6f, .3f, side: 0);

    /// <summary>
    /// The arm winds up to one side until .12 s and crosses to the other by .25 s, while the hips
    /// twist along. Sweep copies the length and tracks of this clip when the static fields are
    /// initialised, which happens in the order of their declaration, so Slash must stay above it. A
    /// change to these keys changes the hero's sweep too.
    /// </summary>
    public static readonly Clip Slash = new("PeopleStrikeSword", .5f,
        Track.Keyed("RightArm", (0, Pose.Rest), (.12f, Pose.Turned(-95, 0, 75)), (.25f, Pose.Turned(-85, 0, -50)), (.5f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.12f, Pose.Turned(0, 32)), (.25f, Pose.Turned(8, -28)), (.5f, Pose.Rest)))
    {
        // The blow lands just before the arm reaches the end of its sweep at .25 s.
        Events = [Moments.Sound(.08f, BattleSounds.Swings), Moments.Blow(.22f)],
    };

    /// <summary>The hero's slash, with a trail that shows how far and how wide it sweeps.</summary>
    public static readonly Clip Sweep = new("PeopleSweep", Slash.Length, [.. Slash.Tracks])
    {
        Events = [Moments.Sound(.08f, BattleSounds.Swings), Moments.Effect(.12f, Strikes.Sweep, "Frame", isAligned: true)],
    };

    /// <summary>Moves the whole arm back and forward, so that the spear stays level.</summary>
    public static readonly Clip Thrust = new("PeopleStrikeSpear", .5f,
        Track.Keyed("RightArm", (0, Pose.Rest), (.14f, new Pose(new Vector3(0, 0, -.3f), new Vector3(22, 0, 6), Vector3.One)),
            (.25f, new Pose(new Vector3(0, 0, .4f), new Vector3(-16, 0, -4), Vector3.One)), (.5f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.14f, Pose.Turned(-8, 24)), (.25f, Pose.Turned(16, -18)), (.5f, Pose.Rest)))
    {
        // The swing sounds as the spear is farthest back, and the blow lands just before it is
        // farthest forward at .25 s.
        Events = [Moments.Sound(.14f, BattleSounds.Swings), Moments.Blow(.24f)],
    };

    /// <summary>Strikes with a heavy weapon in both hands. It is the longest blow, and its name says so to those who pick no weapon.</summary>
    public static readonly Clip Smash = MakeSwing("PeopleStrikeHeavy Attack Fast", .9f, .46f, side: 12);

    /// <summary>
    /// The left arm holds the bow up from .2 to .6 s, while the right hand draws back until .44 s
    /// and lets go by .5 s. The head turns by -30 degrees as the hips turn by 30, so that the twist
    /// of the body does not carry his gaze away from the target.
    /// </summary>
    public static readonly Clip Shoot = new("PeopleStrikeBow", .8f,
        Track.Keyed("LeftArm", (0, Pose.Rest), (.2f, Pose.Turned(-88, -30)), (.6f, Pose.Turned(-88, -30)), (.8f, Pose.Rest)),
        Track.Keyed("RightArm", (0, Pose.Rest), (.2f, Pose.Turned(-86, -48)), (.44f, new Pose(new Vector3(0, 0, -.3f), new Vector3(-80, -30, 0), Vector3.One)),
            (.5f, Pose.Turned(-70, 20)), (.8f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.2f, Pose.Turned(0, 30)), (.6f, Pose.Turned(-3, 30)), (.8f, Pose.Rest)),
        Track.Keyed("Head", (0, Pose.Rest), (.2f, Pose.Turned(0, -30)), (.6f, Pose.Turned(0, -30)), (.8f, Pose.Rest)))
    {
        // The arrow has to leave between the full draw at .44 s and the open hand at .5 s.
        Events = [Moments.Blow(.46f)],
    };

    /// <summary>
    /// The arm begins and ends at -30 degrees instead of at rest, so repeated cuts join without the
    /// arm dropping in between.
    /// </summary>
    public static readonly Clip Cut = new("PeopleStrikeScissors", .5f,
        Track.Keyed("RightArm", (0, Pose.Turned(-30)), (.12f, Pose.Turned(-50, 0, 25)), (.24f, Pose.Turned(-38, 0, -25)), (.5f, Pose.Turned(-30))),
        Track.Keyed("Hips", (0, Pose.Rest), (.15f, Pose.Turned(26)), (.35f, Pose.Turned(26)), (.5f, Pose.Rest)))
    {
        // Lands at the end of the stroke from 25 to -25 degrees, while the hips are still bent
        // forward.
        Events = [Moments.Blow(.24f)],
    };

    /// <summary>
    /// The arm ends at -62 degrees, not at rest. HoldRod sways round the same angle and PullRod
    /// starts from it, so the three must be changed together.
    /// </summary>
    public static readonly Clip CastRod = new("PeopleFishStart", .7f,
        Track.Keyed("RightArm", (0, Pose.Rest), (.25f, Pose.Turned(-150)), (.45f, Pose.Turned(-55)), (.7f, Pose.Turned(-62))),
        Track.Keyed("Hips", (0, Pose.Rest), (.25f, Pose.Turned(-12)), (.45f, Pose.Turned(14)), (.7f, Pose.Rest)))
    {
        // The splash comes as the arm has swung down, at the .45 s key.
        Events = [Moments.Sound(.45f, WorkSounds.Splashes)],
    };

    /// <summary>
    /// The wave is 0 at the start of the loop, so the right arm takes over exactly at the -62
    /// degrees where CastRod left it.
    /// </summary>
    public static readonly Clip HoldRod = new("PeopleFishIdle", 1.6f,
        new Track("RightArm", time => Pose.Turned(-62 + 5 * Wave(time, 1.6f))),
        new Track("LeftArm", time => Pose.Turned(-48 + 5 * Wave(time, 1.6f), 0, 14)))
    {
        Loops = true,
    };

    /// <summary>
    /// Jerks the rod up within .2 s, then brings arm and hips back to rest, which ends the pose
    /// held since CastRod.
    /// </summary>
    public static readonly Clip PullRod = new("PeopleFishEnd", .5f,
        Track.Keyed("RightArm", (0, Pose.Turned(-62)), (.2f, Pose.Turned(-135)), (.5f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.2f, Pose.Turned(-14)), (.5f, Pose.Rest)));

    /// <summary>
    /// The hand waves twice while the head tilts once, since the period of .6 s fits twice into the
    /// loop.
    /// </summary>
    public static readonly Clip Waving = new("PeopleWaving", 1.2f,
        new Track("RightArm", time => Pose.Turned(0, 0, 150 + 22 * Wave(time, .6f))),
        new Track("Head", time => Pose.Turned(-6, 0, -5 * Wave(time, 1.2f))))
    {
        Loops = true,
    };

    /// <summary>
    /// The periods differ so that the gestures do not look mechanical, yet each fits the 2.4 s a
    /// whole number of times: three for the right arm, two for the left, four nods and one turn of
    /// the head.
    /// </summary>
    public static readonly Clip Talk = new("PeopleTalk", 2.4f,
        new Track("RightArm", time => Pose.Turned(-42 - 20 * Wave(time, .8f), 0, 12)),
        new Track("LeftArm", time => Pose.Turned(-26 + 16 * Wave(time, 1.2f), 0, -12)),
        new Track("Head", time => Pose.Turned(5 * Wave(time, .6f), 8 * Wave(time, 2.4f))))
    {
        Loops = true,
    };

    /// <summary>
    /// Serves for both buying and selling: PeopleMotions starts it with either trigger.
    /// </summary>
    public static readonly Clip Take = new("PeopleBuy", .6f,
        Track.Keyed("RightArm", (0, Pose.Rest), (.2f, Pose.Turned(-85)), (.35f, Pose.Turned(-85)), (.6f, Pose.Rest)),
        Track.Keyed("LeftArm", (0, Pose.Rest), (.2f, Pose.Turned(-85)), (.35f, Pose.Turned(-85)), (.6f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.2f, Pose.Turned(12)), (.6f, Pose.Rest)));

    /// <summary>
    /// Two hops, highest at .35 and 1.05 s, with both feet down again at 1.4 s. The legs have to
    /// repeat the rise of the hips, as their tracks are separate and would otherwise leave them on
    /// the ground.
    /// </summary>
    public static readonly Clip Victory = new("PeopleVictory", 1.4f,
        new Track("Hips", time => Pose.Moved(0, .35f * MathF.Abs(Wave(time, 1.4f)), 0)),
        new Track("LeftArm", time => Pose.Turned(0, 0, -155 - 15 * Wave(time, .7f))),
        new Track("RightArm", time => Pose.Turned(0, 0, 155 + 15 * Wave(time, .7f))),
        // Weapons still point up.
        new Track("LeftHand", _ => Pose.Turned(0, 0, 155)),
        new Track("Hand", _ => Pose.Turned(0, 0, -155)),
        new Track("LeftLeg", time => new Pose(new Vector3(0, .35f * MathF.Abs(Wave(time, 1.4f)), 0),
            new Vector3(0, 0, -14 * MathF.Abs(Wave(time, 1.4f))), Vector3.One)),
        new Track("RightLeg", time => new Pose(new Vector3(0, .35f * MathF.Abs(Wave(time, 1.4f)), 0),
            new Vector3(0, 0, 14 * MathF.Abs(Wave(time, 1.4f))), Vector3.One)));

    /// <summary>Raises the right hand to show a new item, or to cheer. It passes in front of him, since his picture in the window is narrow.</summary>
    public static readonly Clip GetBuff = new("PeopleGet Buff", 1.3f,
        Track.Keyed("RightArm", (0, Pose.Rest), (.25f, Pose.Turned(-165, 0, 14)), (1, Pose.Turned(-160, 0, 14)), (1.3f, Pose.Rest)),
        Track.Keyed("Hand", (0, Pose.Rest), (.25f, Pose.Turned(35)), (1, Pose.Turned(30)), (1.3f, Pose.Rest)),
        Track.Keyed("Hips", (0, Pose.Rest), (.15f, Pose.Moved(0, -.1f, 0)), (.32f, Pose.Moved(0, .3f, 0)), (.5f, Pose.Rest), (1.3f, Pose.Rest)),
        Track.Keyed("LeftLeg", (.15f, Pose.Rest), (.32f, Pose.Moved(0, .3f, 0)), (.5f, Pose.Rest)),
        Track.Keyed("RightLeg", (.15f, Pose.Rest), (.32f, Pose.Moved(0, .3f, 0)), (.5f, Pose.Rest)),
        Track.Keyed("Head", (0, Pose.Rest), (.3f, Pose.Turned(-14)), (1, Pose.Turned(-14)), (1.3f, Pose.Rest)))
    {
        // The sparks appear when the hand reaches its highest point.
        Events = [Moments.Effect(.25f, Strikes.Sparks, "Hand")],
    };

    /// <summary>
    /// The hips are thrown back within .07 s while the head nods forward, and the rest of the clip
    /// is recovery.
    /// </summary>
    public static readonly Clip Flinch = new("PeopleFlinch", .28f,
        Track.Keyed("Hips", (0, Pose.Rest), (.07f, new Pose(new Vector3(0, 0, -.08f), new Vector3(-13, 0, 0), Vector3.One)), (.28f, Pose.Rest)),
        Track.Keyed("Head", (0, Pose.Rest), (.07f, Pose.Turned(16, 0, 8)), (.28f, Pose.Rest)));

    /// <summary>
    /// No track returns to rest: the body falls on its back by .55 s and stays there, which is why
    /// PeopleMotions holds the last pose. The legs sink and turn along with the hips.
    /// </summary>
    public static readonly Clip Death = new("PeopleDeath", .9f,
        Track.Keyed("Hips", (0, Pose.Rest), (.15f, Pose.Turned(-14)), (.55f, new Pose(new Vector3(0, -.28f, -.2f), new Vector3(-86, 0, 0), Vector3.One))),
        Track.Keyed("LeftLeg", (0, Pose.Rest), (.55f, new Pose(new Vector3(0, -.3f, 0), new Vector3(-84, 0, 0), Vector3.One))),
        Track.Keyed("RightLeg", (0, Pose.Rest), (.55f, new Pose(new Vector3(0, -.3f, 0), new Vector3(-80, 0, 0), Vector3.One))),
        Track.Keyed("LeftArm", (0, Pose.Rest), (.5f, Pose.Turned(0, 0, -80))),
        Track.Keyed("RightArm", (0, Pose.Rest), (.5f, Pose.Turned(0, 0, 80))));

    /// <summary>Makes a clip that lifts a tool over the shoulder and strikes.</summary>
    /// <param name="blow">Time at which the blow lands, in seconds.</param>
    /// <param name="side">Angle by which the tool is swung sideways, in degrees.</param>
    private static Clip MakeSwing(string name, float length, float blow, float side)
    {
        // Raises the tool by 55 percent of the time to the blow, strikes, recoils a little and
        // returns to rest. The keys stay in order only if length is greater than blow + .1. For
        // Smash, with .9 and .46, they fall at .253, .46, .54 for the arm or .56 for the hips, and
        // .9 s.
        return new Clip(name, length,
            Track.Keyed("RightArm", (0, Pose.Rest), (blow * .55f, Pose.Turned(-160, 0, side)), (blow, Pose.Turned(-48, 0, -side / 2)),
                (blow + .08f, Pose.Turned(-56, 0, -side / 2)), (length, Pose.Rest)),
            Track.Keyed("LeftArm", (0, Pose.Rest), (blow * .55f, Pose.Turned(-140, 0, side)), (blow, Pose.Turned(-42, 0, side)), (length, Pose.Rest)),
            Track.Keyed("Hips", (0, Pose.Rest), (blow * .55f, Pose.Turned(-14, side)), (blow, Pose.Turned(24, -side / 2)),
                (blow + .1f, Pose.Turned(20, -side / 2)), (length, Pose.Rest)),
            Track.Keyed("Head", (0, Pose.Rest), (blow * .55f, Pose.Turned(8, -side)), (blow, Pose.Turned(-12)), (length, Pose.Rest)))
        {
            // The swing sounds just after the tool starts down, for a blow at .3 s at .18 s.
            Events = [Moments.Sound(blow * .6f, BattleSounds.Swings), Moments.Blow(blow)],
        };
    }

    /// <summary>
    /// Sine that starts at 0 and peaks after a quarter of the period, so Wave(.125, .5) is 1. A
    /// looping clip must last a whole number of periods, or it jumps when it starts again. The
    /// period must not be 0.
    /// </summary>
    private static float Wave(float time, float period) => MathF.Sin(time / period * MathF.Tau);
}
