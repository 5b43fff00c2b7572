using System.Numerics;
using Keepshore.Engine.Canvases;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// A painting on the screen. It is kept in a texture, which is very cheap to show. Only while it changes in consecutive frames is it
/// drawn directly.
/// </summary>
internal sealed class ScreenCanvas(SharedContext context, Fonts fonts) : IDisposable
{
    private readonly Coverage _coverage = new(fonts);
    private SKPicture? _picture;
    private CanvasTexture? _texture;
    private Matrix3x2 _place;
    private (int Width, int Height) _window;
    private int _version;
    private bool _hasChanged;

    /// <summary>The last frame in which it was shown.</summary>
    public int LastShown { get; set; }

    /// <summary>Whether its texture is up to date.</summary>
    public bool IsCached { get; private set; }

    public void Refresh(CanvasPainter painter, Painting painting, int width, int height)
    {
        bool hadChanged = _hasChanged;
        _hasChanged = _place != painting.Place || _window != (width, height);
        if (_picture is null || _version != painting.Version)
        {
            _picture?.Dispose();
            _picture = painter.Record(painting);
            _version = painting.Version;
            _hasChanged = true;
        }
        (_place, _window) = (painting.Place, (width, height));
        IsCached &= !_hasChanged;
        if (IsCached || _hasChanged && hadChanged)
            return;
        PaintTexture(painting, width, height);
        IsCached = true;
    }

    /// <summary>Draws the recording, for frames in which the texture isn't up to date.</summary>
    public void Play(SKCanvas canvas, Painting painting, SKPaint fade)
    {
        if (painting.Alpha <= 0)
            return;
        int saved = canvas.Save();
        canvas.Concat(painting.Place.ToSkia());
        if (painting.Alpha < 1)
            canvas.SaveFaded(fade, painting.Alpha);
        canvas.DrawPicture(_picture);
        canvas.RestoreToCount(saved);
    }

    /// <summary>Draws the texture. Call it only while the texture is up to date.</summary>
    public void Draw(float alpha)
    {
        if (alpha <= 0 || _coverage.Areas.Count == 0)
            return;
        byte opacity = (byte)(alpha * 255 + .5f);
        Rlgl.SetTexture(_texture!.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(opacity, opacity, opacity, opacity);
        foreach (var area in _coverage.Areas)
        {
            Put(area.Left, area.Top);
            Put(area.Left, area.Bottom);
            Put(area.Right, area.Bottom);
            Put(area.Right, area.Top);
        }
        Rlgl.End();
        Rlgl.SetTexture(0);
    }

    public void Dispose()
    {
        _picture?.Dispose();
        _texture?.Dispose();
    }

    private void Put(float x, float y)
    {
        Rlgl.TexCoord2f((x - _coverage.Bounds.Left) / _texture!.Width, (y - _coverage.Bounds.Top) / _texture.Height);
        Rlgl.Vertex2f(x, y);
    }

    private void PaintTexture(Painting painting, int width, int height)
    {
        _coverage.Find(painting, width, height);
        var bounds = _coverage.Bounds;
        if (bounds.IsEmpty)
            return;
        if (_texture is null || _texture.Width != bounds.Width || _texture.Height != bounds.Height)
        {
            _texture?.Dispose();
            _texture = new CanvasTexture(context, bounds.Width, bounds.Height);
        }
        _texture.Paint(_picture!, painting.Place * Matrix3x2.CreateTranslation(-bounds.Left, -bounds.Top));
    }
}
