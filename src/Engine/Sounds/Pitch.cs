/*
 * Computes equal-tempered frequencies by counting a note's semitones from A4.
 */
using System.Globalization;

namespace Keepshore.Engine.Sounds;

/// <summary>Converts notes such as "C4", "F#3" or "Bb2" to frequencies in Hz.</summary>
public static class Pitch
{
    /// <summary>
    /// A letter's index is its semitone above C, so the spaces matter: E is 4, F is 5.
    /// </summary>
    private const string Names = "C D EF G A B";

    public static float Of(ReadOnlySpan<char> note)
    {
        int semitone = Names.IndexOf(note[0]);
        if (semitone < 0 || note.Length < 2)
            throw new FormatException($"{note} is not a note");
        int at = 1;
        if (note[at] is '#' or 'b')
            semitone += note[at++] == '#' ? 1 : -1;
        int octave = int.Parse(note[at..], NumberStyles.None, CultureInfo.InvariantCulture);
        // A is semitone 9, so A4 gives 440 and C4 440 · 2^(−9/12) ≈ 261.6.
        return 440 * MathF.Pow(2, octave - 4 + (semitone - 9) / 12f);
    }
}
