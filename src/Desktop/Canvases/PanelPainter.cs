/*
 * Draws a panel in layers from back to front: the rim, the body with its band of light, and the
 * line. Each layer is skipped if its colours are fully transparent, and the band belongs to the
 * body, so it is missing without one. Both paints are reused between calls, so each step sets the
 * colour it needs and removes its shader or dashes afterwards.
 */
using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws panels: rim, gradient, band of light and line.</summary>
internal sealed class PanelPainter : IDisposable
{
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };

    public void Draw(SKCanvas canvas, Panel panel, Vector2 size, Tone tone)
    {
        var body = new SKRect(0, 0, size.X, size.Y);
        // Corners are limited to half the shorter side: a panel of 100 x 40 with a rounding of 50
        // gets 20, which makes its ends semicircles.
        float rounding = MathF.Min(panel.Rounding, MathF.Min(size.X, size.Y) / 2);
        if (panel.Rim.A > 0)
        {
            // The rim is a full shape behind the body rather than a frame, so it shines through a
            // translucent body. The foot makes it reach farther down.
            var rim = SKRect.Inflate(body, panel.RimWidth, panel.RimWidth);
            rim.Bottom += panel.Foot;
            _fill.Color = tone.Of(panel.Rim);
            canvas.DrawRoundRect(rim, rounding + panel.RimWidth, rounding + panel.RimWidth, _fill);
        }
        if (panel.Top.A > 0 || panel.Bottom.A > 0)
            DrawBody(canvas, panel, body, rounding, tone);
        if (panel.Line.A > 0 && panel.LineWidth > 0)
            DrawLine(canvas, panel, body, rounding, tone);
    }

    public void Dispose()
    {
        _fill.Dispose();
        _line.Dispose();
    }

    private void DrawBody(SKCanvas canvas, Panel panel, SKRect body, float rounding, Tone tone)
    {
        if (panel.Top == panel.Bottom)
        {
            _fill.Color = tone.Of(panel.Top);
            canvas.DrawRoundRect(body, rounding, rounding, _fill);
        }
        else
        {
            using var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, body.Height), [tone.Of(panel.Top), tone.Of(panel.Bottom)], SKShaderTileMode.Clamp);
            // The alpha of the paint also applies to a shader, so what the rim left there would
            // fade the gradient.
            _fill.Color = SKColors.White;
            _fill.Shader = shader;
            canvas.DrawRoundRect(body, rounding, rounding, _fill);
            // The paint outlives the shader, which is disposed at the end of this block.
            _fill.Shader = null;
        }
        if (panel.Shine <= 0)
            return;
        // The band of light keeps a distance from the edge, so that the panel looks rounded.
        float inset = MathF.Min(6, body.Height * .12f);
        _fill.Color = tone.Of(Colour.White.WithAlpha(panel.Shine));
        // For a height of 100, the band starts at 4.2 and is 30 high; from a height of 120 on, it
        // stays at 36.
        canvas.DrawRoundRect(new SKRect(inset, inset * .7f, body.Width - inset, inset * .7f + MathF.Min(body.Height * .3f, 36)), rounding * .6f, rounding * .6f, _fill);
    }

    private void DrawLine(SKCanvas canvas, Panel panel, SKRect body, float rounding, Tone tone)
    {
        // A stroke is centred on its path, so moving it inwards by half its width keeps it within
        // the body. With a width of 4 and a rounding of 12, the path has a rounding of 10.
        float inset = panel.LineWidth / 2;
        _line.Color = tone.Of(panel.Line);
        _line.StrokeWidth = panel.LineWidth;
        using var dashes = panel.Dash > 0 ? SKPathEffect.CreateDash([panel.Dash, panel.DashGap], 0) : null;
        _line.PathEffect = dashes;
        canvas.DrawRoundRect(SKRect.Inflate(body, -inset, -inset), MathF.Max(0, rounding - inset), MathF.Max(0, rounding - inset), _line);
        _line.PathEffect = null;
    }
}
