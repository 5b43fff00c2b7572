/*
 * Draws one image into an area that starts at the origin of the canvas. Draw saves the canvas,
 * clips it if the image is only partly filled, scales it so that the picture can be drawn at its
 * own size, and passes it to the painter for its kind. Restoring the canvas at the end keeps the
 * clip and the scale from reaching whatever is drawn next. Dispose releases the painters made
 * here, but not the texture painter, which is passed in.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws images: fits the picture to its area and clips it to the filled part.</summary>
internal sealed class ImagePainter(TexturePainter? textures) : IDisposable
{
    private readonly RoundedBoxPainter _boxes = new();
    private readonly SymbolPainter _symbols = new();
    private readonly SKPaint _plain = new() { IsAntialias = true };

    public void Draw(SKCanvas canvas, Image image, Vector2 size, bool isGrey)
    {
        // The tint's alpha is replaced by 255, so a translucent tint colours the picture here
        // without fading it.
        var tone = new Tone(image.Tint with { A = 255 }, isGrey || image.IsGrey);
        int saved = canvas.Save();
        // Clipping comes before any scaling, because the clip is measured in units of the area,
        // not of the picture.
        if (image.Fill != Fill.Whole)
            Clip(canvas, image.Fill, image.FillAmount, size);
        if (image.Picture is not { } picture)
        {
            _plain.Color = tone.Of(Engine.Solids.Colour.White);
            canvas.DrawRect(0, 0, size.X, size.Y, _plain);
        }
        else if (picture.Size == Vector2.Zero)
        {
            // Without a size of its own, the picture is drawn unscaled at the size of the area.
            // The divisions below would give an infinite scale.
            Draw(canvas, picture, size, tone);
        }
        else if (image.KeepsProportions)
        {
            // The smaller ratio makes the whole picture fit, and the rest is split evenly: 100 x
            // 50 in an area of 200 x 200 gets scale 2 and offset (0, 50).
            float scale = MathF.Min(size.X / picture.Size.X, size.Y / picture.Size.Y);
            var offset = (size - picture.Size * scale) / 2;
            canvas.Translate(offset.X, offset.Y);
            canvas.Scale(scale);
            Draw(canvas, picture, picture.Size, tone);
        }
        else
        {
            canvas.Scale(size.X / picture.Size.X, size.Y / picture.Size.Y);
            Draw(canvas, picture, picture.Size, tone);
        }
        canvas.RestoreToCount(saved);
    }

    public void Dispose()
    {
        _boxes.Dispose();
        _symbols.Dispose();
        _plain.Dispose();
    }

    /// <summary>Clips to the filled part. The other sides get a margin for graphics that extend beyond the area.</summary>
    private static void Clip(SKCanvas canvas, Fill fill, float amount, Vector2 size)
    {
        const float Margin = 100;
        var open = new SKRect(-Margin, -Margin, size.X + Margin, size.Y + Margin);
        switch (fill)
        {
            case Fill.FromLeft:
                open.Right = size.X * amount;
                break;
            case Fill.FromRight:
                // Only the side where the filling ends moves: at an amount of .25 and a width of
                // 200, Left becomes 150 and the right quarter stays visible.
                open.Left = size.X * (1 - amount);
                break;
            case Fill.FromTop:
                open.Bottom = size.Y * amount;
                break;
            case Fill.FromBottom:
                open.Top = size.Y * (1 - amount);
                break;
            // The slice starts at the top and grows clockwise. A full ring skips this case and
            // gets the plain rectangle with its margin.
            case Fill.Ring when amount < 1:
                using (var builder = new SKPathBuilder())
                {
                    var centre = new SKPoint(size.X / 2, size.Y / 2);
                    // The whole diagonal is twice the distance from the centre to a corner, so the
                    // arc lies well outside the area and only the straight sides of the slice cut
                    // it.
                    float radius = size.Length();
                    builder.MoveTo(centre);
                    builder.ArcTo(new SKRect(centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius), -90, 360 * amount, false);
                    builder.Close();
                    using var slice = builder.Detach();
                    canvas.ClipPath(slice, SKClipOperation.Intersect, true);
                }
                return;
        }
        canvas.ClipRect(open, SKClipOperation.Intersect, true);
    }

    private void Draw(SKCanvas canvas, Picture picture, Vector2 size, Tone tone)
    {
        switch (picture)
        {
            case RoundedBox box:
                _boxes.Draw(canvas, box, size, tone);
                break;
            case Symbol symbol:
                _symbols.Draw(canvas, symbol, tone);
                break;
            default:
                // Without a texture painter, pictures of other kinds are left out.
                textures?.Draw(canvas, picture, size, tone);
                break;
        }
    }
}
