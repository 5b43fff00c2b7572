using System.Numerics;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// The place of an object on a canvas, y up. Its corners hang on the parent's by anchors: 0 is the parent's left or lower edge, 1 the right or upper one.
/// Scale and turn are those of the object's transform, round the pivot.
/// </summary>
public sealed class Rect : Component, ITreeWatcher
{
    private Vector2 _anchored;
    private Vector2 _placed;
    private Vector2 _size;
    private Vector2 _given;
    private Rect? _giver;
    private Vector2 _told;

    /// <summary>Raised after a layout that gave the rect another size.</summary>
    public event Action? Resized;

    public Vector2 AnchorMin { get; set => Relayout(ref field, value); } = new(.5f);

    public Vector2 AnchorMax { get; set => Relayout(ref field, value); } = new(.5f);

    /// <summary>The point of the rect that is placed, and round which it turns and grows.</summary>
    public Vector2 Pivot { get; set => Relayout(ref field, value); } = new(.5f);

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchored;
        set => Relayout(ref _anchored, value);
    }

    /// <summary>The size beyond what the anchors span; with both anchors in one point it is the whole size.</summary>
    public Vector2 SizeDelta { get; set => Relayout(ref field, value); } = new(100);

    /// <summary>Is as wide as its content would like to be.</summary>
    public bool FitsWidth { get; set => Relayout(ref field, value); }

    public bool FitsHeight { get; set => Relayout(ref field, value); }

    /// <summary>The part it takes of the room that is left in a row or column.</summary>
    public float Share { get; set => Relayout(ref field, value); }

    /// <summary>Keeps its own place in a parent that lays out its children.</summary>
    public bool IsLeftOut { get; set => Relayout(ref field, value); }

    /// <summary>The size on the canvas. Setting it moves no anchor.</summary>
    public Vector2 Size
    {
        get
        {
            Refresh();
            return _size;
        }
        set => SizeDelta = value - ParentSize * (AnchorMax - AnchorMin);
    }

    /// <summary>The rect round its own pivot.</summary>
    public Area Local
    {
        get
        {
            var size = Size;
            return new Area(-Pivot * size, (Vector2.One - Pivot) * size);
        }
    }

    /// <summary>The middle in the world; for canvases on the screen, in pixels.</summary>
    public Vector3 Centre => Transform.ToWorld(new Vector3(Local.Centre, 0));

    /// <summary>The canvas that lays it out: the highest one above.</summary>
    public Canvas? Root
    {
        get
        {
            Canvas? root = null;
            for (var at = Object; at is not null; at = at.Parent)
            {
                if ((at.Watcher as Rect)?.Canvas is { } canvas)
                    root = canvas;
            }
            return root;
        }
    }

    /// <summary>The canvas on the same object.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>The canvas in whose painting it is drawn; known after the first layout.</summary>
    internal Canvas? Painter { get; private set; }

    /// <summary>The size as far as the running layout knows it.</summary>
    internal Vector2 LaidOutSize => _size;

    private Vector2 ParentSize => Object.Parent?.Get<Rect>()?.Size ?? Vector2.Zero;

    /// <summary>A rect that fills its parent but for margins.</summary>
    public static Rect Filling(float left = 0, float top = 0, float right = 0, float bottom = 0) => new()
    {
        AnchorMin = Vector2.Zero,
        AnchorMax = Vector2.One,
        SizeDelta = -new Vector2(left + right, top + bottom),
        AnchoredPosition = new Vector2(left - right, bottom - top) / 2,
    };

    /// <summary>The same point of parent and rect, say (1, 1) for the upper right corner, lie apart by an offset. Null is the size of what is inside.</summary>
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

    /// <summary>In the middle of its parent, or where a row, column or grid has it. Null is the size of what is inside.</summary>
    public static Rect Sized(float? width, float? height) => At(.5f, .5f, width, height);

    /// <summary>As wide as its parent but for margins. The same height of both, say 1 for the upper edge, lies apart by an offset. Null is the height of what is inside.</summary>
    public static Rect Band(float y, float? height, float left = 0, float right = 0, float offset = 0) => new()
    {
        AnchorMin = new Vector2(0, y),
        AnchorMax = new Vector2(1, y),
        Pivot = new Vector2(.5f, y),
        SizeDelta = new Vector2(-left - right, height ?? 0),
        AnchoredPosition = new Vector2((left - right) / 2, offset),
        FitsHeight = height is null,
    };

    /// <summary>The corners in the world, in pixels for canvases on the screen: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners) => GetCorners(Local, corners);

    /// <summary>The corners of a part round its pivot, in the same order.</summary>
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
        // The highest rect of a canvas lies where its object is, or covers the screen.
        if (Object.Parent?.Watcher is not Rect)
            return;
        // Whoever moves the object itself, such as a flight, moves it away from its anchors.
        var at = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        _anchored += at - _placed;
        _placed = at;
        if (Painter != Canvas)
            Repaint();
    }

    void ITreeWatcher.OnChildrenChanged() => Relayout();

    protected internal override void OnCreated()
    {
        _placed = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        Object.Watcher = this;
        Canvas = Object.Get<Canvas>();
    }

    protected internal override void OnEnabled()
    {
        (_giver, _given) = (null, default);
        Appear();
    }

    protected internal override void OnDisabled()
    {
        if (!IsGone)
            Appear();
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

    /// <summary>Gives the highest rect of a canvas its size.</summary>
    internal void Span(Vector2 size)
    {
        if (_size == size)
            return;
        _size = size;
        Repaint();
    }

    /// <summary>Lies over the whole screen, so that places in its world are pixels.</summary>
    internal void Cover(Screen screen)
    {
        Span(screen.CanvasSize);
        Transform.SetWorld(new Vector3(Pivot * screen.Size, 0), Quaternion.Identity, new Vector3(screen.Scale));
    }

    /// <summary>The size it takes in a parent that lays it out.</summary>
    internal float OwnSize(Axis axis, bool fits)
        => (fits || Fits(axis)) && Preferred(axis) is { } wish ? wish : SizeDelta[(int)axis];

    /// <summary>Takes the place that the anchors give.</summary>
    internal void PutByAnchors(Axis axis, Rect parent)
    {
        int i = (int)axis;
        float room = parent._size[i];
        float size = Fits(axis) && Preferred(axis) is { } wish ? wish : room * (AnchorMax[i] - AnchorMin[i]) + SizeDelta[i];
        float anchor = AnchorMin[i] + (AnchorMax[i] - AnchorMin[i]) * Pivot[i];
        Place(i, room * (anchor - parent.Pivot[i]) + AnchoredPosition[i], size);
    }

    /// <summary>Takes a place that the parent's layout gives, counted from its left or upper edge.</summary>
    internal void Put(Axis axis, float start, float size)
    {
        if (Object.Parent?.Watcher is not Rect parent)
            return;
        int i = (int)axis;
        float room = parent._size[i];
        float low = axis == Axis.X ? start : room - start - size;
        float position = low + size * Pivot[i] - room * parent.Pivot[i];
        // Who flies away from his place in a list is not called back because another one changed.
        if (_giver == parent && _given[i] == position && _size[i] == size)
            return;
        _given[i] = position;
        if (axis == Axis.Y)
            _giver = parent;
        Place(i, position, size);
    }

    internal void TellSize()
    {
        if (_told == _size)
            return;
        _told = _size;
        Resized?.Invoke();
    }

    private bool Fits(Axis axis) => axis == Axis.X ? FitsWidth : FitsHeight;

    private float? Preferred(Axis axis)
    {
        float? most = null;
        for (int i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is ISized sized and Component { IsLive: true })
                most = MathF.Max(most ?? 0, sized.Preferred(axis));
        }
        return most;
    }

    /// <summary>A canvas with a painting of its own also comes and goes among the things of the one around it.</summary>
    private void Appear()
    {
        Relayout();
        if (Canvas is not null)
            (Object.Parent?.Watcher as Rect)?.Repaint();
    }

    private void Place(int axis, float position, float size)
    {
        if (_size[axis] != size)
        {
            _size[axis] = size;
            Repaint();
        }
        if (_placed[axis] == position)
            return;
        _placed[axis] = position;
        Transform.LocalPosition = new Vector3(_placed, Transform.LocalPosition.Z);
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
        // No layout runs for what is switched off, but its anchors hold.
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
