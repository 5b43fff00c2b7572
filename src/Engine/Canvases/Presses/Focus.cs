using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Lets the player choose a widget by keys or gamepad, and press it. A ring shows which one has the focus. The rules:
/// <list type="number">
/// <item>While the player uses keys, the focus is in a window as soon as it opens: on the main button, on something free, or else on the close button. In a
/// small panel beside the hero, it is on the main button or nowhere. It follows what changes until he moves it, and begins anew if the focused widget
/// disappears. From what a window was made for, a press leads on to the next of its kind, even if that is scrolled out of view. <b>It never comes by itself to
/// what costs something</b> (<see cref="Widget.IsCostly"/>). When the window closes, it returns to where it was in the window behind, or if it wasn't there
/// yet, to what that window is for, even if that is scrolled out of view.</item>
/// <item>A press acts at once. Only the second of two quick ones has no effect on what costs something, or on a window that the first has opened
/// (<see cref="DoubleClickFilter"/>). The keys that were steering the hero don't move the focus of a window that has just opened.</item>
/// <item>Arrows lead to the nearest widget straight ahead, but not to the close button, and from a tab to the first one on its page. Lists scroll with them to
/// their ends. Beside a small panel, the keys and the stick that steer the hero let him walk on; the D-pad leads through it.</item>
/// <item>The first Tab leads to the main button of a window, unless that is locked. Outside, it leads to the button at which a hand points, or else to the
/// help with a price, or to another sign beside the hero. From there it goes round: in a window through the open tab and its page, there all that is free
/// before what costs something, then the other tabs, and last the close button. If the first press comes right after the one that has opened the window, it
/// doesn't lead from something free to what costs something, since the player may be repeating the same keys; the second one leads to the main button then.
/// Outside, Tab visits what calls for attention (<see cref="Widget.IsCalling"/>) and then the rest, both in the order of the panels
/// (<see cref="Canvas.TabOrder"/>). After a window or a walk it begins anew.</item>
/// </list>
/// </summary>
public sealed class Focus(CanvasSystem canvases)
{
    /// <summary>Maximum time after a press in which the player may be repeating the keys that led to it, in seconds.</summary>
    private const float RepeatTime = 1;

    private readonly FocusKeys _keys = new();
    private readonly FocusMap _map = new(canvases);
    private readonly FocusRing _ring = new(canvases);
    private readonly DoubleClickFilter _doubleClicks = new(canvases);

    /// <summary>The widgets that had the focus before windows opened in front of them.</summary>
    private readonly List<Widget> _former = [];

    /// <summary>The window, or the panel that invites the player, that was in front in the last step.</summary>
    private Canvas? _window;

    /// <summary>What the press key reaches.</summary>
    private Widget? _meant;

    /// <summary>Whether the player has used keys or gamepad since he last pressed something by a pointer.</summary>
    private bool _usesKeys;

    /// <summary>Whether the player has moved the focus to where it is.</summary>
    private bool _isChosen;

    /// <summary>Whether the next Tab leads to the main button of the window, since none has done so yet.</summary>
    private bool _isMainNext;

    /// <summary>Whether he has done anything by keys since <see cref="_window"/> came to the front.</summary>
    private bool _hasBegun;

    /// <summary>When he last pressed something by keys, in the time of <see cref="PressSystem.Time"/>.</summary>
    private double _lastPress = double.NegativeInfinity;

    /// <summary>The focused widget, marked by the ring.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>
    /// The widget that the press key activates while no window takes the steering keys and the player has focused nothing since the last one closed. It
    /// costs nothing.
    /// </summary>
    public Widget? Main { get; set; }

    /// <summary>Appearance of the ring round the focused widget.</summary>
    public Image Ring => _ring.Look;

    /// <summary>Whether an open window uses the keys and the stick that steer the hero.</summary>
    public bool TakesSteering => canvases.FocusHolder is not null;

    /// <summary>Whether the player goes round the buttons beside the hero by keys.</summary>
    public bool IsBesideHero => _isChosen && Widget is not null && !TakesSteering;

    /// <summary>The main widget, if a press can reach it now.</summary>
    private Widget? OpenMain => !TakesSteering && Main is { IsAvailable: true } main ? main : null;

    /// <summary>Called while the player steers his hero: he has finished with the buttons.</summary>
    public void WalkOn()
    {
        Widget = null;
        _former.Clear();
    }

    /// <summary>Removes the focus until the player uses keys again.</summary>
    internal void YieldToPointer()
    {
        WalkOn();
        _usesKeys = false;
    }

    /// <summary>Adds the ring in front of everything else, round the widget that a press would reach, if it is in view.</summary>
    internal void Paint(List<Painting> paintings, in Matrix3x2 toWindow)
    {
        if ((Widget ?? (_usesKeys ? OpenMain : null)) is { IsExposed: true } widget && IsInSight(widget)
            && FocusMap.ListOf(widget)?.Shows(widget.Rect) != false)
            _ring.Paint(widget, paintings, toWindow);
    }

    internal void Step(InputFrame frame)
    {
        _doubleClicks.Step(frame);
        var holder = canvases.FocusHolder;
        var window = holder ?? canvases.FocusInviter;
        if (holder is not null && (holder != _window || holder.IsNew || _keys.IsWalking))
            _keys.IgnoreHeld(frame);
        _keys.Step(frame, isInWindow: holder is not null);
        bool wasSeen = _usesKeys;
        _usesKeys |= _keys.IsActive;
        Follow(window);
        _hasBegun &= window == _window;
        _window = window;
        // The player can't have seen a window that has only just appeared. He means what a press would have reached before.
        if (window is not { IsNew: true })
            _meant = Widget ?? OpenMain;
        // A direction that is as quick as the window was meant for the hero.
        if (_keys.Direction != Vector2.Zero && window is not { IsNew: true } || _keys.IsTab)
            Move(_keys.Direction, frame.Keys.Has(Key.Shift), wasSeen);
        else if (_keys.Pages != 0)
            TurnPages(_keys.Pages);
        else if (_keys.IsPress)
            Press();
    }

    /// <summary>Moves the focus on its own: into a window that has opened, back out of one that has closed, or on from a widget that has disappeared.</summary>
    private void Follow(Canvas? window)
    {
        if (Widget is not null && !IsInReach(Widget))
        {
            if (!IsOver(Widget))
                _former.Add(Widget);
            Widget = null;
        }
        // One on a canvas that is hidden for the moment is awaited.
        while (Widget is null && _former is [.., var last] && (IsOver(last) || last.IsExposed && IsInReach(last)))
        {
            _former.RemoveAt(_former.Count - 1);
            if (!IsOver(last) && window is not null && last.Object.IsWithin(window.Object))
                (Widget, _isChosen) = (last, true);
        }
        if (Widget is not null && _isChosen)
            return;
        // After the player has closed a window, he wants what waits for him outside.
        Widget = OpenMain is null && _usesKeys && window is not null ? _map.FindStart(window, Widget) : null;
        (_isChosen, _isMainNext) = (false, true);
        // The player has pressed something in it by pointer, and closed by key what that had opened.
        if (Widget is not null && window != _window && window is { IsNew: false })
            LeadToHiddenMain(window);
    }

    /// <summary>Moves the focus to the first widget that a window is for, if all of them are scrolled out of view.</summary>
    private void LeadToHiddenMain(Canvas window)
    {
        if (_map.FindHiddenMain(window) is not { } next)
            return;
        FocusMap.ListOf(next)!.Reveal(next.Rect);
        Widget = next;
    }

    /// <summary>Whether it has disappeared, or can't be pressed any more without looking locked, as a gift that was taken.</summary>
    private static bool IsOver(Widget widget) => !widget.IsLive || widget is { IsExposed: true, CanHaveFocus: false };

    /// <summary>Whether the widget can still have the focus. A locked one keeps it, so that the player continues from there.</summary>
    private bool IsInReach(Widget widget)
        => !IsOver(widget) && canvases.FocusHolder is var holder && (holder is null || widget.Object.IsWithin(holder.Object)) && IsInSight(widget);

    /// <summary>Whether the player can see the canvas of the widget. A sign in the world may be out of view, or still invisible.</summary>
    private bool IsInSight(Widget widget) => widget.Rect.Root is not { IsInWorld: true } sign || canvases.InWorld.Contains(sign);

    /// <summary>Moves the focus in a direction, or in order if the direction is zero. Sideways, a slider changes its value up to its end instead.</summary>
    /// <param name="wasSeen">Whether the player could see the ring before. Otherwise the key only shows it, unless it leads to the main button.</param>
    private void Move(Vector2 direction, bool isBack, bool wasSeen)
    {
        bool isTab = direction == Vector2.Zero;
        // Tab goes into a panel that has opened beside the hero, whatever else waits for a press.
        var from = Widget ?? (isTab && canvases.FocusInviter is not null ? null : OpenMain);
        // No key opens a panel, so nobody repeats one there.
        bool isRepeat = TakesSteering && !_hasBegun && canvases.Presses.Time - _lastPress < RepeatTime;
        _hasBegun = true;
        var next = from is null || isTab ? _map.FindNext(from, isBack, OpenMain, _isMainNext && !isRepeat && !isBack) : _map.FindBeside(from, direction);
        _isMainNext &= isTab && isRepeat;
        bool leadsToMain = isTab && from is { IsMain: false } && next is { IsMain: true };
        if (from is not null && !wasSeen && !leadsToMain)
        {
            Choose(from);
            return;
        }
        if (Widget is Slider { IsAvailable: true } slider && direction.X != 0)
        {
            float before = slider.Value;
            slider.Value += MathF.Sign(direction.X) * (slider.IsWhole ? 1 : (slider.Max - slider.Min) / 10);
            if (slider.Value != before)
                return;
        }
        // Whoever was steering the hero when the window opened doesn't mean to buy, nor does somebody who repeats the keys that have just opened it.
        if (next is { IsCostly: true } && (isTab ? isRepeat && from is { IsExit: false } : TakesSteering && from is null))
            return;
        if (!ScrollsInstead(next, direction))
            Choose(next);
    }

    private void Choose(Widget? widget)
    {
        if (widget is null)
            return;
        (Widget, _isChosen) = (widget, true);
        FocusMap.ListOf(widget)?.Reveal(widget.Rect);
    }

    /// <summary>
    /// Scrolls a list that has no further widget in this direction, so that the player can read it to its end, and back from there. Returns false if the
    /// focus should move instead.
    /// </summary>
    private bool ScrollsInstead(Widget? next, Vector2 direction)
    {
        var own = Widget is null ? null : FocusMap.ListOf(Widget);
        if (!TakesSteering || MathF.Abs(direction.Y) <= MathF.Abs(direction.X))
            return false;
        // A bubble may lie in front of the list.
        if ((own ?? ListInView() ?? (next is null ? canvases.FocusHolder!.Object.Find<Scroll>() : null)) is not { } list)
            return false;
        bool isHidden = own?.Shows(Widget!.Rect) == false;
        bool leavesList = next is null || FocusMap.ListOf(next) != list && (own == list || !_map.HasWidgets(list, Widget) && !IsBeside(next));
        return (isHidden || leavesList) && list.TurnWheel(new Vector2(0, direction.Y));
    }

    /// <summary>Whether a widget belongs to the same group of buttons as the focused one, so that no list can lie between them.</summary>
    private bool IsBeside(Widget other) => Widget is not null && other.Object.Parent == Widget.Object.Parent;

    /// <summary>Returns the list in the middle of the screen.</summary>
    private Scroll? ListInView() => canvases.Hit(canvases.Screen.Size / 2)?.FindAbove<Scroll>();

    /// <summary>Scrolls a list. A focus in it moves to the widget that is then nearest to the same position on the screen, or to the end of the list.</summary>
    private void TurnPages(float pages)
    {
        var list = (Widget is null ? null : FocusMap.ListOf(Widget)) ?? ListInView();
        var place = Widget is null ? default : canvases.ToScreen(Widget.Rect);
        list?.TurnPages(pages);
        if (Widget is null || list is null || FocusMap.ListOf(Widget) != list)
            return;
        Choose(_map.FindVisible(list, float.IsInfinity(pages) ? place with { Y = pages > 0 ? 0 : canvases.Screen.Size.Y } : place));
    }

    private void Press()
    {
        _lastPress = canvases.Presses.Time;
        if (_doubleClicks.ShouldIgnore(_meant) || _meant is not { IsExposed: true } pressed)
            return;
        // If the player has scrolled the widget out of view, the first press only shows it.
        if (FocusMap.ListOf(pressed) is { } list && !list.Shows(pressed.Rect))
        {
            list.Reveal(pressed.Rect);
            return;
        }
        if (!pressed.IsInteractable)
        {
            pressed.Refuse();
            return;
        }
        // A press inside the selected widget keeps it selected. Otherwise a dropdown would close before one of its options is pressed.
        if (canvases.Presses.Selected is not { } selected || !pressed.Object.IsWithin(selected.Object))
            canvases.Presses.Select(pressed);
        _hasBegun = true;
        bool wasMain = pressed is { IsMain: true, IsCostly: false };
        pressed.Click();
        if (!wasMain || pressed.IsMain && !IsOver(pressed))
            return;
        // Done with, such as an item that was chosen: the focus goes on to the next one.
        _isChosen = false;
        if (_window is not null)
            LeadToHiddenMain(_window);
    }
}
