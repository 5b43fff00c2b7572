/*
 * Draws a rounded box for ImagePainter, from back to front: the rim, the body with its band of
 * light, and the line. Each part lies in the coordinates of the body, which starts at the origin,
 * and only the rim extends beyond it. The two paints are shared by all steps and calls, so shaders
 * and dashes are taken off again before they are disposed.
 */
using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws rounded boxes: rim, gradient, band of light and line.</summary>
internal sealed class RoundedBoxPainter : IDisposable
{
    /// <summary>Maximum height of the band of light.</summary>
    private const float MaxBandHeight = 36;

    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };

    public void Draw(SKCanvas canvas, RoundedBox box, Vector2 size, Tone tone)
    {
        var body = new SKRect(0, 0, size.X, size.Y);
        // Half the shorter side is the most that fits, so a large rounding turns a square into a
        // disc.
        float rounding = MathF.Min(box.Rounding, MathF.Min(size.X, size.Y) / 2);
        if (box.Rim.A > 0)
        {
            var rim = SKRect.Inflate(body, box.RimWidth, box.RimWidth);
            // Coverage adds the rim width and the foot to its margin for this reason. If the rim
            // is made to reach farther, that margin has to grow too, or the edge may be cut off.
            rim.Bottom += box.Foot;
            _fill.Color = tone.Of(box.Rim);
            // Adding the rim's width to the rounding keeps both curves concentric, so the rim is
            // equally wide around the corners.
            canvas.DrawRoundRect(rim, rounding + box.RimWidth, rounding + box.RimWidth, _fill);
        }
        if (box.Top.A > 0 || box.Bottom.A > 0)
            DrawBody(canvas, box, body, rounding, tone);
        if (box.Line.A > 0 && box.LineWidth > 0)
            DrawLine(canvas, box, body, rounding, tone);
    }

    public void Dispose()
    {
        _fill.Dispose();
        _line.Dispose();
    }

    private void DrawBody(SKCanvas canvas, RoundedBox box, SKRect body, float rounding, Tone tone)
    {
        if (box.Top == box.Bottom)
        {
            _fill.Color = tone.Of(box.Top);
            canvas.DrawRoundRect(body, rounding, rounding, _fill);
        }
        else
        {
            using var shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, body.Height), [tone.Of(box.Top), tone.Of(box.Bottom)],
                SKShaderTileMode.Clamp);
            // An opaque colour lets the gradient appear with just its own alpha, whatever colour
            // the rim has left in the paint.
            _fill.Color = SKColors.White;
            _fill.Shader = shader;
            canvas.DrawRoundRect(body, rounding, rounding, _fill);
            _fill.Shader = null;
        }
        if (box.Shine <= 0)
            return;
        // The band of light keeps a distance from the edge, so that the box looks curved.
        float inset = MathF.Min(6, body.Height * .12f);
        _fill.Color = tone.Of(Colour.White.WithAlpha(box.Shine));
        int saved = canvas.Save();
        // The ends of the band would stick out of a large disc.
        if (rounding > MaxBandHeight)
        {
            // In a disc of 200, the band is 188 wide and starts at 4.2, where the disc is only
            // about 57 wide. Clipping to the body cuts off what lies outside.
            using var edge = new SKRoundRect(body, rounding);
            canvas.ClipRoundRect(edge, antialias: true);
        }
        canvas.DrawRoundRect(new SKRect(inset, inset * .7f, body.Width - inset, inset * .7f + MathF.Min(body.Height * .3f, MaxBandHeight)),
            rounding * .6f, rounding * .6f, _fill);
        // Ends the clip, which would otherwise also apply to the line.
        canvas.RestoreToCount(saved);
    }

    private void DrawLine(SKCanvas canvas, RoundedBox box, SKRect body, float rounding, Tone tone)
    {
        float inset = box.LineWidth / 2;
        _line.Color = tone.Of(box.Line);
        _line.StrokeWidth = box.LineWidth;
        // Without dashes the effect is null, which gives a solid line.
        using var dashes = box.Dash > 0 ? SKPathEffect.CreateDash([box.Dash, box.DashGap], 0) : null;
        _line.PathEffect = dashes;
        // The rounding shrinks with the inset to stay parallel to the edge, but not below zero,
        // where a wide line meets nearly square corners.
        canvas.DrawRoundRect(SKRect.Inflate(body, -inset, -inset), MathF.Max(0, rounding - inset), MathF.Max(0, rounding - inset), _line);
        _line.PathEffect = null;
    }
}
