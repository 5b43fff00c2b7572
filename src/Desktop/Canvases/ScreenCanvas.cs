using System.Numerics;
using Keepshore.Engine.Canvases;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// A painting on the screen. It is recorded when it changes and replayed when it only moves; once it rests it becomes a texture,
/// which costs next to nothing.
/// </summary>
internal sealed class ScreenCanvas(SharedContext context, Fonts fonts) : IDisposable
{
    /// <summary>Frames without a change after which a texture pays off.</summary>
    private const int Rest = 3;

    /// <summary>Paintings have no edge of their own.</summary>
    private static readonly SKRect Everywhere = new(-20000, -20000, 20000, 20000);

    private readonly Coverage _coverage = new(fonts);
    private SKPicture? _picture;
    private CanvasTexture? _texture;
    private Matrix3x2 _place;
    private int _version;
    private int _rested;

    /// <summary>The last frame in which it was shown.</summary>
    public int Shown { get; set; }

    public bool IsResting => _rested > Rest;

    public void Refresh(SKPictureRecorder recorder, CanvasPainter painter, Painting painting, int width, int height)
    {
        if (_picture is null || _version != painting.Version)
        {
            _picture?.Dispose();
            painter.Draw(recorder.BeginRecording(Everywhere), painting);
            _picture = recorder.EndRecording();
            _version = painting.Version;
            _rested = 0;
        }
        if (_place != painting.Place || _texture is { } texture && (texture.Width != width || texture.Height != height))
            _rested = 0;
        _place = painting.Place;
        if (_rested <= Rest && ++_rested > Rest)
            Settle(painting, width, height);
    }

    public void Play(SKCanvas canvas, Painting painting, SKPaint fade)
    {
        if (painting.Alpha <= 0)
            return;
        int clean = canvas.Save();
        canvas.Concat(painting.Place.ToSkia());
        if (painting.Alpha < 1)
            canvas.SaveFaded(fade, painting.Alpha);
        canvas.DrawPicture(_picture);
        canvas.RestoreToCount(clean);
    }

    /// <summary>Shows the texture, while the painting rests.</summary>
    public void Draw(float alpha)
    {
        byte light = (byte)(alpha * 255 + .5f);
        Rlgl.SetTexture(_texture!.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(light, light, light, light);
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
        Rlgl.TexCoord2f(x / _texture!.Width, y / _texture.Height);
        Rlgl.Vertex2f(x, y);
    }

    private void Settle(Painting painting, int width, int height)
    {
        if (_texture is null || _texture.Width != width || _texture.Height != height)
        {
            _texture?.Dispose();
            _texture = new CanvasTexture(context, width, height);
        }
        _texture.Paint(canvas =>
        {
            canvas.Concat(painting.Place.ToSkia());
            canvas.DrawPicture(_picture);
        });
        _coverage.Find(painting, width, height);
    }
}
