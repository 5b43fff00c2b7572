using System.Numerics;
using Keepshore.Engine.Canvases;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>
/// A painting on the screen. It is kept in a texture, which is very cheap to show, even while it pulses or trembles. Only while it changes
/// or really moves in consecutive frames is it drawn directly.
/// </summary>
internal sealed class ScreenCanvas(SharedContext context, Fonts fonts) : IDisposable
{
    /// <summary>
    /// Maximum distance between a corner of the texture and the place where it was painted, in pixels. Farther away, the texture would look blurred.
    /// </summary>
    private const float MaxShift = 8;

    private readonly Coverage _coverage = new(fonts);
    private SKPicture? _picture;
    private CanvasTexture? _texture;
    private Matrix3x2 _place;

    /// <summary>The place for which the texture was painted.</summary>
    private Matrix3x2 _paintedPlace;

    /// <summary>Moves the texture from its painted place to the present one.</summary>
    private Matrix3x2 _shift;

    private (int Width, int Height) _window;
    private int _version;
    private bool _hasChanged;

    /// <summary>The last frame in which it was shown.</summary>
    public int LastShown { get; set; }

    /// <summary>Whether its texture is up to date.</summary>
    public bool IsCached { get; private set; }

    public void Refresh(CanvasPainter painter, Painting painting, int width, int height)
    {
        bool hadChanged = _hasChanged, hasMoved = _place != painting.Place;
        _hasChanged = _window != (width, height) || hasMoved && !TryShift(painting.Place);
        if (_picture is null || _version != painting.Version)
        {
            _picture?.Dispose();
            _picture = painter.Record(painting);
            _version = painting.Version;
            _hasChanged = true;
        }
        (_place, _window) = (painting.Place, (width, height));
        // At rest, only the texture that was painted for this place is sharp.
        IsCached &= !_hasChanged && (hasMoved || _paintedPlace == painting.Place);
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
        if (alpha <= 0 || _coverage.Areas.IsEmpty)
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

    /// <summary>Moves the texture to a place that is close to the one for which it was painted. Returns false if it has to be painted again.</summary>
    private bool TryShift(in Matrix3x2 place)
    {
        var bounds = _coverage.Bounds;
        if (!IsCached || bounds.IsEmpty || !Matrix3x2.Invert(_paintedPlace, out var back))
            return false;
        _shift = back * place;
        _texture!.Soften(withMipmaps: false);
        return IsNear(bounds.Left, bounds.Top) && IsNear(bounds.Left, bounds.Bottom) && IsNear(bounds.Right, bounds.Top) && IsNear(bounds.Right, bounds.Bottom);

        bool IsNear(float x, float y) => Vector2.Distance(Vector2.Transform(new Vector2(x, y), _shift), new Vector2(x, y)) <= MaxShift;
    }

    private void Put(float x, float y)
    {
        Rlgl.TexCoord2f((x - _coverage.Bounds.Left) / _texture!.Width, (y - _coverage.Bounds.Top) / _texture.Height);
        var corner = Vector2.Transform(new Vector2(x, y), _shift);
        Rlgl.Vertex2f(corner.X, corner.Y);
    }

    private void PaintTexture(Painting painting, int width, int height)
    {
        _coverage.Find(painting, width, height);
        (_paintedPlace, _shift) = (painting.Place, Matrix3x2.Identity);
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
