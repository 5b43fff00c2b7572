using Keepshore.Engine.Canvases.Texts;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Loads the fonts in the program's folder by name, and measures text for the engine.</summary>
public sealed class Fonts : ITextRuler, IDisposable
{
    /// <summary>The fonts lack this sign, which stands between an old and a new value, so it is drawn as a shape.</summary>
    internal const char Arrow = '▶';

    /// <summary>Width of <see cref="Arrow"/>, for letters of size 1.</summary>
    internal const float ArrowWidth = .6f;

    private const string Main = "OpenSans-ExtraBold";

    private readonly Dictionary<string, SKFont> _fonts = [];

    /// <summary>Loaded in the background, since Skia searches all fonts of the system when it loads its first one.</summary>
    private readonly Task<SKTypeface> _main = Task.Run(static () => Read(FileOf(Main)));

    /// <summary>Returns a font, which is valid until the next call: there is only one per name, and its size changes.</summary>
    public SKFont Of(string name, float size)
    {
        if (!_fonts.TryGetValue(name, out var font))
            _fonts.Add(name, font = Load(name));
        if (font.Size != size)
            font.Size = size;
        return font;
    }

    public float Width(string font, float size, ReadOnlySpan<char> text)
    {
        float width = 0;
        for (int arrow; (arrow = text.IndexOf(Arrow)) >= 0; text = text[(arrow + 1)..])
            width += Of(font, size).MeasureText(text[..arrow]) + size * ArrowWidth;
        return width + Of(font, size).MeasureText(text);
    }

    public float CapHeight(string font, float size) => Of(font, size).Metrics.CapHeight;

    public float LineHeight(string font, float size) => Of(font, size).Spacing;

    public void Dispose()
    {
        foreach (var font in _fonts.Values)
        {
            font.Typeface.Dispose();
            font.Dispose();
        }
    }

    private SKFont Load(string name)
    {
        string file = FileOf(name);
        var face = name is "" or Main || !File.Exists(file) ? _main.GetAwaiter().GetResult() : Read(file);
        // Letters that move or grow must not jump from pixel to pixel.
        return new SKFont(face) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
    }

    private static SKTypeface Read(string file) => SKTypeface.FromFile(file) ?? throw new FileNotFoundException("The font is missing or damaged", file);

    private static string FileOf(string name) => Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
}
