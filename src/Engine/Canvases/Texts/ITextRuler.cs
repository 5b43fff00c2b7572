namespace Keepshore.Engine.Canvases.Texts;

/// <summary>Knows how much room text takes. The window measures with the real fonts, tests with a simple rule.</summary>
public interface ITextRuler
{
    /// <param name="font">The name of a font; empty for the game's own.</param>
    float Width(string font, float size, ReadOnlySpan<char> text);

    /// <summary>From the baseline to the top of high letters.</summary>
    float Rise(string font, float size);

    /// <summary>From one baseline to the next.</summary>
    float LineHeight(string font, float size);
}

/// <summary>Stands in for real fonts where there is no window: every letter is equally wide.</summary>
public sealed class PlainRuler : ITextRuler
{
    public float Width(string font, float size, ReadOnlySpan<char> text) => text.Length * size * .6f;

    public float Rise(string font, float size) => size * .75f;

    public float LineHeight(string font, float size) => size * 1.25f;
}
