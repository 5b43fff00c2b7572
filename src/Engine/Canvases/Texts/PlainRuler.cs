namespace Keepshore.Engine.Canvases.Texts;

/// <summary>Stands in for real fonts where there is no window: every letter is equally wide.</summary>
public sealed class PlainRuler : ITextRuler
{
    public float Width(string font, float size, ReadOnlySpan<char> text) => text.Length * size * .6f;

    public float Rise(string font, float size) => size * .75f;

    public float LineHeight(string font, float size) => size * 1.25f;
}
