using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// Lays out and paints what lies below its object. It covers the screen or lies in the world.
/// A canvas below another one keeps a painting of its own: a window that does not change is not painted again because a number beside it does.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Handlers of a resize may change sizes again; those who never agree are left as they are.</summary>
    private const int MostRounds = 4;

    /// <summary>Room round a canvas in the world, for rims and for what pops up beyond its edge.</summary>
    private const float Bleed = 16;

    private readonly LayoutPass _layout;
    private readonly PaintPass _painter;
    private bool _needsLayout = true;
    private bool _needsPaint = true;
    private bool _isBusy;
    private Vector2 _screenSize;

    public Canvas() => (_layout, _painter) = (new LayoutPass(this), new PaintPass(this));

    /// <summary>Lies where its object stands, as large as its rect, in place of covering the screen.</summary>
    public bool IsInWorld { get; init; }

    /// <summary>Canvases with a higher one lie in front. A canvas below another one lies where its siblings have it.</summary>
    public int Order { get; set; }

    /// <summary>Stops drawing and presses, never hooks.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (IsLive)
                Rect.Repaint();
        }
    } = true;

    /// <summary>While it is in front, the keys that steer the hero move the focus among its widgets, as in a window.</summary>
    public bool HoldsFocus { get; init; }

    /// <summary>Turns to the viewer, as bubbles over heads do.</summary>
    public bool FacesViewer { get; init; }

    /// <summary>Nothing in the world hides it, and it is pressed before all others there.</summary>
    public bool IsInFront { get; set; }

    /// <summary>Pixels of the texture in one unit, for a canvas in the world.</summary>
    public float Sharpness { get; init; } = 1;

    public Rect Rect => field ??= Object.Get<Rect>() ?? Object.Add(new Rect());

    /// <summary>What to draw into the texture of a canvas in the world.</summary>
    public Painting Painting => _painter.Pieces[0].Own!;

    public Vector2 TextureSize => Painted.Size * Sharpness;

    /// <summary>The part round its object that the texture of a canvas in the world shows.</summary>
    public Area Painted => Rect.Local.Grown(Bleed);

    /// <summary>Set when it enters the scene.</summary>
    internal CanvasSystem? System { get; set; }

    protected internal override void OnCreated() => Rect.Canvas = this;

    protected internal override void OnCameraMoved()
    {
        if (FacesViewer && System is not null)
            Transform.Rotation = System.View.Rotation;
    }

    internal void MarkLayout() => _needsLayout = true;

    internal void MarkPaint() => _needsPaint = true;

    /// <summary>Brings all places up to date, if something changed.</summary>
    internal void Layout()
    {
        if (_isBusy || System is null)
            return;
        if (!IsInWorld && _screenSize != System.Screen.Size)
            _needsLayout = true;
        if (!_needsLayout)
            return;
        _isBusy = true;
        try
        {
            for (int round = 0; _needsLayout && round < MostRounds; round++)
            {
                _needsLayout = false;
                Span();
                _layout.Run();
                _layout.TellSizes(System);
            }
        }
        finally
        {
            _isBusy = false;
        }
    }

    /// <summary>Adds its paintings, and those of the canvases below it, from back to front.</summary>
    /// <param name="above">From the parent of this object to the window, y down.</param>
    internal void Collect(List<Painting> paintings, Matrix3x2 above, float alpha)
    {
        if (!Enabled)
            return;
        Paint();
        var place = Flat.Local(Transform) * above;
        alpha *= Object.Get<Group>()?.Alpha ?? 1;
        foreach (var piece in _painter.Pieces)
        {
            if (piece.Inner is { } inner)
            {
                inner.Collect(paintings, piece.Place * place, alpha * piece.Alpha);
                continue;
            }
            piece.Own!.Place = Flat.Flip * place;
            piece.Own.Alpha = alpha;
            paintings.Add(piece.Own);
        }
    }

    /// <summary>Brings the painting of a canvas in the world up to date.</summary>
    internal void PaintInWorld()
    {
        Paint();
        Painting.Alpha = Object.Get<Group>()?.Alpha ?? 1;
        Painting.Place = Matrix3x2.CreateTranslation(-Painted.Min.X, Painted.Max.Y) * Matrix3x2.CreateScale(Sharpness);
    }

    private void Span()
    {
        if (IsInWorld)
        {
            Rect.Span(Rect.SizeDelta);
            return;
        }
        if (_screenSize == System!.Screen.Size)
            return;
        _screenSize = System.Screen.Size;
        Rect.Cover(System.Screen);
    }

    private void Paint()
    {
        if (_needsPaint)
            _painter.Run();
        else
            _painter.Refresh();
        _needsPaint = false;
    }
}
