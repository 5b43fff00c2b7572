using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Lets the player choose a widget by keys or gamepad, and press it. A ring shows which one has the focus. The rules:
/// <list type="number">
/// <item>While the player uses keys, the focus is in a window as soon as it opens: on what a hand points at, or else on the main button, or on something
/// free. It starts on a locked button or on what is for sale only if there is nothing else (<see cref="FocusMap.FindStart"/>).</item>
/// <item>Until the player moves it himself, it follows what changes: to the hand when that appears, and to the main button once a press has unlocked it
/// (<see cref="FocusMap.FindNextPurpose"/>).</item>
/// <item>If the focused widget disappears, the focus goes to the main button, or to the nearest free one, or else to the way out, but never to what is for
/// sale. When the window closes, it returns to where it was in the window behind.</item>
/// <item>A press acts at once. But what costs something reacts only after a moment without a press, which every press starts again, and after the player
/// could see the focus there, unless he has moved it there himself (<see cref="CostDelay"/>). So somebody who presses again and again without looking
/// spends at most once. <see cref="DoubleClickFilter"/> does the same for a pointer.</item>
/// <item>Arrows lead to the nearest widget straight ahead, but not to the close button, and from a tab to the first one on its page. Lists scroll with
/// them to their ends. Beside a small panel, a longer push walks on instead.</item>
/// <item>Outside windows, Tab follows the order of the panels (<see cref="Canvas.TabOrder"/>). After a window or a walk it begins anew, so that the same
/// presses always lead to the same button.</item>
/// </list>
/// </summary>
public sealed class Focus(CanvasSystem canvases)
{
    private readonly FocusKeys _keys = new();
    private readonly FocusMap _map = new(canvases);
    private readonly FocusRing _ring = new(canvases);
    private readonly DoubleClickFilter _doubleClicks = new(canvases);
    private readonly CostDelay _delay = new();

    /// <summary>The widgets that had the focus before windows opened in front of them.</summary>
    private readonly List<Widget> _former = [];

    private Reason _reason;

    /// <summary>Where the focused widget was last, on the screen.</summary>
    private Vector2 _place;

    /// <summary>The window, or the panel that invites the player, that was in front in the last step.</summary>
    private Canvas? _window;

    /// <summary>Whether the player has used keys or gamepad since he last pressed something by a pointer.</summary>
    private bool _usesKeys;

    /// <summary>Whether a window has been open since the player last walked. He may still be pressing keys for the next one.</summary>
    private bool _followsWindow;

    /// <summary>Why the focus is where it is.</summary>
    private enum Reason
    {
        /// <summary>The window starts there, and the player hasn't pressed anything yet.</summary>
        Start,

        /// <summary>The player has pressed a button there, or the widget that had the focus before has disappeared.</summary>
        Succession,

        /// <summary>The player has moved it there.</summary>
        Choice,
    }

    /// <summary>The focused widget, marked by the ring.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>
    /// The widget that the press key activates while no window takes the steering keys and the player has focused nothing since the last one closed.
    /// </summary>
    public Widget? Main
    {
        get;
        set
        {
            if (field != value)
                _delay.FocusMoved();
            field = value;
        }
    }

    /// <summary>Appearance of the ring round the focused widget.</summary>
    public Image Ring => _ring.Look;

    /// <summary>Whether an open window uses the keys and the stick that steer the hero.</summary>
    public bool TakesSteering => canvases.FocusHolder is not null;

    /// <summary>Whether the keys that steer the hero may only be tapped to choose a button of the panel beside him, so that he doesn't walk yet.</summary>
    public bool TakesTap => !TakesSteering && canvases.FocusInviter is not null && _keys.MayBeTap;

    /// <summary>The main widget, if a press can reach it now. What costs something he has to choose himself after a window.</summary>
    private Widget? OpenMain => !TakesSteering && Main is { IsAvailable: true } main && !(main.IsCostly && _followsWindow) ? main : null;

    /// <summary>Whether the widget that a press would reach refuses it, since the player may not have looked.</summary>
    private bool IsWaiting => (Widget ?? OpenMain) is { IsCostly: true } && !_delay.IsOver;

    /// <summary>Called while the player steers his hero: he has finished with the buttons.</summary>
    public void WalkOn()
    {
        _followsWindow = false;
        Clear();
    }

    /// <summary>Removes the focus until the player uses keys again.</summary>
    internal void YieldToPointer()
    {
        Clear();
        _usesKeys = false;
    }

    /// <summary>Adds the ring in front of everything else, round the widget that a press would reach, if it is in view.</summary>
    internal void Paint(List<Painting> paintings, in Matrix3x2 toWindow)
    {
        if ((Widget ?? (_usesKeys ? OpenMain : null)) is { IsExposed: true } widget && IsInSight(widget)
            && FocusMap.ListOf(widget)?.Shows(widget.Rect) != false)
            _ring.Paint(widget, IsWaiting ? _delay.Share : 0, paintings, toWindow);
    }

    internal void Step(InputFrame frame)
    {
        _doubleClicks.Step();
        _delay.Step();
        var holder = canvases.FocusHolder;
        var window = holder ?? canvases.FocusInviter;
        _followsWindow |= holder is not null;
        if (window is not null && window != _window)
            _delay.WindowOpened();
        if (holder is not null && (holder != _window || _delay.IsSurprise))
            _keys.IgnoreHeld(frame);
        _keys.Step(frame, isInWindow: holder is not null, isBesidePanel: window is not null);
        bool wasSeen = Widget is not null, wasMainSeen = _usesKeys;
        _usesKeys |= _keys.IsActive;
        Follow(window);
        // A player who has used the pointer until now doesn't see the ring, but he knows what the window is for.
        if (!wasMainSeen && Widget is { } start && IsObvious(start))
            _delay.FocusChosen(isInWindow: true);
        _window = window;
        if (Widget is not null)
            _place = canvases.ToScreen(Widget.Rect);
        if (_keys.Direction != Vector2.Zero || _keys.IsTab)
            Move(_keys.Direction, frame.Keys.Has(Key.Shift), Widget is null ? wasMainSeen : wasSeen);
        else if (_keys.Pages != 0)
            TurnPages(_keys.Pages);
        else if (_keys.IsPress)
            Press(wasSeen);
    }

    private void Clear()
    {
        Widget = null;
        _former.Clear();
    }

    /// <summary>Moves the focus on its own: into a window that has opened, back out of one that has closed, or on from a widget that has disappeared.</summary>
    private void Follow(Canvas? window)
    {
        if (Widget is not null && (IsOver(Widget) || !IsInReach(Widget)))
            Leave(Widget, window);
        while (Widget is null && _former is [.., var last] && (!last.IsLive || IsInReach(last)))
        {
            _former.RemoveAt(_former.Count - 1);
            if (last.IsLive && window is not null && last.Object.IsWithin(window.Object))
                Place(last, Reason.Succession);
        }
        // After the player has closed a window, he wants what waits for him outside.
        bool hasMain = OpenMain is not null;
        if (hasMain && _reason != Reason.Choice)
            Widget = null;
        else if (!hasMain && _usesKeys && window is not null)
            FollowChanges(window);
    }

    private void FollowChanges(Canvas window)
    {
        if (Widget is null || _reason == Reason.Start)
            Place(_map.FindStart(window), Reason.Start);
        else if (_reason == Reason.Succession && _map.FindNextPurpose(window, Widget) is { } next)
            Place(next, Reason.Succession);
    }

    /// <summary>Whether a player who doesn't see the ring can only mean this widget: the main one, or one that is free and not one of many.</summary>
    private static bool IsObvious(Widget widget)
        => widget.IsPointedAt || FocusMap.ListOf(widget) is null && (widget.IsMain || widget is Button { IsCostly: false });

    /// <summary>Whether it has disappeared, or can't be pressed any more without looking locked, as a gift that was taken.</summary>
    private static bool IsOver(Widget widget) => !widget.IsLive || widget is { IsExposed: true, CanHaveFocus: false };

    /// <summary>Whether the widget can still have the focus. A locked one keeps it, so that the player continues from there.</summary>
    private bool IsInReach(Widget widget)
    {
        if (!widget.IsLive || canvases.FocusHolder is { } holder && !widget.Object.IsWithin(holder.Object))
            return false;
        return IsInSight(widget);
    }

    /// <summary>Whether the player can see the canvas of the widget. A sign in the world may be out of view, or still invisible.</summary>
    private bool IsInSight(Widget widget) => widget.Rect.Root is not { IsInWorld: true } sign || canvases.InWorld.Contains(sign);

    private void Leave(Widget from, Canvas? window)
    {
        bool isOver = IsOver(from);
        if (!isOver)
            _former.Add(from);
        // Beside a panel, the widget may have been elsewhere on the screen. Then the panel has its own start.
        bool wasInWindow = isOver && window is not null && window == _window && (from.IsGone || from.Object.IsWithin(window.Object));
        Place(wasInWindow ? _map.FindNearest(window!, _place) : null, Reason.Succession);
    }

    private void Place(Widget? widget, Reason reason)
    {
        if (widget != Widget)
        {
            _delay.FocusMoved(isStart: reason == Reason.Start);
            // The hand may point at something further down in a list.
            if (widget is { IsPointedAt: true })
                FocusMap.ListOf(widget)?.Reveal(widget.Rect);
        }
        (Widget, _reason) = (widget, reason);
    }

    /// <summary>Moves the focus in a direction, or in order if the direction is zero. Sideways, a slider changes its value instead.</summary>
    /// <param name="wasSeen">Whether the player could see the ring before. Otherwise the key only shows it.</param>
    private void Move(Vector2 direction, bool isBack, bool wasSeen)
    {
        var from = Widget ?? OpenMain;
        if (from is not null && !wasSeen)
        {
            Choose(from);
            return;
        }
        if (Widget is Slider { IsAvailable: true } slider && direction.X != 0)
        {
            slider.Value += MathF.Sign(direction.X) * (slider.IsWhole ? 1 : (slider.Max - slider.Min) / 10);
            _reason = Reason.Choice;
            return;
        }
        var next = from is null || direction == Vector2.Zero ? _map.FindNext(from, isBack, OpenMain) : _map.FindBeside(from, direction);
        if (!ScrollsInstead(next, direction))
            Choose(next);
    }

    private void Choose(Widget? widget)
    {
        if (widget is null)
            return;
        Place(widget, Reason.Choice);
        _delay.FocusChosen(isInWindow: _window is not null);
        FocusMap.ListOf(widget)?.Reveal(widget.Rect);
    }

    /// <summary>
    /// Scrolls a list that has no further widget in this direction, so that the player can read it to its end, and back from there. Returns false if the
    /// focus should move instead.
    /// </summary>
    private bool ScrollsInstead(Widget? next, Vector2 direction)
    {
        var own = Widget is null ? null : FocusMap.ListOf(Widget);
        if (!TakesSteering || MathF.Abs(direction.Y) <= MathF.Abs(direction.X) || (own ?? ListInView()) is not { } list)
            return false;
        bool isHidden = own?.Shows(Widget!.Rect) == false;
        bool leavesList = next is null || FocusMap.ListOf(next) != list && (own == list || !_map.HasWidgets(list));
        return (isHidden || leavesList) && list.TurnWheel(new Vector2(0, direction.Y));
    }

    /// <summary>Returns the list in the middle of the screen.</summary>
    private Scroll? ListInView() => canvases.Hit(canvases.Screen.Size / 2)?.FindAbove<Scroll>();

    /// <summary>Scrolls a list. A focus in it moves to the widget that is then nearest to the same position on the screen, or to the end of the list.</summary>
    private void TurnPages(float pages)
    {
        var list = (Widget is null ? null : FocusMap.ListOf(Widget)) ?? ListInView();
        list?.TurnPages(pages);
        if (Widget is null || list is null || FocusMap.ListOf(Widget) != list)
            return;
        var place = float.IsInfinity(pages) ? _place with { Y = pages > 0 ? 0 : canvases.Screen.Size.Y } : _place;
        Choose(_map.FindVisible(list, place));
    }

    /// <param name="wasSeen">Whether the player could see the focus before he pressed the key.</param>
    private void Press(bool wasSeen)
    {
        bool isWaiting = IsWaiting;
        _delay.Pressed(isTooSoon: isWaiting);
        if (_doubleClicks.ShouldIgnore())
            return;
        // A press in a window that leaves the choice to the player only shows what it offers.
        if (Widget is null && OpenMain is null && _window is not null)
        {
            Place(_map.FindStart(_window, mayClose: true), Reason.Succession);
            return;
        }
        if ((Widget ?? OpenMain) is not { IsExposed: true } pressed)
            return;
        if (!wasSeen && pressed == Widget && !IsObvious(pressed))
            return;
        // If the player has scrolled the widget out of view, the first press only shows it.
        if (FocusMap.ListOf(pressed) is { } list && !list.Shows(pressed.Rect))
        {
            list.Reveal(pressed.Rect);
            return;
        }
        if (!pressed.IsInteractable || isWaiting)
        {
            pressed.Refuse();
            return;
        }
        // He may want to buy the same again, but what is free leads on to something else.
        if (_reason == Reason.Start || _window is not null && !pressed.IsCostly)
            _reason = Reason.Succession;
        // Pressing a slider confirms its value and moves on to the next widget.
        if (pressed is Slider)
        {
            Choose(_map.FindNext(pressed, isBack: false, OpenMain));
            // A move of the focus ends the pause after a press, but this one was a press.
            _delay.Pressed(isTooSoon: false);
            return;
        }
        // A press inside the selected widget keeps it selected. Otherwise a dropdown would close before one of its options is pressed.
        if (canvases.Presses.Selected is not { } selected || !pressed.Object.IsWithin(selected.Object))
            canvases.Presses.Select(pressed);
        _delay.Acted();
        pressed.Click();
    }
}
