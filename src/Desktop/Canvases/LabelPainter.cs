/*
 * Draws the runs of a label in two passes, first the outlines and then the letters. Each run is
 * split at its arrows, which are drawn as a path, and the text between them is split again by
 * Fonts.Take into parts that share a font. The horizontal steps have to match those of
 * Fonts.Width, by which text is measured elsewhere.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws text, with its outline behind the letters.</summary>
internal sealed class LabelPainter(Fonts fonts) : IDisposable
{
    /// <summary>
    /// Filling as well as stroking leaves no gaps inside the letters when the outline shows below
    /// them.
    /// </summary>
    private readonly SKPaint _edge = new() { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKPaint _fill = new() { IsAntialias = true };

    /// <summary><see cref="Fonts.Arrow"/> for letters of size 1, from its place on the baseline.</summary>
    private readonly SKPath _arrow = SKPath.ParseSvgPathData("M.06 -.64L.54 -.36L.06 -.08Z");

    public void Draw(SKCanvas canvas, Label label, bool isGrey)
    {
        var tone = new Tone(Colour.White, isGrey && !label.KeepsColours);
        var runs = label.Runs;
        // All outlines are drawn before any letters, so that the outline of one run can't cover
        // the letters of its neighbour.
        if (label.Outline.A > 0)
        {
            _edge.Color = tone.Of(label.Outline);
            for (int i = 0; i < runs.Count; i++)
            {
                var run = runs[i];
                // A stroke is centred on the edge of a letter, so only half of it shows outside:
                // at size 40 and an outline width of .1 it is 8 wide, with 4 outside, and lies 2
                // lower.
                _edge.StrokeWidth = run.Size * label.OutlineWidth * 2;
                // Slightly lower than the letters, the outline also looks like a shadow.
                Draw(canvas, run, run.Size * label.OutlineWidth / 2, label.Font, _edge);
            }
        }
        for (int i = 0; i < runs.Count; i++)
        {
            var run = runs[i];
            // The full alpha applies only to the label's tint; a run's own colour keeps its alpha.
            _fill.Color = tone.Of(run.Colour ?? label.Tint with { A = 255 });
            Draw(canvas, run, 0, label.Font, _fill);
        }
    }

    public void Dispose()
    {
        _edge.Dispose();
        _fill.Dispose();
        _arrow.Dispose();
    }

    private void Draw(SKCanvas canvas, TextRun run, float lower, string font, SKPaint paint)
    {
        var (text, x, y) = (run.Text, run.At.X, run.At.Y + lower);
        for (int arrow; (arrow = text.IndexOf(Fonts.Arrow, StringComparison.Ordinal)) >= 0; text = text[(arrow + 1)..])
        {
            string before = text[..arrow];
            DrawLetters(canvas, before, x, y, run.Size, font, paint);
            x += fonts.Width(font, run.Size, before);
            canvas.Save();
            canvas.Translate(x, y);
            canvas.Scale(run.Size);
            // The canvas is scaled by the size of the letters, which would thicken the stroke too.
            // Dividing first keeps the outline as wide as that of the letters, and multiplying
            // restores it for the text that follows.
            paint.StrokeWidth /= run.Size;
            canvas.DrawPath(_arrow, paint);
            paint.StrokeWidth *= run.Size;
            canvas.Restore();
            x += run.Size * Fonts.ArrowWidth;
        }
        DrawLetters(canvas, text, x, y, run.Size, font, paint);
    }

    /// <summary>Draws letters that may come from several fonts.</summary>
    private void DrawLetters(SKCanvas canvas, string text, float x, float y, float size, string name, SKPaint paint)
    {
        while (text.Length > 0)
        {
            // The font is valid only until the next call of Take, so it has to draw and measure
            // this part before the loop goes on.
            int length = fonts.Take(name, size, text, out var font);
            string part = text[..length];
            canvas.DrawText(part, x, y, SKTextAlign.Left, font, paint);
            text = text[length..];
            if (text.Length > 0)
                x += font.MeasureText(part);
        }
    }
}
