using System.Numerics;
using Keepshore.Desktop.Worlds;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>A texture that Skia draws into and the renderer shows.</summary>
internal sealed unsafe class CanvasTexture(SharedContext context, int width, int height) : IDisposable
{
    public uint Id { get; } = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
    public int Width => width;
    public int Height => height;

    public void Paint(SKPicture picture, in Matrix3x2 place)
    {
        context.Begin();
        using var shared = new GRBackendTexture(width, height, false, new GRGlTextureInfo(Gl.Texture2D, Id, Gl.Rgba8));
        // With more than one sample per pixel, the texture would stay empty.
        using var surface = SKSurface.Create(context.Gpu, shared, GRSurfaceOrigin.TopLeft, 1, SKColorType.Rgba8888);
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.Concat(place.ToSkia());
        surface.Canvas.DrawPicture(picture);
        context.End();
    }

    /// <summary>Sets the filters for a texture whose pixels don't match those of the screen.</summary>
    /// <param name="withMipmaps">Whether to rebuild the mipmaps, without which text flickers from afar or at an angle.</param>
    public void Soften(bool withMipmaps)
    {
        PixelTarget.Smooth(Id);
        if (!withMipmaps)
            return;
        int levels;
        Rlgl.GenTextureMipmaps(Id, width, height, PixelFormat.UncompressedR8G8B8A8, &levels);
        Rlgl.TextureParameters(Id, Gl.MinifyFilter, Gl.LinearWithMipmaps);
    }

    public void Dispose() => Rlgl.UnloadTexture(Id);
}
