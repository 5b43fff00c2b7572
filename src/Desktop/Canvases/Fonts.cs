using System.Text;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Logging;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Loads the fonts in the program's folder by name, and measures text for the engine.</summary>
/// <param name="foreignFolder">The fonts of translators, for letters that the game's own font lacks; null for those beside the program.</param>
public sealed class Fonts(string? foreignFolder = null) : ITextRuler, IDisposable
{
    /// <summary>The fonts lack this sign, which stands between an old and a new value, so it is drawn as a shape.</summary>
    internal const char Arrow = '▶';

    /// <summary>Width of <see cref="Arrow"/>, for letters of size 1.</summary>
    internal const float ArrowWidth = .6f;

    private const string Main = "OpenSans-ExtraBold";

    /// <summary>The first letter that needs a closer look: the game's own font has all Latin, Greek and Cyrillic ones before it.</summary>
    private const char FirstForeign = '\u0530';

    /// <summary>Endings of files that hold a font. Beside them may lie others, such as the licence of a font.</summary>
    private static readonly string[] Endings = [".ttf", ".otf", ".ttc"];

    private readonly string _foreignFolder = foreignFolder ?? Path.Combine(AppContext.BaseDirectory, "content", "fonts");
    private readonly Dictionary<string, SKFont> _fonts = [];
    private readonly Dictionary<SKTypeface, SKFont> _foreignFonts = [];

    /// <summary>Where each letter comes from; null for the game's own font.</summary>
    private readonly Dictionary<Rune, SKTypeface?> _faces = [];
    private readonly StringBuilder _missing = new();
    private List<(string Name, SKTypeface Face)>? _foreign;
    private List<SKTypeface>? _systemFaces;
    private string _preferred = "";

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
            width += WidthOfLetters(font, size, text[..arrow]) + size * ArrowWidth;
        return width + WidthOfLetters(font, size, text);
    }

    /// <summary>Returns how many letters at the start of a text come from one font, and this font, which is valid until the next call.</summary>
    public int Take(string name, float size, ReadOnlySpan<char> text, out SKFont font)
    {
        if (text.IndexOfAnyExceptInRange('\0', FirstForeign) < 0)
        {
            font = Of(name, size);
            return text.Length;
        }
        SKTypeface? first = null;
        int length = 0;
        foreach (var letter in text.EnumerateRunes())
        {
            var face = letter.Value < FirstForeign ? null : FaceOf(letter);
            if (length == 0)
                first = face;
            else if (face != first)
                break;
            length += letter.Utf16SequenceLength;
        }
        font = first is null ? Of(name, size) : ForeignOf(first, size);
        return Math.Min(length, text.Length);
    }

    public void Prefer(string font)
    {
        if (font == _preferred)
            return;
        _preferred = font;
        _faces.Clear();
        if (font.Length == 0)
            return;
        if (Foreign.Exists(each => each.Name == font))
            Log?.Info($"[LocalizationSetter] TryOverrideFont apply fontAssetName = {font}");
        else
            Log?.Warning($"There is no font {font} in {_foreignFolder}");
    }

    /// <summary>Is told which font of a translator can't be read.</summary>
    public Log? Log { get; set; }

    public string MissingLetters => _missing.ToString();

    public float CapHeight(string font, float size) => Of(font, size).Metrics.CapHeight;

    public float LineHeight(string font, float size) => Of(font, size).Spacing;

    public void Dispose()
    {
        foreach (var font in _fonts.Values.Concat(_foreignFonts.Values))
        {
            font.Typeface.Dispose();
            font.Dispose();
        }
    }

    private List<(string Name, SKTypeface Face)> Foreign => _foreign ??= ReadForeign();

    /// <summary>One font of each family that the system has. Not every system can search them by a letter.</summary>
    private List<SKTypeface> SystemFaces => _systemFaces ??= [.. Enumerable.Range(0, SKFontManager.Default.FontFamilyCount).Select(static family =>
    {
        using var styles = SKFontManager.Default.GetFontStyles(family);
        return styles.CreateTypeface(SKFontStyle.Bold);
    }).OfType<SKTypeface>()];

    private List<(string Name, SKTypeface Face)> ReadForeign()
    {
        var fonts = new List<(string Name, SKTypeface Face)>();
        string[] files = Directory.Exists(_foreignFolder) ? Directory.GetFiles(_foreignFolder) : [];
        foreach (string file in files.Order(StringComparer.Ordinal)
            .Where(static file => Endings.Contains(Path.GetExtension(file), StringComparer.OrdinalIgnoreCase)))
        {
            if (SKTypeface.FromFile(file) is { } face)
                fonts.Add((Path.GetFileNameWithoutExtension(file), face));
            else
                Log?.Warning($"{file} can't be read as a font, so it is left out");
        }
        return fonts;
    }

    private float WidthOfLetters(string name, float size, ReadOnlySpan<char> text)
    {
        float width = 0;
        while (text.Length > 0)
        {
            int length = Take(name, size, text, out var font);
            width += font.MeasureText(text[..length]);
            text = text[length..];
        }
        return width;
    }

    /// <summary>Finds a font with this letter: the game's own one, then those of translators, then those of the system.</summary>
    private SKTypeface? FaceOf(Rune letter)
    {
        if (_faces.TryGetValue(letter, out var face))
            return face;
        if (!Of("", 1).ContainsGlyph(letter.Value))
        {
            face = Foreign.OrderByDescending(each => each.Name == _preferred).Select(static each => each.Face).FirstOrDefault(HasLetter)
                ?? SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, null, letter.Value) ?? SystemFaces.Find(HasLetter);
            if (face is null)
                _missing.Append(letter);
        }
        _faces.Add(letter, face);
        return face;

        bool HasLetter(SKTypeface other) => ForeignOf(other, 1).ContainsGlyph(letter.Value);
    }

    private SKFont ForeignOf(SKTypeface face, float size)
    {
        if (!_foreignFonts.TryGetValue(face, out var font))
        {
            _foreignFonts.Add(face, font = Make(face));
            // Beside the game's own letters, thin ones would look pale.
            font.Embolden = face.FontWeight < (int)SKFontStyleWeight.SemiBold;
        }
        font.Size = size;
        return font;
    }

    private SKFont Load(string name)
    {
        string file = FileOf(name);
        return Make(name is "" or Main || !File.Exists(file) ? _main.GetAwaiter().GetResult() : Read(file));
    }

    private static SKFont Make(SKTypeface face)
    {
        // Letters that move or grow must not jump from pixel to pixel.
        return new SKFont(face) { Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };
    }

    private static SKTypeface Read(string file) => SKTypeface.FromFile(file) ?? throw new FileNotFoundException("The font is missing or damaged", file);

    private static string FileOf(string name) => Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
}
