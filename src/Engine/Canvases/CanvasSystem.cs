using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Lays out the canvases and provides their paintings.</summary>
public sealed class CanvasSystem
{
    private readonly LiveSet<Canvas> _canvases;
    private readonly List<Canvas> _onScreen = [];
    private readonly List<Canvas> _inWorld = [];
    private readonly List<Painting> _paintings = [];
    private readonly Log _log;

    public CanvasSystem(Scene scene, Screen screen, View view, ITextRuler ruler, Log log)
    {
        Ruler = ruler;
        View = view;
        Screen = screen;
        _log = log;
        Presses = new PressSystem(this, screen, log);
        _canvases = scene.Live<Canvas>();
        _canvases.Added += canvas => canvas.System = this;
    }

    public Screen Screen { get; }
    public PressSystem Presses { get; }

    public ITextRuler Ruler { get; }

    /// <summary>The canvases in the world that the player can see. The others aren't painted.</summary>
    public IReadOnlyList<Canvas> InWorld => _inWorld;

    /// <summary>What to draw on the screen, from back to front.</summary>
    public IReadOnlyList<Painting> ScreenPaintings => _paintings;

    /// <summary>Number of frames painted so far.</summary>
    public int Frame { get; private set; }

    /// <summary>The view through which the player sees the canvases in the world.</summary>
    internal View View { get; }

    /// <summary>The frontmost visible canvas with <see cref="Canvas.HoldsFocus"/>, if any.</summary>
    public Canvas? FocusHolder => FindFront(static canvas => canvas.HoldsFocus);

    /// <summary>The frontmost visible canvas with <see cref="Canvas.InvitesFocus"/>.</summary>
    public Canvas? FocusInviter => FindFront(static canvas => canvas.InvitesFocus);

    /// <summary>Lays out and paints whatever has changed. Called once per frame, before drawing.</summary>
    public void Paint()
    {
        Frame++;
        FindVisible();
        foreach (var canvas in _inWorld)
        {
            canvas.Layout();
            canvas.PaintInWorld();
        }
        _paintings.Clear();
        var toWindow = new Matrix3x2(1, 0, 0, -1, 0, Screen.Size.Y);
        foreach (var canvas in _onScreen)
        {
            canvas.Layout();
            canvas.Collect(_paintings, canvas.Object.Parent is { } parent ? Flat.World(parent.Transform) * toWindow : toWindow, 1);
        }
        Presses.Focus.Paint(_paintings, toWindow);
    }

    /// <summary>Returns the frontmost object that stops a press at this point: on the screen first, then in the world, where only widgets count.</summary>
    public SceneObject? Hit(Vector2 screen)
    {
        FindVisible();
        for (int i = _onScreen.Count - 1; i >= 0; i--)
        {
            _onScreen[i].Layout();
            if (Reach.Hit(_onScreen[i].Object, ToLocal(_onScreen[i].Rect, screen)) is { } hit)
                return hit;
        }
        SceneObject? nearest = null;
        float depth = float.PositiveInfinity;
        foreach (var canvas in _inWorld)
        {
            if (Intersect(canvas.Rect, screen) is not { } met)
                continue;
            met.Z -= canvas.IsInFront ? View.Far : 0;
            if (met.Z >= depth)
                continue;
            canvas.Layout();
            // Prices and bubbles are everywhere in the world. Only those with a widget may take a press from the stick.
            if (Reach.Hit(canvas.Object, new Vector2(met.X, met.Y)) is { } hit && hit.FindAbove<Widget>() is not null)
                (nearest, depth) = (hit, met.Z);
        }
        return nearest;
    }

    /// <summary>Converts a screen point to the space of a rect, whose origin is its pivot.</summary>
    public Vector2 ToLocal(Rect rect, Vector2 screen)
    {
        var local = rect.Root is { IsInWorld: true } ? Intersect(rect, screen) ?? default : rect.Transform.ToLocal(new Vector3(screen, 0));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Returns the screen position of a rect's middle.</summary>
    public Vector2 ToScreen(Rect rect) => ToScreen(rect, rect.Centre);

    /// <summary>Returns the smallest area around a rect on the screen, in pixels.</summary>
    public Area AreaOf(Rect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetCorners(corners);
        var (min, max) = (new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));
        foreach (var corner in corners)
        {
            var seen = ToScreen(rect, corner);
            (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
        }
        return new Area(min, max);
    }

    /// <summary>
    /// Adds the screen areas of the visible graphics below an object. Those below another graphic are left out, since they usually lie on it.
    /// </summary>
    public void CollectGraphicAreas(SceneObject parent, List<Area> areas)
    {
        for (int i = 0; i < parent.Children.Count; i++)
        {
            var at = parent.Children[i];
            if (at.Rect is not { IsLive: true } rect || rect.Canvas is { IsVisible: false } || at.Get<Group>() is { Alpha: 0 })
                continue;
            if (at.Get<Graphic>() is { IsLive: true, Tint.A: > 0 } and not Label { Text: "" })
                areas.Add(AreaOf(rect));
            else
                CollectGraphicAreas(at, areas);
        }
    }

    /// <summary>Collects the widgets of a window that the focus can reach.</summary>
    internal static void CollectWidgets(List<Widget> widgets, Canvas window)
    {
        widgets.Clear();
        Reach.Collect(window.Object, widgets);
    }

    /// <summary>Collects the widgets that the focus can reach, in the order of Tab: only those of the <see cref="FocusHolder"/>, if there is one.</summary>
    internal void CollectWidgets(List<Widget> widgets)
    {
        if (FocusHolder is { } holder)
        {
            CollectWidgets(widgets, holder);
            return;
        }
        widgets.Clear();
        FindVisible();
        CollectInWorld(widgets, isInFront: true);
        var onScreen = new List<Widget>();
        foreach (var canvas in _onScreen)
            Reach.Collect(canvas.Object, onScreen);
        widgets.AddRange(onScreen.OrderBy(static widget => !widget.IsCalling).ThenBy(static widget => widget.Object.FindAbove<Canvas>()!.TabOrder));
        CollectInWorld(widgets, isInFront: false);
    }

    /// <summary>Collects the widgets on signs that stand in front of everything, as those beside the hero do.</summary>
    internal void CollectSigns(List<Widget> widgets)
    {
        widgets.Clear();
        FindVisible();
        CollectInWorld(widgets, isInFront: true);
    }

    internal void Guard<T>(T owner, Action<T> callback) where T : Component => _log.Guard(callback, owner, owner);

    private Canvas? FindFront(Func<Canvas, bool> fits)
    {
        Canvas? front = null;
        foreach (var canvas in _canvases)
        {
            if (fits(canvas) && canvas is { IsVisible: true, Rect.Root.IsVisible: true } && (front is null || Reach.IsDrawnOver(canvas.Object, front.Object)))
                front = canvas;
        }
        return front;
    }

    /// <summary>Collects the widgets on signs from left to right, so that one that disappears and comes back keeps its place.</summary>
    private void CollectInWorld(List<Widget> widgets, bool isInFront)
    {
        foreach (var canvas in _inWorld.Where(canvas => canvas.IsInFront == isInFront).OrderBy(canvas => AreaOf(canvas.Rect).Min.X))
            Reach.Collect(canvas.Object, widgets);
    }

    /// <summary>Returns where the ray through a screen point meets a rect's plane from the front: x and y in the rect's space, z as the depth.</summary>
    private Vector3? Intersect(Rect rect, Vector2 screen)
    {
        if (!Matrix4x4.Invert(rect.Transform.World, out var toLocal))
            return null;
        var eye = Vector3.Transform(View.Position, toLocal);
        var direction = Vector3.TransformNormal(View.ToWorld(screen, 1) - View.Position, toLocal);
        float depth = -eye.Z / direction.Z;
        if (direction.Z <= 0 || depth <= 0)
            return null;
        var met = eye + direction * depth;
        return met with { Z = depth };
    }

    private Vector2 ToScreen(Rect rect, Vector3 point)
        => rect.Root is { IsInWorld: true } ? View.ToScreen(point).Place : new Vector2(point.X, point.Y);

    private void FindVisible()
    {
        _onScreen.Clear();
        _inWorld.Clear();
        foreach (var canvas in _canvases)
        {
            if (!canvas.IsVisible || canvas.Rect.Root != canvas)
                continue;
            if (canvas.IsInWorld)
            {
                if (IsInSight(canvas))
                    _inWorld.Add(canvas);
                continue;
            }
            int at = _onScreen.Count;
            while (at > 0 && _onScreen[at - 1].Order > canvas.Order)
                at--;
            _onScreen.Insert(at, canvas);
        }
    }

    /// <summary>Needs no layout: wherever the pivot is, no corner is farther from it than the length of the diagonal.</summary>
    private bool IsInSight(Canvas canvas)
    {
        if (canvas.Object.Get<Group>() is { Alpha: 0 })
            return false;
        var scale = canvas.Transform.Scale;
        float reach = canvas.Rect.SizeDelta.Length() * Math.Max(scale.X, scale.Y);
        return View.Layers.Overlap(canvas.Object.Layer) && View.Sees(canvas.Transform.Position, reach);
    }
}
