/*
 * Builds work sounds as public static effects, which SoundAssets collects by reflection. Sounds
 * that repeat quickly use Effect.InTurn, so that successive plays differ in pitch, and most of
 * them set a minimum interval of .045 or .05 seconds to limit how densely they can start. Larger
 * events use Effect.Of with one longer clip. Hammering and LightFirework add a shared group of
 * notes and return the same builder, so that callers can chain more notes and the room after them.
 */
using Keepshore.Engine.Sounds;
using Keepshore.Game.Platform;
using static Keepshore.Content.Sounds.Instruments;

namespace Keepshore.Content.Sounds;

/// <summary>Sounds of gathering, carrying, paying and building.</summary>
public static class WorkSounds
{
    /// <summary>Coins that arrive one after the other climb a scale.</summary>
    public static readonly SoundFxData Coins = Effect.InTurn("coin", ["F4", "G4", "A4", "C5", "D5", "F5", "G5", "A5"], .42f, .05f,
        (sound, pitch) => sound
        .Note(Bell, pitch * 2, volume: .6f).Note(Bell, pitch * 3, .035f, volume: .7f).Note(Wood, 1900, volume: .25f), minInterval: .045f);

    /// <summary>Plays when the purse receives anything but coins.</summary>
    public static readonly SoundFxData Pops = Effect.InTurn("pop", ["C5", "D5", "E5", "G5", "A5", "C6"], .2f, .13f, (sound, pitch) => sound
        .Note(Bubble, pitch).Note(Wood, pitch, .012f, volume: .3f), minInterval: .045f);

    /// <summary>Plays when the purse pays.</summary>
    public static readonly SoundFxData Spends = Effect.InTurn("spend", ["G4", "A4", "C5", "D5"], .18f, .11f, (sound, pitch) => sound
        .Note(Kalimba, pitch, volume: .5f).Note(Wood, pitch * 1.5f, volume: .6f), minInterval: .045f);

    /// <summary>
    /// One note sets the whole blow: wood at three times its pitch, a drum at three quarters, and a
    /// second knock at five times, 6 milliseconds later. The notes go down and then up, so repeated
    /// chops don't climb like the coins.
    /// </summary>
    public static readonly SoundFxData Chops = Effect.InTurn("chop", ["E3", "D3", "F3"], .3f, .2f, (sound, pitch) => sound
        .Note(Wood, pitch * 3, volume: 1.2f).Note(Drum, pitch * .75f, volume: .6f).Note(Wood, pitch * 5, .006f, volume: .6f), minInterval: .05f);

    public static readonly SoundFxData TreeFall = Effect.Of("tree-fall", 1.3f, .2f, sound =>
    {
        // The cracks come closer together towards the end. Each time also sets the sound: from 0
        // to .32 the pitch rises from 420 to 708, the volume from .35 to .67, and the pan moves
        // from -.2 to .12.
        foreach (float at in (ReadOnlySpan<float>)[0, .07f, .12f, .2f, .25f, .29f, .32f])
            sound.Note(Wood, 420 + at * 900, at, volume: .35f + at, pan: at - .2f);
        // Wind covers the fall from .1, and rubble, drum and wood strike together at .5. The swish
        // follows at .56, so move these times together.
        sound.Note(Wind, 1, .1f, volume: .5f).Note(Rubble, 90, .5f, volume: 1.3f).Note(Drum, 62, .5f, volume: .7f).Note(Wood, 520, .5f, volume: 1.2f)
            .Note(Swish, 1, .56f, volume: .6f, pan: .3f).Room(.3f);
    }, minInterval: .05f);

    /// <summary>
    /// Only the stone changes pitch; the drum beneath stays at 120, so each hit keeps the same
    /// weight.
    /// </summary>
    public static readonly SoundFxData StoneHits = Effect.InTurn("stone-hit", ["A5", "G5", "C6"], .25f, .17f, (sound, pitch) => sound
        .Note(Stone, pitch).Note(Drum, 120, volume: .5f), minInterval: .05f);

    /// <summary>
    /// After the first crash four stones land at .03, .14, .24 and .37, each quieter than the one
    /// before, as if rolling to rest.
    /// </summary>
    public static readonly SoundFxData StoneFall = Effect.Of("stone-fall", .9f, .19f, sound => sound
        .Note(Rubble, 110).Note(Stone, 700, .03f, volume: .6f, pan: -.3f).Note(Stone, 560, .14f, volume: .45f, pan: .3f)
        .Note(Stone, 830, .24f, volume: .3f).Note(Stone, 620, .37f, volume: .2f, pan: .2f).Room(.25f), minInterval: .05f);

    /// <summary>
    /// Three bubbles rise to 1.3 and 1.7 times the note while their volume falls from .7 to .3.
    /// </summary>
    public static readonly SoundFxData Splashes = Effect.InTurn("splash", ["C5", "E5"], .6f, .14f, (sound, pitch) => sound
        .Note(Swish, 1).Note(Bubble, pitch, .06f, volume: .7f).Note(Bubble, pitch * 1.3f, .14f, volume: .5f, pan: .3f)
        .Note(Bubble, pitch * 1.7f, .2f, volume: .3f, pan: -.3f), minInterval: .05f);

    /// <summary>
    /// Swish and shaker are the same in both clips; only the faint wood follows the note.
    /// </summary>
    public static readonly SoundFxData Cuts = Effect.InTurn("cut", ["C5", "D5"], .25f, .12f, (sound, pitch) => sound
        .Note(Swish, 1).Note(Shaker, 1, .05f, volume: .7f).Note(Wood, pitch * 3, .03f, volume: .2f), minInterval: .05f);

    /// <summary>
    /// Very quiet at a loudness of .05, and without a minimum interval, so its starts are not
    /// spaced out here.
    /// </summary>
    public static readonly SoundFxData Steps = Effect.InTurn("step", ["C3", "D3"], .14f, .05f, (sound, pitch) => sound
        .Note(Drum, pitch * .7f, volume: .35f).Note(Wood, pitch * 4, volume: .8f).Note(Shaker, 1, volume: .5f));

    /// <summary>
    /// The hammer's last blow is at .375. Three bells from .52 end at .52 + 3 × .08 = .76, where
    /// the harp chord and the high bell come in together.
    /// </summary>
    public static readonly SoundFxData BuildingBuild = Effect.Of("building-build", 2, .19f, sound => Hammering(sound)
        .Tune(Bell, "C5 E5 G5", .08f, .52f, .8f).Tune(Harp, "C3+G3+E4+C5", 1, .76f).Note(Bell, Pitch.Of("C6"), .76f, volume: .8f).Room(.45f));

    /// <summary>
    /// The same hammering, then four bells from .5 that end at .5 + 4 × .07 = .78, on the harp
    /// chord. Two higher bells follow it.
    /// </summary>
    public static readonly SoundFxData BuildingUpgrade = Effect.Of("building-upgrade", 2.2f, .17f, sound => Hammering(sound)
        .Tune(Bell, "F5 A5 C6 F6", .07f, .5f, .8f).Tune(Harp, "F3+C4+A4+F5", 1, .78f).Tune(Bell, "A6 C7", .08f, .82f, .5f).Room(.5f));

    /// <summary>
    /// The room is added here and not in LightFirework, so another caller can choose its own.
    /// </summary>
    public static readonly SoundFxData Firework = Effect.Of("firework", 2.4f, .2f, static sound => LightFirework(sound).Room(.5f));

    /// <summary>Adds three rockets that burst one after the other.</summary>
    /// <param name="start">Seconds from the sound's start.</param>
    internal static SoundBuilder LightFirework(SoundBuilder sound, float start = 0)
    {
        ReadOnlySpan<string> sparks = ["C6", "G6", "E6", "D6", "A6", "C7", "G6", "E7"];
        for (int burst = 0; burst < 3; burst++)
        {
            // With start 0 the bursts come at .22, .64 and 1.06 seconds, panned -.6, 0 and .6. The
            // rocket's swish begins .2 before its burst, so the .22 keeps the first one from
            // starting before the sound does.
            float at = start + .22f + burst * .42f, side = burst * .6f - .6f;
            sound.Note(Swish, 1, at - .2f, volume: .4f, pan: side).Note(Drum, 95 + burst * 14, at, volume: 1.1f, pan: side)
                .Note(Rubble, 200, at, volume: .4f, pan: side);
            // Each burst begins three places further on in the list, at C6, D6 and then G6, and
            // the remainder wraps it round, so no two bursts sound alike. The volume falls from
            // .28 to .105 over eight sparks; with more than twelve it would drop below zero.
            for (int i = 0; i < sparks.Length; i++)
                sound.Note(Bell, Pitch.Of(sparks[(i + burst * 3) % sparks.Length]), at + .03f + i * .045f, volume: .28f - i * .025f, pan: side * .5f);
        }
        return sound;
    }

    private static SoundBuilder Hammering(SoundBuilder sound)
    {
        // Four blows an eighth of a second apart. The remainder is taken before the
        // multiplication, so pitch alternates between 470 and 560 and pan between -.25 and .25,
        // like two hammers.
        for (int i = 0; i < 4; i++)
            sound.Note(Wood, 470 + i % 2 * 90, i * .125f, pan: i % 2 * .5f - .25f).Note(Drum, 100, i * .125f, volume: .6f);
        return sound;
    }
}
