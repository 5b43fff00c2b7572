/*
 * Describes battle sounds as layers of notes, each with an instrument, a pitch, a start, a volume
 * and a pan. Effect.Of takes one recipe; Effect.InTurn takes a list of pitches and a recipe that
 * is given one of them, so that repeated sounds vary. Long sounds add their layers in loops, where
 * the index sets time, loudness and side. Sounds that tend to come in crowds pass a minInterval,
 * from .05 for blows to .3 for a falling building.
 */
using Keepshore.Game.Platform;
using static Keepshore.Content.Sounds.Instruments;

namespace Keepshore.Content.Sounds;

/// <summary>Sounds of battles. Those of blows and arrows are short and soft, because many play at once.</summary>
public static class BattleSounds
{
    /// <summary>
    /// All three layers are multiples of the given pitch, so changing the list moves them together.
    /// The wood, at four times the pitch, sounds two octaves above it.
    /// </summary>
    public static readonly SoundFxData Hits = Effect.InTurn("hit", ["C3", "D3", "Eb3"], .22f, .12f, (sound, pitch) => sound
        .Note(Drum, pitch * .8f, volume: .6f).Note(Wood, pitch * 4, volume: 1.3f).Note(Stone, pitch * 7, .004f, volume: .35f), minInterval: .05f);

    /// <summary>
    /// The blade instrument is itself made for the pitch, which is why the pitch appears twice.
    /// </summary>
    public static readonly SoundFxData Swings = Effect.InTurn("swing", ["C5", "D5"], .2f, .08f, (sound, pitch) => sound
        .Note(Blade(pitch), pitch), minInterval: .05f);

    public static readonly SoundFxData ArrowShot = Effect.Of("arrow-shot", .3f, .1f, sound => sound
        .Note(Harp, 240, volume: .4f).Note(Wood, 620, volume: .9f).Note(Swish, 1, .015f, volume: 1.4f), minInterval: .08f);

    /// <summary>Two notes distinguish it from the blows that others receive.</summary>
    public static readonly SoundFxData HeroHurt = Effect.Of("hero-hurt", .35f, .17f, sound => sound
        .Note(Wood, 310).Note(Drum, 105, volume: .8f).Tune(Kalimba, "D5 A4", .06f, .02f, .6f).Note(Swish, 1, volume: .4f));

    /// <summary>A falling phrase in D minor.</summary>
    public static readonly SoundFxData Defeat = Effect.Of("defeat", 4.2f, .17f, sound => sound
        .Tune(Horn, "A4 F4 E4 D4/4", .42f, volume: .5f, pan: -.15f).Tune(Horn, "F4 D4 C#4 A3/4", .42f, volume: .35f, pan: .2f)
        .Tune(Bass, "D3/2 A2 D2/4", .42f, volume: .9f).Note(BigDrum, 58, 1.26f, volume: .8f).Room(.6f));

    public static readonly SoundFxData CharacterDeath = Effect.Of("character-death", .5f, .13f, sound => sound
        .Note(Drum, 90, volume: .7f).Note(Swish, 1, .04f, volume: .8f).Tune(Kalimba, "G4 D4", .08f, .02f, .55f), minInterval: .08f);

    public static readonly SoundFxData Spawn = Effect.Of("spawn", .5f, .12f, sound => sound
        .Note(Swish, 1, volume: .5f).Note(Bubble, 420, .04f).Note(Bubble, 640, .1f, volume: .7f), minInterval: .08f);

    public static readonly SoundFxData BallistaAttack = Effect.Of("ballista-attack", .8f, .23f, sound => sound
        .Note(Harp, 74, volume: .7f).Note(Wood, 460, volume: 1.8f).Note(Wood, 720, .03f, volume: 1.2f).Note(Stone, 940, .012f, volume: .7f)
        .Note(Drum, 70, volume: .7f).Note(Swish, 1, .03f, volume: 1.2f).Note(Wind, 1, .04f, volume: .3f, pan: .4f).Room(.25f));

    /// <summary>A winch that is wound up, click by click.</summary>
    public static readonly SoundFxData BallistaActivation = Effect.Of("ballista-activation", 2.1f, .13f, sound =>
    {
        // Sixteen clicks, .115 apart, climb from 300 to 540 as the winch tightens. Every second
        // one is louder, 1 against .7. The last falls at 1.725.
        for (int i = 0; i < 16; i++)
            sound.Note(Wood, 300 + i * 16, i * .115f, volume: .7f + i % 2 * .3f).Note(Harp, 62 + i * 3, i * .115f, volume: .25f);
        // A low knock .135 after the last click ends the climb; it must move if the number of
        // clicks changes.
        sound.Note(Wood, 210, 1.86f, volume: 1.3f).Note(Drum, 85, 1.86f);
    });

    public static readonly SoundFxData BallistaHit = Effect.Of("ballista-hit", 1.1f, .25f, sound => sound
        .Note(BigDrum, 44, volume: .8f).Note(Rubble, 80, volume: .8f).Note(Wood, 480, volume: 1.8f).Note(Stone, 760, .01f, volume: 1.1f)
        .Note(Wood, 610, .05f, volume: 1.1f).Note(Rubble, 120, .12f, volume: .6f, pan: .3f).Note(Stone, 420, .2f, volume: .3f, pan: -.4f).Room(.35f));

    /// <summary>
    /// Only stone and wood follow the pitch; the rubble stays at 130 in both variants. The quiet
    /// stone at .13 is a late fragment.
    /// </summary>
    public static readonly SoundFxData BuildingDamage = Effect.InTurn("building-damage", ["A4", "G4"], .45f, .15f, (sound, pitch) => sound
        .Note(Rubble, 130, volume: .8f).Note(Stone, pitch, volume: .5f).Note(Wood, pitch * .7f, .04f, volume: .6f)
        .Note(Stone, pitch * 1.3f, .13f, volume: .2f), minInterval: .12f);

    public static readonly SoundFxData BuildingFall = Effect.Of("building-fall", 2, .18f, sound =>
    {
        sound.Note(BigDrum, 52, volume: .8f).Note(Rubble, 70, volume: .8f).Note(Wood, 520, volume: 1.6f).Note(Stone, 700, .02f, volume: .9f);
        for (int i = 0; i < 11; i++)
        {
            // The remainder of 3 makes the rhythm uneven: gaps of .111, .111 and .048 instead of a
            // steady .09. Volume falls from .75 to .15 at the last of the 11 pieces and would drop
            // below zero from i = 13. The side steps through -.7, -.35, 0, .35 and .7.
            float at = .06f + i * .09f + i % 3 * .021f, volume = .75f - i * .06f, side = i % 5 * .35f - .7f;
            sound.Note(Rubble, 95 + i % 4 * 30, at, volume: volume, pan: side)
                .Note(i % 2 == 0 ? Wood : Stone, 450 + i % 4 * 130, at + .02f, volume: volume * 1.3f, pan: -side);
        }
        sound.Room(.4f);
    }, minInterval: .3f);

    /// <summary>A drum roll while the hero walks to the flags. They rise after a second, with a horn call and fireworks.</summary>
    public static readonly SoundFxData Capture = Effect.Of("capture", 3.4f, .2f, static sound =>
    {
        for (int i = 0; i < 14; i++)
        {
            // The strokes swell from .2 to .72 and alternate between the sides. The last starts at
            // .884, just before the big drum at .95.
            float at = i * .068f, volume = .2f + i * .04f, side = i % 2 * .4f - .2f;
            sound.Note(Drum, 100 + i % 2 * 12, at, volume: volume, pan: side).Note(Wood, 430 + i % 2 * 50, at, volume: volume, pan: side);
        }
        // Horns and bass start together with the drum. Two half beats in the horns last as long as
        // the first beat in the bass, so the long notes of all three begin at 1.15.
        sound.Note(BigDrum, 70, .95f, volume: .9f).Tune(Horn, "G4/.5 C5/.5 G5/4", .2f, .95f, .55f, pan: -.15f)
            .Tune(Horn, "E4/.5 G4/.5 E5/4", .2f, .95f, .4f, pan: .2f).Tune(Bass, "C3 C3/4", .2f, .95f, .8f);
        WorkSounds.LightFirework(sound, 1).Room(.5f);
    });

    /// <summary>A deep horn over walls that take long to come down. The fanfare belongs to the capture.</summary>
    public static readonly SoundFxData KeepFall = Effect.Of("keep-fall", 3.2f, .17f, sound =>
    {
        // Both horn lines start at .1 and change notes together after two beats of .4. They end at
        // 2.1, shortly after the last stones.
        sound.Note(BigDrum, 52, volume: .6f).Tune(Horn, "A3/2 D3/3", .4f, .1f, .5f, pan: -.2f).Tune(Horn, "D4/2 A3/3", .4f, .1f, .4f, pan: .2f);
        for (int i = 0; i < 18; i++)
        {
            // Eighteen pieces fall unevenly until 1.92 while the volume sinks from .8 to about .2.
            // More pieces need a gentler slope, as the volume is negative from i = 23.
            float at = i * .11f + i % 3 * .025f, volume = .8f - i * .035f, side = i % 5 * .35f - .7f;
            // Each stone answers its rubble .03 later from the opposite side, which spreads the
            // collapse.
            sound.Note(Rubble, 110 + i % 4 * 30, at, volume: volume, pan: side).Note(Stone, 420 + i % 4 * 110, at + .03f, volume: volume, pan: -side);
        }
        sound.Room(.5f);
    });
}
