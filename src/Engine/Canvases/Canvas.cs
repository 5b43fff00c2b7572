using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// Lays out and paints everything on and below its object, on the screen or in the world.
/// On the screen, a canvas inside another one has its own painting, but not inside a mask. So a window isn't painted again when a number
/// beside it changes.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Time in which the player notices a window, in seconds.</summary>
    public const float NoticeTime = .4f;

    /// <summary>Maximum number of layout passes in a row, since handlers of a resize may change sizes again without end.</summary>
    private const int MaxLayoutPasses = 4;

    /// <summary>Margin round a canvas in the world, in its units, for rims and for animations that reach beyond its edge.</summary>
    private const float Bleed = 16;

    private readonly LayoutPass _layoutPass;
    private readonly PaintPass _paintPass;
    private bool _needsLayout = true;
    private bool _needsPaint = true;
    private bool _isLayingOut;
    private Vector2 _screenSize;

    /// <summary>When it became live or visible, by <see cref="PressSystem.Time"/>.</summary>
    private double _appearance;

    public Canvas() => (_layoutPass, _paintPass) = (new LayoutPass(this), new PaintPass(this));

    /// <summary>
    /// Whether it lies at its object's position in the world, with the size of its rect. Otherwise it covers the screen, unless it is inside another
    /// canvas.
    /// </summary>
    public bool IsInWorld { get; init; }

    /// <summary>
    /// On the screen, canvases with a higher order lie in front. A canvas inside another one is ordered among its siblings instead. In the world, a canvas is
    /// drawn as if it were nearer by this many metres, so that one on the ground lies over a larger one.
    /// </summary>
    public int Order { get; set; }

    /// <summary>Whether it is drawn and receives presses. Its components run either way.</summary>
    public bool IsVisible
    {
        get;
        set
        {
            if (value && !field && System is not null)
                _appearance = System.Presses.Time;
            field = value;
            if (IsLive)
                Rect.Repaint();
        }
    } = true;

    /// <summary>Whether the keys that steer the hero move the focus among its widgets, as in a window. Only the frontmost such canvas gets them.</summary>
    public bool HoldsFocus { get; init; }

    /// <summary>Whether the focus starts in it although the hero can still be steered. For small windows that open where he stands.</summary>
    public bool InvitesFocus { get; init; }

    /// <summary>
    /// Whether it is a window or a panel that has appeared so recently that the player can't have seen it. Until then, presses go to what was there before.
    /// </summary>
    public bool IsNew => (HoldsFocus || InvitesFocus) && System?.Presses.Time - _appearance < NoticeTime;

    /// <summary>
    /// Outside windows, Tab visits the panels on the screen in this order, lowest first: once for what calls for attention
    /// (<see cref="Widgets.Widget.IsCalling"/>), and then for the rest.
    /// </summary>
    public int TabOrder { get; init; }

    /// <summary>Whether it turns towards the viewer, as bubbles over heads do.</summary>
    public bool FacesViewer { get; init; }

    /// <summary>Whether it is drawn over everything in the world and receives presses before the other canvases there.</summary>
    public bool IsInFront { get; set; }

    /// <summary>Texture pixels per unit, for a canvas in the world.</summary>
    public float Sharpness { get; init; } = 1;

    public Rect Rect => field ??= Object.Get<Rect>() ?? Object.Add(new Rect());

    /// <summary>What to draw into the texture of a canvas in the world.</summary>
    public Painting Painting => _paintPass.Pieces[0].Own!;

    public Vector2 TextureSize => PaintedArea.Size * Sharpness;

    /// <summary>The area that the texture of a canvas in the world covers, relative to its object.</summary>
    public Area PaintedArea => Rect.Local.Expanded(Bleed);

    /// <summary>Null until it is live for the first time.</summary>
    internal CanvasSystem? System { get; set; }

    protected internal override void OnCreated() => Rect.Canvas = this;

    protected internal override void OnEnabled() => _appearance = System!.Presses.Time;

    protected internal override void OnCameraMoved()
    {
        if (FacesViewer && System is not null)
            Transform.Rotation = System.View.Rotation;
    }

    internal void MarkLayout() => _needsLayout = true;

    internal void MarkPaint() => _needsPaint = true;

    /// <summary>Updates all positions and sizes if something has changed.</summary>
    internal void Layout()
    {
        if (_isLayingOut || System is null)
            return;
        if (!IsInWorld && _screenSize != System.Screen.Size)
            _needsLayout = true;
        if (!_needsLayout)
            return;
        _isLayingOut = true;
        try
        {
            for (int round = 0; _needsLayout && round < MaxLayoutPasses; round++)
            {
                _needsLayout = false;
                UpdateSize();
                _layoutPass.Run();
                _layoutPass.RaiseResized(System);
            }
        }
        finally
        {
            _isLayingOut = false;
        }
    }

    /// <summary>Adds its paintings and those of the canvases inside it, from back to front.</summary>
    /// <param name="parentToWindow">From the space of this object's parent to the window, y down.</param>
    internal void Collect(List<Painting> paintings, Matrix3x2 parentToWindow, float alpha)
    {
        if (!IsVisible)
            return;
        Paint();
        var place = Flat.Local(Transform) * parentToWindow;
        alpha *= Object.Get<Group>()?.Alpha ?? 1;
        foreach (var piece in _paintPass.Pieces)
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

    /// <summary>Updates the painting of a canvas in the world.</summary>
    internal void PaintInWorld()
    {
        Paint();
        Painting.Alpha = Object.Get<Group>()?.Alpha ?? 1;
        Painting.Place = Matrix3x2.CreateTranslation(-PaintedArea.Min.X, PaintedArea.Max.Y) * Matrix3x2.CreateScale(Sharpness);
    }

    private void UpdateSize()
    {
        if (IsInWorld)
        {
            Rect.SetSize(Rect.SizeDelta);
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
            _paintPass.Run();
        else
            _paintPass.Refresh();
        _needsPaint = false;
    }
}
