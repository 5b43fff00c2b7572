using System.Numerics;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Solids;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws pictures that are rendered into textures.</summary>
internal sealed class TexturePainter(SharedContext context, PictureBooth booth) : IDisposable
{
    private static readonly SKSamplingOptions Still = new(SKFilterMode.Linear, SKMipmapMode.Linear), Live = new(SKFilterMode.Linear);

    /// <summary>The still pictures by their content, since many objects create a picture of the same solid.</summary>
    private readonly Dictionary<(Solid Solid, float Yaw, float Pitch), SKImage> _still = [];

    private readonly Dictionary<PixelTarget, SKImage> _live = [];
    private readonly SKPaint _paint = new();

    public void Draw(SKCanvas canvas, Picture picture, Vector2 size, Tone tone)
    {
        var still = picture as ModelPicture;
        if ((still is null ? FindLive(picture) : FindStill(still)) is not { } image)
            return;
        using var filter = tone.Filter();
        _paint.ColorFilter = filter;
        canvas.DrawImage(image, new SKRect(0, 0, size.X, size.Y), still is null ? Live : Still, _paint);
        _paint.ColorFilter = null;
    }

    public void Dispose()
    {
        foreach (var image in _still.Values.Concat(_live.Values))
            image.Dispose();
        _paint.Dispose();
    }

    private SKImage? FindLive(Picture picture)
    {
        if (booth.RenderView(picture) is not { } target)
            return null;
        // Rendering has changed the OpenGL state.
        context.Gpu.ResetContext();
        if (!_live.TryGetValue(target, out var image))
            _live.Add(target, image = Share(target));
        return image;
    }

    /// <summary>Renders a picture at its first use, and keeps a copy with mipmaps: it is shown smaller, and its edges have to stay smooth.</summary>
    private SKImage FindStill(ModelPicture picture)
    {
        var key = (picture.Solid, picture.Yaw, picture.Pitch);
        if (_still.TryGetValue(key, out var known))
            return known;
        using var target = booth.Render(picture);
        context.Begin();
        using var rendered = Share(target);
        var copy = rendered.ToTextureImage(context.Gpu, true);
        context.End();
        _still.Add(key, copy);
        return copy;
    }

    /// <summary>Lets Skia use a texture, which has to exist as long as the image.</summary>
    private SKImage Share(PixelTarget target)
    {
        using var shared = new GRBackendTexture((int)target.Size.X, (int)target.Size.Y, false, new GRGlTextureInfo(Gl.Texture2D, target.Texture, Gl.Rgba8));
        return SKImage.FromTexture(context.Gpu, shared, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
    }
}
