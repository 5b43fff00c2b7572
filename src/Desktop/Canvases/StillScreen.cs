using Keepshore.Desktop.Windows;
using Keepshore.Engine.Canvases;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// The canvases of a screen, painted once by the processor. This needs neither a window nor the programs that a graphics driver has to compile first, so it
/// can happen while the window opens. Pictures of models are left out.
/// </summary>
public sealed unsafe class StillScreen : IWindowPart, IDisposable
{
    private readonly SKBitmap _pixels;
    private uint _texture;

    public StillScreen(CanvasSystem canvases, Fonts fonts)
    {
        canvases.Ruler = fonts;
        canvases.Paint();
        _pixels = new SKBitmap((int)canvases.Screen.Size.X, (int)canvases.Screen.Size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(_pixels);
        using var painter = new CanvasPainter(fonts, textures: null);
        foreach (var painting in canvases.ScreenPaintings)
        {
            using var picture = painter.Record(painting);
            var place = painting.Place.ToSkia();
            canvas.DrawPicture(picture, in place);
        }
    }

    public void DrawOnScreen()
    {
        if (_texture == 0)
            _texture = Rlgl.LoadTexture((void*)_pixels.GetPixels(), _pixels.Width, _pixels.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.SetTexture(_texture);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(255, 255, 255, 255);
        Put(0, 0);
        Put(0, 1);
        Put(1, 1);
        Put(1, 0);
        Rlgl.End();
        Rlgl.SetTexture(0);

        static void Put(int right, int bottom)
        {
            Rlgl.TexCoord2f(right, bottom);
            Rlgl.Vertex2f(right * Raylib.GetRenderWidth(), bottom * Raylib.GetRenderHeight());
        }
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(_texture);
        _pixels.Dispose();
    }
}
