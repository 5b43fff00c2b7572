using System.Globalization;
using System.Numerics;
using System.Text;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Texts;

/// <summary>Breaks a text with tags for colour and size into lines of runs.</summary>
internal sealed class Typesetter
{
    private const float Tolerance = .01f;

    /// <summary>Chinese and Japanese letters, between which a line may break.</summary>
    private const char FirstIdeograph = '\u2E80', LastIdeograph = '\uFFEF';

    /// <summary>Signs that no line begins with, and signs that no line ends with.</summary>
    private const string Closing = "、。，．・：；！？）］｝」』】〉》〕ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ…!?),.:;", Opening = "（［｛「『【〈《〔(";

    private readonly ITextRuler _ruler;
    private readonly string _font;
    private readonly string _plain;
    private readonly List<Style> _styles = [];
    private readonly List<Line> _lines = [];
    private readonly bool _hasIdeographs;

    public Typesetter(ITextRuler ruler, string font, string text, bool appliesTags)
    {
        _ruler = ruler;
        _font = font;
        _styles.Add(default);
        _plain = appliesTags && text.Contains('<') ? ReadTags(text) : text;
        _hasIdeographs = _plain.AsSpan().IndexOfAnyInRange(FirstIdeograph, LastIdeograph) >= 0;
    }

    /// <summary>Colour and size from a position in the plain text on; null means the label's own.</summary>
    private readonly record struct Style(int Start, Colour? Colour, float? Size);

    private readonly record struct Line(int Start, int End, float Width, float Height, float CapHeight);

    /// <summary>Returns the size of the text, broken into lines of at most this width where possible.</summary>
    /// <param name="scale">Also applies to sizes set by tags.</param>
    public Vector2 Measure(float size, float scale, float width)
    {
        Break(size, scale, width);
        var total = Vector2.Zero;
        foreach (var line in _lines)
            total = new Vector2(MathF.Max(total.X, line.Width), total.Y + line.Height);
        return total;
    }

    public void AddRuns(List<TextRun> runs, float size, float scale, bool wraps, Vector2 area, Vector2 align)
    {
        var total = Measure(size, scale, wraps ? area.X : float.PositiveInfinity);
        if (wraps && align.X == .5f && _lines.Count > 1)
            Balance(size, scale, area.X);
        float top = (area.Y - total.Y) * (1 - align.Y);
        foreach (var line in _lines)
        {
            float x = (area.X - line.Width) * align.X;
            // Letters are centred vertically in their line, so that a single line looks centred in a button.
            float baseline = top + (line.Height + line.CapHeight) / 2;
            for (int at = line.Start; at < line.End;)
            {
                var (style, end) = StyleAt(at, line.End);
                float runSize = SizeOf(style, size, scale);
                runs.Add(new TextRun(_plain[at..end], new Vector2(x, baseline), runSize, style.Colour));
                x += _ruler.Width(_font, runSize, _plain.AsSpan(at, end - at));
                at = end;
            }
            top += line.Height;
        }
    }

    private static float SizeOf(Style style, float size, float scale) => (style.Size ?? size) * scale;

    /// <summary>Makes centred lines about equally long, so that a single word is rarely left on the last one.</summary>
    private void Balance(float size, float scale, float width)
    {
        const int Steps = 6;
        int lines = _lines.Count;
        float tooNarrow = width / 2;
        for (int i = 0; i < Steps; i++)
        {
            float middle = (tooNarrow + width) / 2;
            Break(size, scale, middle);
            if (_lines.Count > lines || _lines.Exists(line => line.Width > middle + Tolerance))
                tooNarrow = middle;
            else
                width = middle;
        }
        Break(size, scale, width);
    }

    private void Break(float size, float scale, float width)
    {
        _lines.Clear();
        int start = 0;
        while (start <= _plain.Length)
        {
            int hardEnd = _plain.IndexOf('\n', start);
            if (hardEnd < 0)
                hardEnd = _plain.Length;
            int end = start;
            while (end < hardEnd)
            {
                int wordEnd = FindWordEnd(Math.Min(end + 1, hardEnd), hardEnd);
                if (end > start && WidthOf(start, wordEnd, size, scale) > width + Tolerance)
                    break;
                end = wordEnd;
            }
            AddLine(start, end, size, scale);
            // The space or line break at the end of a line is skipped.
            start = end < _plain.Length && _plain[end] is not (' ' or '\n') ? end : end + 1;
        }
    }

    /// <summary>Returns the first place from here on at which a line may end.</summary>
    private int FindWordEnd(int from, int hardEnd)
    {
        if (!_hasIdeographs)
            return _plain.IndexOf(' ', from, hardEnd - from) is var space and >= 0 ? space : hardEnd;
        while (from < hardEnd && _plain[from] != ' ' && !CanBreakBefore(from))
            from++;
        return from;
    }

    private bool CanBreakBefore(int at)
        => (IsIdeograph(_plain[at]) || IsIdeograph(_plain[at - 1])) && !Closing.Contains(_plain[at]) && !Opening.Contains(_plain[at - 1]);

    private static bool IsIdeograph(char letter) => letter is >= FirstIdeograph and <= LastIdeograph;

    private void AddLine(int start, int end, float size, float scale)
    {
        float height = 0, capHeight = 0;
        int at = start;
        do
        {
            var (style, next) = StyleAt(at, end);
            float runSize = SizeOf(style, size, scale);
            height = MathF.Max(height, _ruler.LineHeight(_font, runSize));
            capHeight = MathF.Max(capHeight, _ruler.CapHeight(_font, runSize));
            at = next;
        }
        while (at < end);
        _lines.Add(new Line(start, end, WidthOf(start, end, size, scale), height, capHeight));
    }

    private float WidthOf(int start, int end, float size, float scale)
    {
        float width = 0;
        while (start < end)
        {
            var (style, next) = StyleAt(start, end);
            width += _ruler.Width(_font, SizeOf(style, size, scale), _plain.AsSpan(start, next - start));
            start = next;
        }
        return width;
    }

    private (Style Style, int End) StyleAt(int at, int end)
    {
        int i = _styles.Count - 1;
        while (_styles[i].Start > at)
            i--;
        return (_styles[i], i + 1 < _styles.Count ? Math.Min(_styles[i + 1].Start, end) : end);
    }

    /// <summary>Collects the styles that the tags set, and returns the text without the tags. Unknown tags stay in the text.</summary>
    private string ReadTags(string text)
    {
        var colours = new Stack<Colour?>([null]);
        var sizes = new Stack<float?>([null]);
        var plain = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            int end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            if (end < 0 || !TryApply(text.AsSpan(i + 1, end - i - 1)))
            {
                plain.Append(text[i]);
                continue;
            }
            i = end;
            var style = new Style(plain.Length, colours.Peek(), sizes.Peek());
            if (_styles[^1].Start == plain.Length)
                _styles[^1] = style;
            else
                _styles.Add(style);
        }
        return plain.ToString();

        bool TryApply(ReadOnlySpan<char> tag)
        {
            if (tag is "/color")
                return colours.Count == 1 || colours.TryPop(out _);
            if (tag is "/size")
                return sizes.Count == 1 || sizes.TryPop(out _);
            if (tag.StartsWith("color=#") && uint.TryParse(tag[7..], NumberStyles.HexNumber, null, out uint rgb) && tag.Length is 13 or 15)
            {
                colours.Push(tag.Length == 13 ? rgb : new Colour(rgb >> 8) with { A = (byte)rgb });
                return true;
            }
            if (tag.StartsWith("size=") && float.TryParse(tag[5..], out float size) && size > 0)
            {
                sizes.Push(size);
                return true;
            }
            return false;
        }
    }
}

/// <summary>A part of a label's text on one line, in one size and colour.</summary>
/// <param name="Colour">Colour set by a tag, or null for the label's tint. The alpha of the tint applies to both.</param>
/// <param name="At">Start of its baseline, from the upper left corner of the label, y down.</param>
public readonly record struct TextRun(string Text, Vector2 At, float Size, Colour? Colour);
