using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws pictures that come as textures.</summary>
internal sealed class TexturePainter(SharedContext context, IPictureTextures? textures) : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly Dictionary<PictureTexture, SKImage> _images = [];
    private readonly SKPaint _paint = new();

    public void Draw(SKCanvas canvas, Picture picture, Vector2 size, Tone tone)
    {
        if (textures?.Take(picture) is not { } texture)
            return;
        // Taking the picture may have drawn with the same OpenGL.
        context.Gpu.ResetContext();
        using var filter = tone.Filter();
        _paint.ColorFilter = filter;
        canvas.DrawImage(ImageOf(texture), new SKRect(0, 0, size.X, size.Y), Smooth, _paint);
        _paint.ColorFilter = null;
    }

    public void Dispose()
    {
        foreach (var image in _images.Values)
            image.Dispose();
        _paint.Dispose();
    }

    private SKImage ImageOf(PictureTexture texture)
    {
        if (_images.TryGetValue(texture, out var image))
            return image;
        using var shared = new GRBackendTexture(texture.Width, texture.Height, false, new GRGlTextureInfo(SharedContext.Texture2D, texture.Id, SharedContext.Rgba8));
        image = SKImage.FromTexture(context.Gpu, shared, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
        _images.Add(texture, image);
        return image;
    }
}
