using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// Lays out and paints what lies below its object, which also has a <see cref="Rect"/>. It covers the screen or lies in the world.
/// A canvas below another one keeps a painting of its own: a window that does not change is not painted again because a number beside it does.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>Handlers of a resize may change sizes again; those who never agree are left as they are.</summary>
    private const int MaxRounds = 4;

    private readonly List<Rect> _rects = [];
    private readonly List<Piece> _pieces = [];
    private readonly List<Painting> _paintings = [];
    private bool _needsLayout = true;
    private bool _needsPaint = true;
    private bool _isBusy;
    private bool _isAlive;
    private Vector2 _screenSize;

    /// <summary>A part of the painting: items of its own, or a canvas that lies between them.</summary>
    /// <param name="Place">From the parent of the inner canvas to this one.</param>
    private readonly record struct Piece(Painting? Own, Canvas? Inner, Matrix3x2 Place, float Alpha);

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

    /// <summary>Pixels of the texture in one unit, for a canvas in the world.</summary>
    public float Sharpness { get; init; } = 1;

    public Rect Rect => field ??= Object.Require<Rect>();

    /// <summary>What to draw into the texture of a canvas in the world.</summary>
    public Painting Painting => _paintings[0];

    public Vector2 TextureSize => Vector2.Max(Rect.Size * Sharpness, Vector2.One);

    /// <summary>Set when it enters the scene.</summary>
    internal CanvasSystem? System { get; set; }

    internal IReadOnlyList<Rect> Rects => _rects;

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
        for (int round = 0; _needsLayout && round < MaxRounds; round++)
        {
            _needsLayout = false;
            Span();
            _rects.Clear();
            Adopt(Object, this, false);
            Arrange(Axis.X);
            Arrange(Axis.Y);
            for (int i = 0; i < _rects.Count; i++)
                System.Guard(_rects[i], static rect => ((Rect)rect).TellSize());
        }
        _isBusy = false;
    }

    /// <summary>Adds its paintings, and those of the canvases below it, from back to front.</summary>
    /// <param name="above">From the parent of this object to the window, y down.</param>
    internal void Collect(List<Painting> paintings, Matrix3x2 above, float alpha)
    {
        if (!Enabled)
            return;
        Paint();
        var place = Flat(Transform) * above;
        alpha *= Object.Get<Group>()?.Alpha ?? 1;
        foreach (var piece in _pieces)
        {
            if (piece.Inner is { } inner)
            {
                inner.Collect(paintings, piece.Place * place, alpha * piece.Alpha);
                continue;
            }
            piece.Own!.Place = Flip * place;
            piece.Own.Alpha = alpha;
            paintings.Add(piece.Own);
        }
    }

    /// <summary>Brings the painting of a canvas in the world up to date.</summary>
    internal void PaintInWorld()
    {
        Paint();
        var area = Rect.Local;
        Painting.Alpha = Object.Get<Group>()?.Alpha ?? 1;
        Painting.Place = Matrix3x2.CreateTranslation(-area.Min.X, area.Max.Y) * Matrix3x2.CreateScale(Sharpness);
    }

    /// <summary>The frontmost thing that stops a press at this point, given in the space of the canvas.</summary>
    internal SceneObject? Hit(Vector2 point) => HitAt(Object, point);

    /// <summary>All widgets that can be pressed now, in order.</summary>
    internal static void CollectWidgets(SceneObject at, List<Widget> widgets)
    {
        if (at.Watcher is not Rect { IsLive: true } rect || rect.Canvas is { Enabled: false })
            return;
        if (at.Get<Widget>() is { IsAvailable: true } widget)
            widgets.Add(widget);
        for (int i = 0; i < at.Children.Count; i++)
            CollectWidgets(at.Children[i], widgets);
    }

    private static Matrix3x2 Flip => Matrix3x2.CreateScale(1, -1);

    private static Matrix3x2 Flat(Transform transform)
    {
        var (x, y) = (Vector3.Transform(Vector3.UnitX, transform.LocalRotation), Vector3.Transform(Vector3.UnitY, transform.LocalRotation));
        var (scale, position) = (transform.LocalScale, transform.LocalPosition);
        return new Matrix3x2(x.X * scale.X, x.Y * scale.X, y.X * scale.Y, y.Y * scale.Y, position.X, position.Y);
    }

    private static SceneObject? HitAt(SceneObject at, Vector2 point)
    {
        if (at.Watcher is not Rect { IsLive: true } rect || rect.Canvas is { Enabled: false } || at.Get<Group>() is { StopsPresses: false })
            return null;
        bool isInside = rect.Local.Contains(point);
        if (!isInside && at.Get<Mask>() is { IsLive: true })
            return null;
        for (int i = at.Children.Count - 1; i >= 0; i--)
        {
            if (Matrix3x2.Invert(Flat(at.Children[i].Transform), out var toChild) && HitAt(at.Children[i], Vector2.Transform(point, toChild)) is { } hit)
                return hit;
        }
        if (!isInside)
            return null;
        for (int i = 0; i < at.Components.Count; i++)
        {
            // A locked widget stops presses too.
            if (at.Components[i] is Widget or Scroll or Graphic { StopsPresses: true, IsLive: true })
                return at;
        }
        return null;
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

    /// <summary>Finds all live rects, parents first, and who paints them.</summary>
    private void Adopt(SceneObject at, Canvas painter, bool isMasked)
    {
        if (at.Watcher is not Rect { IsLive: true } rect)
            return;
        // What a mask cuts and what lies in a texture has to be in one painting.
        if (rect.Canvas is { IsLive: true } inner && !isMasked && !IsInWorld)
            painter = inner;
        rect.PaintIn(painter);
        _rects.Add(rect);
        isMasked |= at.Get<Mask>() is not null;
        for (int i = 0; i < at.Children.Count; i++)
            Adopt(at.Children[i], painter, isMasked);
    }

    private void Arrange(Axis axis)
    {
        foreach (var rect in _rects)
        {
            var layout = rect.Object.Get<Layout>();
            if (layout is { IsLive: true })
                layout.ArrangeItems(axis);
            else
                layout = null;
            var children = rect.Object.Children;
            for (int i = 0; i < children.Count; i++)
            {
                if (children[i].Watcher is Rect { IsLive: true } child && (layout is null || child.IsLeftOut))
                    child.PutByAnchors(axis, rect);
            }
        }
    }

    private void Paint()
    {
        if (_isAlive && !_needsPaint)
        {
            foreach (var painting in _paintings)
                painting.Version++;
        }
        if (!_needsPaint)
            return;
        _needsPaint = _isAlive = false;
        _pieces.Clear();
        foreach (var painting in _paintings)
            painting.List.Clear();
        Paint(Object, Matrix3x2.Identity, 1, isGrey: false);
        if (_pieces.Count == 0)
            AddPiece();
        foreach (var painting in _paintings)
            painting.Version++;
    }

    private void Paint(SceneObject at, Matrix3x2 above, float alpha, bool isGrey)
    {
        if (at.Watcher is not Rect { IsLive: true } rect)
            return;
        bool isOwn = at != Object;
        if (isOwn && rect.Canvas is { } inner)
        {
            if (rect.Painter == inner)
            {
                _pieces.Add(new Piece(null, inner, above, alpha));
                return;
            }
            if (!inner.Enabled)
                return;
        }
        var place = isOwn ? Flat(at.Transform) * above : above;
        if (isOwn)
            alpha *= at.Get<Group>()?.Alpha ?? 1;
        if (alpha <= 0)
            return;

        isGrey |= at.Get<Widget>() is { GreysOut: true, IsInteractable: false };
        var area = rect.Local;
        var item = new PaintItem(null, new Matrix3x2(1, 0, 0, -1, area.Min.X, area.Max.Y) * place * Flip, area.Size, alpha, isGrey);
        Mask? mask = null;
        for (int i = 0; i < at.Components.Count; i++)
        {
            var component = at.Components[i];
            if (!component.IsLive)
                continue;
            if (component is Graphic { Tint.A: > 0 })
                Current.Add(item with { Source = component });
            mask ??= component as Mask;
            _isAlive |= component is Image { Picture: LivePicture };
        }
        if (mask is not null)
            Current.Add(item with { Source = mask });
        for (int i = 0; i < at.Children.Count; i++)
            Paint(at.Children[i], place, alpha, isGrey);
        if (mask is not null)
            Current.Add(default);
    }

    private List<PaintItem> Current => (_pieces is [.., { Own: { } own }] ? own : AddPiece()).List;

    private Painting AddPiece()
    {
        int own = 0;
        foreach (var piece in _pieces)
            own += piece.Own is null ? 0 : 1;
        if (own == _paintings.Count)
            _paintings.Add(new Painting());
        _pieces.Add(new Piece(_paintings[own], null, default, 1));
        return _paintings[own];
    }
}
