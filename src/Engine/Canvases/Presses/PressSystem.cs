using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using R3;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>Passes the presses on to the canvases. Those that hit no canvas are left for the stick.</summary>
public sealed class PressSystem(CanvasSystem canvases, Screen screen, Log log)
{
    /// <summary>Distance from its start at which a press may become a drag, in units of a canvas.</summary>
    private const float DragDistance = 14;

    /// <summary>Time without a press of Escape after which it may open the menu again, in seconds. Quick presses that have closed a window don't.</summary>
    private const float MenuPause = .3f;

    private readonly List<Press> _presses = [];
    private readonly DoubleClickFilter _doubleClicks = new(canvases);
    private readonly Subject<Unit> _menuRequested = new();
    private Widget? _hovered;
    private Vector2 _mouse;

    /// <summary>Seconds since the player last left a window, or quickly pressed again.</summary>
    private float _sinceBack = float.PositiveInfinity;

    public BackStack Back { get; } = new(log);

    /// <summary>Emits when Escape or the gamepad's menu button is pressed while nothing is open.</summary>
    public Observable<Unit> MenuRequested => _menuRequested;

    public Focus Focus { get; } = new(canvases);

    /// <summary>Real time in which the player could press something, in seconds.</summary>
    public double Time { get; private set; }

    public IReadOnlyList<Press> Presses => _presses;

    /// <summary>The widget that was pressed last; null after a press elsewhere or the end of typing.</summary>
    public Widget? Selected { get; private set; }

    /// <summary>Whether the selected widget receives all keys.</summary>
    public bool IsTyping { get; private set; }

    /// <summary>Ends all presses without a click.</summary>
    public void Drop()
    {
        while (_presses.Count > 0)
            End(_presses[^1], canClick: false);
    }

    /// <summary>Selects a widget as a press would. Null deselects the current one, which also ends typing.</summary>
    public void Select(Widget? widget)
    {
        if (widget == Selected)
            return;
        var before = Selected;
        Selected = widget;
        IsTyping = widget is ITyped;
        if (before is { IsGone: false })
            before.Deselect();
        widget?.OnSelected();
    }

    internal void Step(InputFrame frame)
    {
        Time += Clock.StepLength;
        _doubleClicks.Step(frame);
        if (Selected is { IsLive: false })
            Select(null);
        for (int i = _presses.Count - 1; i >= 0; i--)
        {
            // A handler of the release may drop the other presses too.
            if (i < _presses.Count && PointerOf(_presses[i], frame) is not { IsDown: true, WentDown: false })
                End(_presses[i], canClick: !MayBeDrag(_presses[i], frame));
        }
        for (int i = 0; i < frame.Pointers.Count; i++)
            Follow(frame.Pointers[i]);
        FollowMouse(frame);
        if (IsTyping)
        {
            if (!((ITyped)Selected!).Type(frame))
                Select(null);
            return;
        }
        GoBack(frame);
        Focus.Step(frame);
    }

    private static PointerState? PointerOf(Press press, InputFrame frame)
    {
        for (int i = 0; i < frame.Pointers.Count; i++)
        {
            if (frame.Pointers[i].Id == press.Pointer)
                return frame.Pointers[i];
        }
        return null;
    }

    /// <summary>
    /// Whether a press that ends on a price may have been meant to move its list. On a slow machine, most of such a drag lies between two readings of the
    /// devices.
    /// </summary>
    private bool MayBeDrag(Press press, InputFrame frame)
    {
        if (press.Widget is not { IsCostly: true } price || price.Object.FindAbove<Scroll>() is not IDragged list || PointerOf(press, frame) is not { } pointer)
            return false;
        // Whoever has held the pointer still from one reading to the next has clicked, and then gone on.
        bool wasStill = press.Position == press.Start && press.Seconds >= frame.Interval;
        var moved = pointer.Position - press.Start;
        return !wasStill && moved.Length() > DragDistance * screen.Scale && list.Follows(moved);
    }

    private void GoBack(InputFrame frame)
    {
        _sinceBack += Clock.StepLength;
        bool asksForMenu = frame.Pressed.Has(Key.Escape) || frame.HasPressed(PadButtons.Menu);
        if (!asksForMenu && !frame.HasPressed(PadButtons.Back))
            return;
        if (Back.Go() || _sinceBack < MenuPause)
            _sinceBack = 0;
        else if (asksForMenu)
            _menuRequested.OnNext(Unit.Default);
    }

    private void Follow(in PointerState pointer)
    {
        if (pointer.WentDown)
        {
            Begin(new Press(canvases, pointer.Id, pointer.Position));
            return;
        }
        foreach (var press in _presses)
        {
            if (press.Pointer != pointer.Id)
                continue;
            bool hasMoved = press.Position != pointer.Position;
            press.Position = pointer.Position;
            press.Seconds += Clock.StepLength;
            if (press.Dragged is { } dragged)
                dragged.Drag(press);
            else if (hasMoved && Vector2.Distance(press.Start, press.Position) > DragDistance * screen.Scale)
                BeginDrag(press);
            return;
        }
    }

    private void Begin(Press press)
    {
        _presses.Add(press);
        Focus.YieldToPointer();
        var list = press.Target?.FindAbove<Scroll>();
        bool stopsList = list is { IsGliding: true };
        list?.Stop();
        if (_doubleClicks.ShouldIgnore(press.Widget, press.Start, DragDistance * screen.Scale) || stopsList)
            return;
        if (Selected is null || press.Target is null || !press.Target.IsWithin(Selected.Object))
            Select(press.Widget is { IsAvailable: true } widget ? widget : null);
        if (press.Widget is not { IsAvailable: true })
        {
            if (press.Widget is { IsLive: true, IsInteractable: false } locked)
                locked.Refuse();
            return;
        }
        press.IsReported = true;
        press.Widget.Press(press);
    }

    private void BeginDrag(Press press)
    {
        for (var at = press.Target; at is not null; at = at.Parent)
        {
            if (at.Get<IDragged>() is not { } dragged || !dragged.Follows(press.Position - press.Start))
                continue;
            press.Dragged = dragged;
            dragged.BeginDrag(press);
            return;
        }
        // Canvases in the world stand where the player steers, so a drag that starts on one is meant for the stick. So is one that leaves a button of a
        // panel beside which he steers.
        if (press.Widget is { YieldsToStick: true } || press.Target?.FindAbove<Rect>()?.Root is { IsInWorld: true }
            || IsBesideSteering(press.Target) && HasLeftWidget(press))
            press.Detach();
    }

    private bool HasLeftWidget(Press press) => press.Widget is null || canvases.Hit(press.Position)?.FindAbove<Widget>() != press.Widget;

    private static bool IsBesideSteering(SceneObject? target)
    {
        for (; target is not null; target = target.Parent)
        {
            if (target.Get<Canvas>() is { InvitesFocus: true })
                return true;
        }
        return false;
    }

    private void End(Press press, bool canClick)
    {
        _presses.Remove(press);
        press.Dragged?.EndDrag(press);
        if (!press.IsReported || press.Widget is not { IsGone: false } widget)
            return;
        widget.Release(press);
        // A window that has opened since then may already cover it.
        if (canClick && !press.IsDrag && widget.IsAvailable && Reach.Hit(widget.Object, press.PositionIn(widget.Rect))?.FindAbove<Widget>() == widget)
            widget.Click();
    }

    private void FollowMouse(InputFrame frame)
    {
        for (int i = 0; i < frame.Pointers.Count; i++)
        {
            var pointer = frame.Pointers[i];
            if (pointer.Id != PointerState.Mouse)
                continue;
            if (frame.Wheel != Vector2.Zero)
                canvases.Hit(pointer.Position)?.FindAbove<Scroll>()?.TurnWheel(frame.Wheel);
            if (pointer.Position == _mouse)
                return;
            _mouse = pointer.Position;
            var over = canvases.Hit(_mouse)?.FindAbove<Widget>();
            if (over == _hovered)
                return;
            if (_hovered is { IsGone: false })
                _hovered.Hover(false);
            _hovered = over is { IsAvailable: true } ? over : null;
            _hovered?.Hover(true);
        }
    }
}
