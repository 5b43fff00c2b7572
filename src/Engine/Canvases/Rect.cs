using System.Numerics;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Display;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// The area of an object on a canvas, y up. Anchors tie its corners to the parent's area: 0 is the parent's left or lower edge, 1 the right or upper one.
/// Scale and rotation come from the object's transform and apply round the pivot.
/// </summary>
public sealed class Rect : Component, ITreeWatcher
{
    private Vector2 _anchoredPosition;
    private Vector2 _knownPosition;
    private Vector2 _size;
    private Vector2 _layoutPosition;
    private Rect? _layoutParent;
    private Vector2 _reportedSize;

    /// <summary>Raised after a layout that changed the size.</summary>
    public event Action? Resized;

    public Vector2 AnchorMin { get; set => Relayout(ref field, value); } = new(.5f);
    public Vector2 AnchorMax { get; set => Relayout(ref field, value); } = new(.5f);

    /// <summary>The point of the rect that is placed, and round which it turns and scales.</summary>
    public Vector2 Pivot { get; set => Relayout(ref field, value); } = new(.5f);

    /// <summary>Offset from the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Relayout(ref _anchoredPosition, value);
    }

    /// <summary>The size beyond the area between the anchors. If both anchors are the same point, it is the whole size.</summary>
    public Vector2 SizeDelta { get; set => Relayout(ref field, value); } = new(100);

    /// <summary>Whether it is as wide as its content needs.</summary>
    public bool FitsWidth { get; set => Relayout(ref field, value); }

    public bool FitsHeight { get; set => Relayout(ref field, value); }

    /// <summary>Its share of the free space in a row or column, relative to the shares of its siblings.</summary>
    public float Share { get; set => Relayout(ref field, value); }

    /// <summary>Whether it keeps its own position in a parent that arranges its children.</summary>
    public bool IgnoresLayout { get; set => Relayout(ref field, value); }

    /// <summary>The size on the canvas. Setting it changes no anchor.</summary>
    public Vector2 Size
    {
        get
        {
            Refresh();
            return _size;
        }
        set => SizeDelta = value - ParentSize * (AnchorMax - AnchorMin);
    }

    /// <summary>The area relative to the pivot.</summary>
    public Area Local
    {
        get
        {
            var size = Size;
            return new Area(-Pivot * size, (Vector2.One - Pivot) * size);
        }
    }

    /// <summary>The middle in world space; in pixels for canvases on the screen.</summary>
    public Vector3 Centre => Transform.ToWorld(new Vector3(Local.Centre, 0));

    /// <summary>The canvas that lays it out: the topmost one on its object or above.</summary>
    public Canvas? Root
    {
        get
        {
            Canvas? root = null;
            for (var at = Object; at is not null; at = at.Parent)
            {
                if (at.Rect?.Canvas is { } canvas)
                    root = canvas;
            }
            return root;
        }
    }

    /// <summary>The canvas on the same object.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>The canvas in whose painting it is drawn; null before the first layout.</summary>
    internal Canvas? Painter { get; private set; }

    /// <summary>The size as far as the current layout has computed it.</summary>
    internal Vector2 LaidOutSize => _size;

    private Vector2 ParentSize => Object.Parent?.Get<Rect>()?.Size ?? Vector2.Zero;

    /// <summary>Makes a rect that fills its parent except for margins.</summary>
    public static Rect Filling(float left = 0, float top = 0, float right = 0, float bottom = 0) => new()
    {
        AnchorMin = Vector2.Zero,
        AnchorMax = Vector2.One,
        SizeDelta = -new Vector2(left + right, top + bottom),
        AnchoredPosition = new Vector2(left - right, bottom - top) / 2,
    };

    /// <summary>
    /// Makes a rect that is tied to its parent by one point, the same in both: (1, 1) ties the upper right corners. A width or height of null fits the
    /// content.
    /// </summary>
    public static Rect At(float x, float y, float? width, float? height, Vector2 offset = default) => new()
    {
        AnchorMin = new Vector2(x, y),
        AnchorMax = new Vector2(x, y),
        Pivot = new Vector2(x, y),
        SizeDelta = new Vector2(width ?? 0, height ?? 0),
        AnchoredPosition = offset,
        FitsWidth = width is null,
        FitsHeight = height is null,
    };

    /// <summary>Makes a rect for the middle of its parent, or for a row, column or grid. A width or height of null fits the content.</summary>
    public static Rect Sized(float? width, float? height) => At(.5f, .5f, width, height);

    /// <summary>
    /// Makes a rect as wide as its parent except for margins, tied to it at one height: 1 ties the upper edges. A height of null fits the content.
    /// </summary>
    public static Rect Band(float y, float? height, float left = 0, float right = 0, float offset = 0) => new()
    {
        AnchorMin = new Vector2(0, y),
        AnchorMax = new Vector2(1, y),
        Pivot = new Vector2(.5f, y),
        SizeDelta = new Vector2(-left - right, height ?? 0),
        AnchoredPosition = new Vector2((left - right) / 2, offset),
        FitsHeight = height is null,
    };

    /// <summary>Writes the corners in world space, or in pixels for canvases on the screen: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners) => GetCorners(Local, corners);

    /// <summary>Writes the corners of a part, given relative to the pivot, in the same order.</summary>
    public void GetCorners(Area part, Span<Vector3> corners)
    {
        var (min, max) = part;
        corners[0] = Transform.ToWorld(new Vector3(min, 0));
        corners[1] = Transform.ToWorld(new Vector3(min.X, max.Y, 0));
        corners[2] = Transform.ToWorld(new Vector3(max, 0));
        corners[3] = Transform.ToWorld(new Vector3(max.X, min.Y, 0));
    }

    void ITreeWatcher.OnMoved()
    {
        // The topmost rect of a canvas stays at its object's position or covers the screen.
        if (Object.Parent?.Rect is null)
            return;
        // Other code, such as a flight, may move the object itself. That counts as a change of its anchored position.
        var at = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        _anchoredPosition += at - _knownPosition;
        _knownPosition = at;
        // The position of a whole canvas isn't part of its painting.
        if (Painter != Canvas)
            Repaint();
    }

    void ITreeWatcher.OnChildrenChanged() => Relayout();

    protected internal override void OnCreated()
    {
        _knownPosition = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        Object.Watcher = this;
        Canvas = Object.Get<Canvas>();
    }

    protected internal override void OnEnabled()
    {
        (_layoutParent, _layoutPosition) = (null, default);
        RelayoutAround();
    }

    protected internal override void OnDisabled()
    {
        if (!IsGone)
            RelayoutAround();
    }

    internal void Relayout()
    {
        Root?.MarkLayout();
        Repaint();
    }

    internal void Repaint() => Painter?.MarkPaint();

    internal void PaintIn(Canvas painter)
    {
        if (Painter == painter)
            return;
        Painter = painter;
        painter.MarkPaint();
    }

    /// <summary>Sets the size of the topmost rect of a canvas.</summary>
    internal void SetSize(Vector2 size)
    {
        if (_size == size)
            return;
        _size = size;
        Repaint();
    }

    /// <summary>Covers the whole screen, so that world positions on the canvas are pixels.</summary>
    internal void Cover(Screen screen)
    {
        SetSize(screen.CanvasSize);
        Transform.SetWorld(new Vector3(Pivot * screen.Size, 0), Quaternion.Identity, new Vector3(screen.Scale));
    }

    /// <summary>Returns its size in a row or column, before free space is shared out.</summary>
    /// <param name="fits">Whether the parent gives all children the size that their content needs.</param>
    internal float OwnSize(Axis axis, bool fits)
        => (fits || Fits(axis)) && Preferred(axis) is { } preferred ? preferred : SizeDelta[(int)axis];

    internal void PutByAnchors(Axis axis, Rect parent)
    {
        int i = (int)axis;
        float room = parent._size[i];
        float size = Fits(axis) && Preferred(axis) is { } preferred ? preferred : room * (AnchorMax[i] - AnchorMin[i]) + SizeDelta[i];
        float anchor = AnchorMin[i] + (AnchorMax[i] - AnchorMin[i]) * Pivot[i];
        Place(i, room * (anchor - parent.Pivot[i]) + AnchoredPosition[i], size);
    }

    /// <summary>Places it as the parent's layout says, measured from the parent's left or upper edge.</summary>
    internal void Put(Axis axis, float start, float size)
    {
        if (Object.Parent?.Rect is not { } parent)
            return;
        int i = (int)axis;
        float room = parent._size[i];
        float low = axis == Axis.X ? start : room - start - size;
        float position = low + size * Pivot[i] - room * parent.Pivot[i];
        // The layout also runs when only another item has changed. An item that other code, such as a flight, has moved meanwhile then stays where it is.
        if (_layoutParent == parent && _layoutPosition[i] == position && _size[i] == size)
            return;
        _layoutPosition[i] = position;
        // A new parent places both axes, X first.
        if (axis == Axis.Y)
            _layoutParent = parent;
        Place(i, position, size);
    }

    internal void RaiseResized()
    {
        if (_reportedSize == _size)
            return;
        _reportedSize = _size;
        Resized?.Invoke();
    }

    private bool Fits(Axis axis) => axis == Axis.X ? FitsWidth : FitsHeight;

    private float? Preferred(Axis axis)
    {
        float? largest = null;
        for (int i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is ISized sized and Component { IsLive: true })
                largest = MathF.Max(largest ?? 0, sized.Preferred(axis));
        }
        return largest;
    }

    /// <summary>
    /// Updates layout and painting when it appears or disappears. If its object has a canvas, the canvas around that one is painted again too.
    /// </summary>
    private void RelayoutAround()
    {
        Relayout();
        if (Canvas is not null)
            Object.Parent?.Rect?.Repaint();
    }

    private void Place(int axis, float position, float size)
    {
        if (_size[axis] != size)
        {
            _size[axis] = size;
            Repaint();
        }
        if (_knownPosition[axis] == position)
            return;
        _knownPosition[axis] = position;
        Transform.LocalPosition = new Vector3(_knownPosition, Transform.LocalPosition.Z);
    }

    private void Refresh()
    {
        if (IsLive && Root is { } root)
        {
            root.Layout();
            return;
        }
        if (Object.Parent?.Get<Rect>() is not { } parent)
        {
            _size = Canvas is { IsInWorld: false, System: { } system } ? system.Screen.CanvasSize : SizeDelta;
            return;
        }
        // Inactive objects take part in no layout, but their anchors still apply.
        parent.Refresh();
        PutByAnchors(Axis.X, parent);
        PutByAnchors(Axis.Y, parent);
    }

    private void Relayout<T>(ref T field, T value)
    {
        if (Element.Write(ref field, value) && IsLive)
            Relayout();
    }
}
