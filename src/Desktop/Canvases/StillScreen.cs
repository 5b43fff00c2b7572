using Keepshore.Desktop.Windows;
using Keepshore.Engine.Loop;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// The canvases of a screen, painted once by the processor. This needs neither a window nor the programs that a graphics driver has to compile first, so it
/// can happen while the window opens. Pictures of models are left out.
/// </summary>
public sealed unsafe class StillScreen : IWindowPart, IDisposable
{
    private Texture2D _texture;

    public StillScreen(GameLoop loop, Fonts fonts)
    {
        var canvases = loop.Canvases;
        canvases.Paint();
        Pixels = new SKBitmap((int)canvases.Screen.Size.X, (int)canvases.Screen.Size.Y, SKColorType.Rgba8888, SKAlphaType.Premul);
        _texture = new Texture2D { Width = Pixels.Width, Height = Pixels.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        using var canvas = new SKCanvas(Pixels);
        using var painter = new CanvasPainter(fonts, textures: null, loop.Log);
        foreach (var painting in canvases.ScreenPaintings)
        {
            using var picture = painter.Record(painting);
            var place = painting.Place.ToSkia();
            canvas.DrawPicture(picture, in place);
        }
    }

    /// <summary>How opaque it is drawn, from 0 to 1.</summary>
    public float Alpha { get; set; } = 1;

    internal SKBitmap Pixels { get; }

    public void DrawOnScreen()
    {
        if (_texture.Id == 0)
            _texture.Id = Rlgl.LoadTexture((void*)Pixels.GetPixels(), _texture.Width, _texture.Height, _texture.Format, _texture.Mipmaps);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Raylib.DrawTexturePro(_texture, new(0, 0, _texture.Width, _texture.Height), new(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight()),
            default, 0, new Color(Alpha, Alpha, Alpha, Alpha));
    }

    public void Dispose()
    {
        // Only a window can free a texture, and without one nothing was drawn.
        if (_texture.Id != 0)
            Rlgl.UnloadTexture(_texture.Id);
        _texture.Id = 0;
        Pixels.Dispose();
    }
}
