/*
 * Holds two themes as note data, with the code that turns them into the clips Home and Battle. For
 * Home, ComposeBar lays the accompaniment of each bar from its chord, the part's Melody adds the
 * tune, and FinishUntil closes that stretch before the next part begins; ComposeShore then fills
 * the rest. Battle is composed in one pass, with its tunes laid over all the bars at the end.
 * Chord lists and tunes are separate, so both must keep to eight bars of four beats or they drift
 * apart.
 */
using Keepshore.Engine.Sounds;
using static Keepshore.Content.Sounds.Instruments;

namespace Keepshore.Content.Sounds;

/// <summary>The theme for home, which rests between two rounds, and the one for journeys, which repeats without a gap.</summary>
public static class Music
{
    /// <summary>
    /// Seconds per beat at 92 beats a minute, about .652.
    /// </summary>
    private const float CalmBeat = 60f / 92;
    /// <summary>
    /// Seconds per beat at 132 beats a minute, about .455, which makes a bar about 1.82 seconds.
    /// </summary>
    private const float BattleBeat = 60f / 132;
    private const int BarsPerPart = 8;
    /// <summary>
    /// 8 bars of 4 beats at .652 seconds come to about 20.9 seconds.
    /// </summary>
    private const float CalmPartLength = BarsPerPart * 4 * CalmBeat;

    /// <summary>Pause between two rounds of the home theme, in seconds. Only wind, sea and birds are heard.</summary>
    private const float Rest = 28;

    // The chord of each bar, from the bass up.
    private static readonly string[] CalmVerse = ["F3 A3 C4 F4", "E3 G3 C4 E4", "D3 A3 C4 F4", "Bb2 F3 A3 D4", "A2 F3 C4 F4", "Bb2 F3 Bb3 D4",
        "C3 G3 Bb3 F4", "C3 G3 Bb3 E4"];
    private static readonly string[] CalmMiddle = ["D3 A3 D4 F4", "A2 E3 C4 E4", "Bb2 F3 D4 F4", "F3 A3 C4 F4", "G2 D3 Bb3 F4", "A2 E3 C4 E4",
        "Bb2 F3 D4 F4", "C3 G3 Bb3 E4"];
    private static readonly string[] CalmEnd = ["F3 A3 C4 F4", "E3 G3 C4 E4", "D3 A3 C4 F4", "Bb2 F3 A3 D4", "G2 D3 Bb3 F4", "C3 G3 Bb3 E4",
        "F2 C3 A3 F4", "C3 G3 Bb3 D4"];
    /// <summary>
    /// Swaps only the last chord of CalmEnd, so the round closes on the F chord it began with
    /// instead of on C. Static fields are set in the order they are written, so this must stay
    /// below CalmEnd.
    /// </summary>
    private static readonly string[] CalmClose = [.. CalmEnd[..^1], "F2 C3 A3 F4"];

    /// <summary>
    /// A number after the slash is a length in beats, a note without one lasts one beat, and a dash
    /// is a rest. Double spaces mark the bars: "A4 C5 F5/2" is 1 + 1 + 2 = 4 beats. A tune must
    /// total 32 beats to fill its part.
    /// </summary>
    private const string FirstTune = "A4 C5 F5/2  E5 D5/.5 C5/.5 G4/2  A4 C5 D5 F5  D5/3 C5  "
        + "A4 C5 F5/1.5 G5/.5  F5 D5/.5 C5/.5 Bb4/2  C5/1.5 D5/.5 F5 D5  C5/3 -";
    private const string SecondTune = "F5/1.5 E5/.5 D5/2  C5/1.5 D5/.5 E5/2  D5 F5 Bb5 A5  A5/1.5 G5/.5 F5/2  "
        + "G5 F5/.5 D5/.5 Bb4/2  C5 E5 A5 G5  F5/1.5 D5/.5 F5 G5  G5/3 E5";
    /// <summary>
    /// The melody stops in bar seven and the last bar is a rest of four beats. In the third part,
    /// the bell's three notes start in that empty bar.
    /// </summary>
    private const string FirstTuneEnd = "A4 C5 F5/2  E5 D5/.5 C5/.5 G4/2  A4 C5 D5 F5  A5/1.5 G5/.5 F5/2  "
        + "G5 F5/.5 D5/.5 Bb4 D5  E5/1.5 D5/.5 C5 G4  F4/3 -  -/4";
    private const string ThirdTune = "A5/1.5 G5/.5 F5 D5  E5/2 C5/2  D5 F5 G5 F5  C5/3 -  Bb4 D5 G5/1.5 F5/.5  E5/1.5 C5/.5 A4/2  Bb4/1.5 D5/.5 F5 A5  G5/3 E5";

    /// <summary>
    /// The parts in playing order. The fourth has no melody, and neither it nor the last sets a
    /// Rhythm, so both play without percussion.
    /// </summary>
    private static readonly CalmPart[] CalmParts =
    [
        new(CalmVerse, (sound, at) => sound.Tune(Kalimba, FirstTune, CalmBeat, at, .62f, .15f)) { Rhythm = Rhythm.Light },
        new(CalmMiddle, (sound, at) => sound.Tune(Flute, SecondTune, CalmBeat, at, .3f, .1f)
            .Tune(Kalimba, SecondTune, CalmBeat, at, .3f, .3f)) { Rhythm = Rhythm.Full },
        new(CalmEnd, (sound, at) => sound.Tune(Kalimba, FirstTuneEnd, CalmBeat, at, .6f, .15f).Tune(Flute, FirstTuneEnd, CalmBeat, at, .16f, -.2f)
            .Tune(Bell, "C6/.5 A5/.5 F5", CalmBeat, at + 7 * 4 * CalmBeat, .1f, .5f)) { Rhythm = Rhythm.Light },
        new(CalmVerse, static (_, _) => { }),
        new(CalmMiddle, (sound, at) => sound.Tune(Flute, ThirdTune, CalmBeat, at, .34f, .1f)) { Rhythm = Rhythm.Light },
        new(CalmClose, (sound, at) => sound.Tune(LowHarp, FirstTuneEnd, CalmBeat, at, .6f, .15f)),
    ];

    private static readonly string[] BattleVerse = ["D2 A2 D3 F3", "D2 A2 D3 F3", "Bb1 F2 Bb2 D3", "C2 G2 C3 E3", "D2 A2 D3 F3", "F2 C3 F3 A3",
        "G2 D3 G3 Bb3", "A1 E2 A2 C#3"];
    private static readonly string[] BattleMiddle = ["Bb1 F2 Bb2 D3", "C2 G2 C3 E3", "D2 A2 D3 F3", "D2 A2 D3 F3", "G1 D2 G2 Bb2", "Bb1 F2 Bb2 D3",
        "A1 E2 A2 D3", "A1 E2 A2 C#3"];

    /// <summary>
    /// Six parts of 20.9 seconds and the rest of 28 give about 153 seconds. The length follows when
    /// a part is added, but CalmParts must be declared above this field, or it would still be null
    /// here.
    /// </summary>
    public static readonly SoundClip Home = new("island-theme", CalmParts.Length * CalmPartLength + Rest, .13f, ComposeHome);

    /// <summary>
    /// 24 bars last about 43.6 seconds. The 24 must equal the number of chords that ComposeBattle
    /// joins, or the loop would cut bars off or end in silence.
    /// </summary>
    public static readonly SoundClip Battle = new("battle-theme", 24 * 4 * BattleBeat, .15f, ComposeBattle, isSeamless: true);

    /// <summary>Composes the theme part by part, so that the first can play while the others are composed.</summary>
    private static void ComposeHome(SoundBuilder sound)
    {
        const float RoomShare = .32f, RoomSize = .82f;
        float at = 0;
        foreach (var part in CalmParts)
        {
            // All notes of a part, accompaniment and melody, go in before FinishUntil is called
            // with the end of that part.
            for (int bar = 0; bar < BarsPerPart; bar++)
                ComposeBar(sound, part, bar, at + bar * 4 * CalmBeat);
            part.Melody(sound, at);
            at += CalmPartLength;
            sound.FinishUntil(at, RoomShare, RoomSize);
        }
        // By now the time stands at the end of the last part, about 125 seconds in, where the rest
        // begins.
        ComposeShore(sound, at);
        sound.FinishUntil(at + Rest, RoomShare, RoomSize);
    }

    private static void ComposeBar(SoundBuilder sound, CalmPart part, int bar, float at)
    {
        string[] chord = part.Chords[bar].Split(' ');
        bool isFull = part.Rhythm == Rhythm.Full;
        // Eight notes of half a beat fill the bar. "F3 A3 C4 F4" becomes F3 A3 C4 F4 C4 F4 C4 A3,
        // so the chord must have four notes.
        string ripple = $"{chord[0]} {chord[1]} {chord[2]} {chord[3]} {chord[2]} {chord[3]} {chord[2]} {chord[1]}";
        // Harp and pad play the chord as written, while the bass halves the pitch to sound an
        // octave lower. It strikes on the first beat and again two and a half beats later, with
        // the chord's second note.
        sound.Tune(Harp, ripple, CalmBeat / 2, at, .34f, -.35f)
            .Tune(Pad, $"{chord[1]}+{chord[2]}+{chord[3]}/4", CalmBeat, at, isFull ? .13f : .09f, .2f)
            .Note(Bass, Pitch.Of(chord[0]) / 2, at, CalmBeat * 1.8f, .62f)
            .Note(Bass, Pitch.Of(chord[1]) / 2, at + CalmBeat * 2.5f, CalmBeat * 1.2f, .42f);
        if (part.Rhythm == Rhythm.None)
            return;
        // Sixteen characters span the four beats of a bar, so each is a quarter of a beat. The
        // wood pattern alternates between even and odd bars, so that the accompaniment repeats
        // every two bars.
        sound.Beat(Shaker, isFull ? "o-x-o-x-o-x-o-xo" : "--x---x---x---xo", CalmBeat, 1, at, .26f, .4f)
            .Beat(Drum, isFull ? "x-----o-x---o---" : "x---------o-----", CalmBeat, 58, at, .5f)
            .Beat(Wood, bar % 2 == 0 ? "------x---------" : "------x---x-o---", CalmBeat, 820, at, .1f, -.5f);
    }

    /// <summary>Composes waves, gusts and a few birds. All of them fade out before the music begins again.</summary>
    private static void ComposeShore(SoundBuilder sound, float at)
    {
        // Offsets are seconds from the start of the rest and must leave time to fade before its 28
        // seconds end. The last wave starts at 18.6.
        foreach (var (second, volume, pan) in (ReadOnlySpan<(float, float, float)>)[(0, 1.8f, -.4f), (6.2f, 2.2f, .3f), (12.1f, 1.8f, -.2f),
            (18.6f, 1.6f, .4f)])
            sound.Note(Surf, 1, at + second, volume: volume, pan: pan);
        foreach (var (second, volume, pan) in (ReadOnlySpan<(float, float, float)>)[(2, .6f, .5f), (9.5f, .75f, -.5f), (16, .55f, .1f)])
            sound.Note(Breeze, 1, at + second, volume: volume, pan: pan);
        // The last call starts at 20.8 and has three notes of .13 seconds, which leaves over six
        // seconds without a new bird.
        foreach (var (second, call, pan) in (ReadOnlySpan<(float, string, float)>)
            [(4.1f, "A7 F7 A7 - A7", -.6f), (8.7f, "C8/.5 C8/.5 A7", .7f), (14.4f, "F7 A7 G7 F7", -.2f), (15.9f, "C8/.5 C8/.5 A7", .7f),
                (20.8f, "A7 F7 A7", -.6f)])
        {
            sound.Tune(Bird, call, .13f, at + second, .09f, pan);
        }
    }

    private static void ComposeBattle(SoundBuilder sound)
    {
        const float Bar = 4 * BattleBeat;
        string[] chords = [.. BattleVerse, .. BattleMiddle, .. BattleVerse];
        for (int i = 0; i < chords.Length; i++)
        {
            string[] chord = chords[i].Split(' ');
            float at = i * Bar;
            // Bars 8 to 15 are the middle; bars 7, 15 and 23 each end a group of eight and get a
            // drum fill. Bar 15 is both, and the fill wins because the patterns test isLastBar
            // first.
            bool isMiddle = i / 8 == 1, isLastBar = i % 8 == 7;
            string drive = $"{chord[2]} {chord[2]} {chord[3]} {chord[2]} {chord[1]} {chord[2]} {chord[3]} {chord[2]}";
            sound.Tune(Cellos, drive, BattleBeat / 2, at, .36f, -.3f, .6f)
                .Tune(Cellos, $"{chord[1]}/1.5 {chord[1]}/1.5 {chord[1]}", BattleBeat, at, .3f, .35f, .5f)
                .Note(Bass, Pitch.Of(chord[0]), at, BattleBeat * 1.3f, .44f).Note(Bass, Pitch.Of(chord[0]), at + BattleBeat * 1.5f, BattleBeat * 2, .38f)
                .Tune(Pad, $"{chord[2]}+{chord[3]}/4", BattleBeat, at, .16f)
                .Beat(BigDrum, isLastBar ? "x-----x-x-x-x-xx" : isMiddle ? "x-----x-----x---" : "x-----x-o-x---o-", BattleBeat, 64, at, .55f)
                .Beat(Snare, isLastBar ? "----x--o----xoxx" : "----x-------x--o", BattleBeat, 180, at, .22f, .2f)
                .Beat(Shaker, "x-o-x-o-x-o-x-oo", BattleBeat, 1, at, .2f, -.4f);
        }
        const string Verse = "D4/1.5 E4/.5 F4 A4  G4/1.5 F4/.5 E4 D4  F4/1.5 D4/.5 Bb4/2  G4/1.5 A4/.5 E4/2  "
            + "A4/1.5 A4/.5 D5 C5  A4/1.5 G4/.5 F4 A4  Bb4 A4 G4 Bb4  A4/3 -";
        const string Middle = "D5/3 C5/.5 Bb4/.5  C5/3 Bb4/.5 C5/.5  A4/2 F4 A4  D5/4  Bb4/1.5 A4/.5 G4/2  D5/1.5 C5/.5 Bb4/2  A4 G4 F4 D4  E4/3 -";
        // The tunes start at bars 0, 8 and 16, about 0, 14.5 and 29.1 seconds, to match the order
        // of the chord lists. Room comes last, after all the notes.
        sound.Tune(Horn, Verse, BattleBeat, 0, .34f, .1f)
            .Tune(Horn, Middle, BattleBeat, 8 * Bar, .32f, .1f)
            .Tune(Flute, Middle, BattleBeat, 8 * Bar, .14f, -.2f)
            .Tune(Horn, Verse, BattleBeat, 16 * Bar, .36f, .1f)
            .Tune(Kalimba, Verse, BattleBeat, 16 * Bar, .2f, -.3f)
            .Room(.25f, .78f);
    }

    /// <summary>Eight bars of the home theme, each with harp, pad and bass.</summary>
    private sealed record CalmPart(string[] Chords, Action<SoundBuilder, float> Melody)
    {
        public Rhythm Rhythm { get; init; }
    }

    private enum Rhythm
    {
        /// <summary>
        /// Must stay the first value: a CalmPart that sets no Rhythm gets the enum's zero, and
        /// ComposeBar then leaves out shaker, drum and wood.
        /// </summary>
        None,
        Light,
        Full,
    }
}
