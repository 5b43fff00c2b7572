using Keepshore.Engine.Canvases;
using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws text, with its outline behind the letters.</summary>
internal sealed class LabelPainter(Fonts fonts) : IDisposable
{
    private readonly SKPaint _edge = new() { IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };
    private readonly SKPaint _fill = new() { IsAntialias = true };

    public void Draw(SKCanvas canvas, Label label, bool isGrey)
    {
        var tone = new Tone(Colour.White, isGrey && !label.KeepsColours);
        var runs = label.Runs;
        if (label.Outline.A > 0)
        {
            _edge.Color = tone.Of(label.Outline);
            for (int i = 0; i < runs.Count; i++)
            {
                var run = runs[i];
                _edge.StrokeWidth = run.Size * label.OutlineWidth * 2;
                // Slightly lower than the letters, the outline also looks like a shadow.
                canvas.DrawText(run.Text, run.At.X, run.At.Y + run.Size * label.OutlineWidth / 2, SKTextAlign.Left, fonts.Of(label.Font, run.Size), _edge);
            }
        }
        for (int i = 0; i < runs.Count; i++)
        {
            var run = runs[i];
            _fill.Color = tone.Of(run.Colour ?? label.Tint with { A = 255 });
            canvas.DrawText(run.Text, run.At.X, run.At.Y, SKTextAlign.Left, fonts.Of(label.Font, run.Size), _fill);
        }
    }

    public void Dispose()
    {
        _edge.Dispose();
        _fill.Dispose();
    }
}
