namespace Keepshore.Engine.Canvases.Texts;

/// <summary>Measures text: with the real fonts in a window, by a simple rule without one.</summary>
public interface ITextRuler
{
    /// <param name="font">Name of the font; empty for the game's own.</param>
    float Width(string font, float size, ReadOnlySpan<char> text);

    /// <summary>Returns the height from the baseline to the top of capital letters.</summary>
    float CapHeight(string font, float size);

    /// <summary>Returns the distance between two baselines.</summary>
    float LineHeight(string font, float size);

    /// <summary>Names the font from which letters are taken first if the game's own font lacks them; empty for any.</summary>
    void Prefer(string font)
    {
    }

    /// <summary>All letters so far that no font has.</summary>
    string MissingLetters => "";
}

/// <summary>Replaces real fonts where there is no window: all letters have the same width.</summary>
public sealed class PlainRuler : ITextRuler
{
    public float Width(string font, float size, ReadOnlySpan<char> text) => text.Length * size * .6f;

    public float CapHeight(string font, float size) => size * .75f;

    public float LineHeight(string font, float size) => size * 1.25f;
}
