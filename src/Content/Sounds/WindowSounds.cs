/*
 * Defines interface sounds as static SoundFxData fields, each with a name, a length in seconds, a
 * loudness and a function that places notes on a SoundBuilder. Effect.Of makes one clip, and
 * Effect.InTurn one clip per note. SoundAssets finds the fields by reflection, so a new one must
 * be public and static to reach the store, and SoundMoments ties fields to events. None sets a
 * minimum interval, so it stays 0.
 */
using Keepshore.Game.Platform;
using static Keepshore.Content.Sounds.Instruments;

namespace Keepshore.Content.Sounds;

/// <summary>Sounds of the interface, and the short fanfares of progress.</summary>
public static class WindowSounds
{
    /// <summary>
    /// The bubble follows the knock by only 8 milliseconds, so the two are heard as one click.
    /// </summary>
    public static readonly SoundFxData ButtonClick = Effect.Of("button-click", .14f, .16f, sound => sound
        .Note(Wood, 620).Note(Bubble, 780, .008f, volume: .5f));

    public static readonly SoundFxData WindowOpen = Effect.Of("window-open", .45f, .13f, sound => sound
        .Note(Swish, 1, volume: .5f).Tune(Kalimba, "C5 G5", .07f, .03f, .8f));

    /// <summary>
    /// The four bells start at .02 and are .075 seconds apart, so a fifth would fall at .02 + 4 ×
    /// .075 = .32. That is where the long C6 begins; change the beat and its start must move too.
    /// </summary>
    public static readonly SoundFxData Upgrade = Effect.Of("upgrade", 1.2f, .2f, sound => sound
        .Note(Swish, 1, volume: .4f).Tune(Bell, "G4 C5 E5 G5", .075f, .02f).Tune(Bell, "C6", 1, .32f, .7f).Room(.5f));

    public static readonly SoundFxData NewTask = Effect.Of("new-task", .8f, .15f, sound => sound
        .Note(Swish, 1, volume: .35f).Tune(Kalimba, "A4 E5", .12f, .04f).Room(.4f));

    /// <summary>
    /// Three notes of .09 seconds end at .27, exactly where the bell chord starts.
    /// </summary>
    public static readonly SoundFxData TaskDone = Effect.Of("task-done", 1.3f, .2f, sound => sound
        .Tune(Kalimba, "C5 E5 G5", .09f).Tune(Bell, "C6+E5+G5", 1, .27f, .7f).Room(.5f));

    /// <summary>
    /// Two knocks, then seven bells from .2 that end at .2 + 7 × .065 = .655, just before the harp
    /// chord at .66.
    /// </summary>
    public static readonly SoundFxData UnlockFeature = Effect.Of("unlock-feature", 1.9f, .2f, sound => sound
        .Note(Wood, 420).Note(Wood, 560, .09f)
        .Tune(Bell, "F4 A4 C5 F5 A5 C6 F6", .065f, .2f, .7f).Tune(Harp, "F3+C4+A4+F5", 1, .66f, .8f).Room(.6f));

    /// <summary>
    /// Both horn lines reach their long last note after 2.5 beats, at .425 seconds, together with
    /// the bass and the second drum. The bell run enters half a beat later, at .51.
    /// </summary>
    public static readonly SoundFxData LevelUp = Effect.Of("level-up", 2.6f, .24f, sound => sound
        .Tune(Horn, "G4/.5 G4/.5 C5 E5/.5 G5/3", .17f, volume: .55f, pan: -.2f).Tune(Horn, "E4/.5 E4/.5 G4 C5/.5 E5/3", .17f, volume: .4f, pan: .2f)
        .Tune(Bell, "C5 E5 G5 C6 E6 G6", .07f, .51f, .5f).Tune(Bass, "C3/2 G2/.5 C3/3", .17f).Note(Drum, 75).Note(Drum, 75, .42f).Room(.5f));

    /// <summary>
    /// A drum step is a quarter of a beat, so the strokes fall on beats 0, .5, 1, 1.5, 3.5, 4 and
    /// 4.5, with the notes of the horns. The last is at 4.5 × .2 = .9 seconds, where the bells
    /// start.
    /// </summary>
    public static readonly SoundFxData LevelComplete = Effect.Of("level-complete", 3.2f, .24f, sound => sound
        .Tune(Horn, "C5/.5 C5/.5 C5/.5 F5/2 E5/.5 F5/.5 G5/4", .2f, volume: .55f, pan: -.15f)
        .Tune(Horn, "A4/.5 A4/.5 A4/.5 C5/2 C5/.5 D5/.5 E5/4", .2f, volume: .4f, pan: .2f)
        .Tune(Bass, "F2/1.5 F2/2 D2 C2/4", .2f).Beat(BigDrum, "x-x-x-x-------x-x-x", .2f, 70, volume: .8f)
        .Tune(Bell, "C5 E5 G5 C6 E6", .08f, .9f, .4f).Room(.6f));

    /// <summary>One for each star, each higher than the one before.</summary>
    public static readonly SoundFxData Stars = Effect.InTurn("star", ["C5", "E5", "G5"], .9f, .2f, (sound, pitch) => sound
        .Note(Bell, pitch).Note(Bell, pitch * 2, .05f, volume: .5f).Note(Drum, 110, volume: .5f).Room(.5f));

    /// <summary>Plays when the player earns a star during a battle, is shown a reward that he received, or puts on or upgrades gear.</summary>
    public static readonly SoundFxData StarApply = Effect.Of("star-apply", .7f, .17f, sound => sound
        .Note(Bubble, 700, volume: .6f).Tune(Bell, "G5 D6", .06f, .02f, .8f).Room(.4f));

    /// <summary>
    /// The harp falls here and rises in CloudsOpen, so the two make a pair around a level change.
    /// </summary>
    public static readonly SoundFxData CloudsClose = Effect.Of("clouds-close", 1.1f, .12f, sound => sound
        .Note(Wind, 1).Note(Wind, 1, .12f, volume: .6f, pan: .5f).Tune(Harp, "G4 E4 C4", .1f, .1f, .25f).Room(.5f));

    public static readonly SoundFxData CloudsOpen = Effect.Of("clouds-open", 1.8f, .14f, sound => sound
        .Note(Wind, 1, volume: .8f, pan: -.3f).Tune(Harp, "C4 G4 C5 E5 G5", .09f, .2f, .5f).Room(.6f));

    /// <summary>
    /// The harp plays the bells' two notes an octave lower and at once.
    /// </summary>
    public static readonly SoundFxData BuildingHighlight = Effect.Of("building-highlight", 1.1f, .15f, sound => sound
        .Tune(Bell, "F5 C6", .1f, volume: .8f).Tune(Harp, "F4+C5", 1, .02f, .4f).Room(.5f));

    /// <summary>Plays instead of <see cref="BuildingHighlight"/> when the camera shows a cart or chest whose contents cost an advert or a ticket.</summary>
    public static readonly SoundFxData TargetHighlight = Effect.Of("target-highlight", 1.4f, .17f, sound => sound
        .Tune(Bell, "C5 F5 A5 C6 A5 C6", .06f, volume: .7f).Room(.6f));
}
