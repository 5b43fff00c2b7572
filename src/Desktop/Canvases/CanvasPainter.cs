using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Logging;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Records the items of a painting as a Skia picture. An item that fails is logged and left out, and the others appear.</summary>
internal sealed class CanvasPainter(Fonts fonts, TexturePainter? textures, Log log) : IDisposable
{
    /// <summary>Bounds of a recording. Paintings have no size of their own, so it is larger than any of them.</summary>
    private static readonly SKRect Everywhere = new(-20000, -20000, 20000, 20000);

    private readonly SKPictureRecorder _recorder = new();
    private readonly ImagePainter _images = new(textures);
    private readonly LabelPainter _labels = new(fonts);
    private readonly SKPaint _fade = new();

    /// <summary>Records a painting. It may render pictures of models, so it must not be called while something else is being drawn.</summary>
    public SKPicture Record(Painting painting)
    {
        Draw(_recorder.BeginRecording(Everywhere), painting);
        return _recorder.EndRecording();
    }

    public void Dispose()
    {
        _recorder.Dispose();
        _images.Dispose();
        _labels.Dispose();
        _fade.Dispose();
    }

    private void Draw(SKCanvas canvas, Painting painting)
    {
        int saved = canvas.SaveCount;
        foreach (var item in painting.Items)
        {
            if (item.Source is null)
            {
                // The innermost mask ends.
                canvas.Restore();
                continue;
            }
            canvas.Save();
            canvas.Concat(item.Place.ToSkia());
            if (item.Source is Mask mask)
            {
                Clip(canvas, mask, item.Size);
                // The following items have their own positions, but stay clipped until the mask ends.
                Matrix3x2.Invert(item.Place, out var back);
                canvas.Concat(back.ToSkia());
                continue;
            }
            if (item.Source is Graphic graphic)
                TryDraw(canvas, graphic, item);
            canvas.Restore();
        }
        canvas.RestoreToCount(saved);
    }

    private static void Clip(SKCanvas canvas, Mask mask, Vector2 size)
    {
        var area = new SKRect(0, 0, size.X, size.Y);
        if (mask.Rounding <= 0)
        {
            canvas.ClipRect(area, SKClipOperation.Intersect, true);
            return;
        }
        using var round = new SKRoundRect(area, mask.Rounding);
        canvas.ClipRoundRect(round, SKClipOperation.Intersect, true);
    }

    private void TryDraw(SKCanvas canvas, Graphic graphic, in PaintItem item)
    {
        int saved = canvas.SaveCount;
        try
        {
            Draw(canvas, graphic, item);
        }
        catch (Exception e)
        {
            log.Exception(graphic.Object.Name, e);
            canvas.RestoreToCount(saved);
        }
    }

    private void Draw(SKCanvas canvas, Graphic graphic, in PaintItem item)
    {
        float alpha = item.Alpha * graphic.Tint.A / 255;
        if (alpha <= 0 || item.Size.X <= 0 || item.Size.Y <= 0)
            return;
        bool fades = alpha < 1;
        if (fades)
        {
            // The layer fades the whole graphic at once. Otherwise the rim would show through its box and the outline through the letters.
            const float Margin = 40;
            canvas.ClipRect(new SKRect(-Margin, -Margin, item.Size.X + Margin, item.Size.Y + Margin));
            canvas.SaveFaded(_fade, alpha);
        }
        if (graphic is Image image)
            _images.Draw(canvas, image, item.Size, item.IsGrey);
        else if (graphic is Label label)
            _labels.Draw(canvas, label, item.IsGrey);
        if (fades)
            canvas.Restore();
    }
}
