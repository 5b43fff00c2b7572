using System.Numerics;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine.Canvases.Pictures;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws pictures that are rendered into textures.</summary>
internal sealed class TexturePainter(SharedContext context, PictureBooth booth) : IDisposable
{
    private static readonly SKSamplingOptions Still = new(SKFilterMode.Linear, SKMipmapMode.Linear), Live = new(SKFilterMode.Linear);

    private readonly Dictionary<PixelTarget, SKImage> _images = [];
    private readonly SKPaint _paint = new();

    public void Draw(SKCanvas canvas, Picture picture, Vector2 size, Tone tone)
    {
        if (booth.Take(picture) is not { } target)
            return;
        // Rendering the picture may have changed the OpenGL state.
        context.Gpu.ResetContext();
        bool isStill = picture is ModelPicture;
        using var filter = tone.Filter();
        _paint.ColorFilter = filter;
        canvas.DrawImage(ImageOf(target, isStill), new SKRect(0, 0, size.X, size.Y), isStill ? Still : Live, _paint);
        _paint.ColorFilter = null;
    }

    public void Dispose()
    {
        foreach (var image in _images.Values)
            image.Dispose();
        _paint.Dispose();
    }

    private SKImage ImageOf(PixelTarget target, bool isStill)
    {
        if (_images.TryGetValue(target, out var image))
            return image;
        using var shared = new GRBackendTexture((int)target.Size.X, (int)target.Size.Y, false, new GRGlTextureInfo(Gl.Texture2D, target.Texture, Gl.Rgba8));
        image = SKImage.FromTexture(context.Gpu, shared, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
        if (isStill)
            image = Soften(image);
        _images.Add(target, image);
        return image;
    }

    /// <summary>Adds mipmaps, which keep the edges smooth: pictures of models are rendered larger than they are shown.</summary>
    private SKImage Soften(SKImage image)
    {
        context.Begin();
        var soft = image.ToTextureImage(context.Gpu, true);
        context.End();
        image.Dispose();
        return soft;
    }
}
