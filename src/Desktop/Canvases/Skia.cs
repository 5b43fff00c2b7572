using System.Numerics;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Extensions for painting with Skia.</summary>
internal static class Skia
{
    public static SKMatrix ToSkia(this in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    /// <summary>Saves a layer that the next restore fades as a whole.</summary>
    public static void SaveFaded(this SKCanvas canvas, SKPaint fade, float alpha)
    {
        fade.Color = SKColors.White.WithAlpha((byte)(alpha * 255 + .5f));
        canvas.SaveLayer(fade);
    }
}
