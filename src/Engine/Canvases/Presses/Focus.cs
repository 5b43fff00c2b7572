using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Lets the player choose a widget and press it by keys or gamepad. Tab and the gamepad's D-pad always move the focus; the keys that
/// steer the hero do so only while a window takes them.
/// </summary>
public sealed class Focus(CanvasSystem canvases)
{
    /// <summary>Minimum deflection of the gamepad's stick that moves the focus; 1 is the maximum.</summary>
    private const float MinDeflection = .6f;

    /// <summary>Distance of the ring from the widget, in canvas units.</summary>
    private const float RingGap = 18;

    /// <summary>Seconds between two moves of the focus while a key is held.</summary>
    private const float MoveInterval = .11f;

    private readonly List<Widget> _widgets = [];

    /// <summary>The widgets that had the focus before windows opened in front of them.</summary>
    private readonly List<Widget> _former = [];

    private readonly Painting _ringPainting = new();
    private readonly Repeat _moves = new(MoveInterval), _tabs = new(MoveInterval);
    private readonly DoubleClickFilter _doubleClicks = new(canvases);
    private bool _isStickPushed;

    /// <summary>Whether the widget has the focus again only because a window has closed.</summary>
    private bool _isReturned;

    /// <summary>The window that was in front in the last step.</summary>
    private Canvas? _window;

    /// <summary>What was held when that window opened. It has no effect before it was let go, because it was meant for the game.</summary>
    private KeySet _heldKeys;
    private PadButtons _heldButtons;
    private bool _isStickHeld;

    /// <summary>Whether the player has moved the focus or a slider in that window.</summary>
    private bool _hasChosen;

    /// <summary>The focused widget, marked by the ring.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>The widget that the press key activates while no window takes the steering keys and the player has focused nothing since the last one closed.</summary>
    public Widget? Main { get; set; }

    /// <summary>Appearance of the ring round the focused widget. It has to stand out from paper, grass and buttons of any colour.</summary>
    public Image Ring { get; } = new(new RoundedBox { Top = Colour.Clear, Bottom = Colour.Clear, Shine = 0, Line = 0xFF6A13, LineWidth = 7, Rounding = 46 });

    /// <summary>Whether an open window uses the keys and the stick that steer the hero.</summary>
    public bool TakesSteering => canvases.FocusHolder is not null;

    public void Clear()
    {
        (Widget, _isReturned) = (null, false);
        _former.Clear();
    }

    /// <summary>Adds the ring in front of everything else, if the focused widget is in view.</summary>
    internal void Paint(List<Painting> paintings, in Matrix3x2 toWindow)
    {
        if (Widget is not { AcceptsKeys: true } || ListOf(Widget)?.Shows(Widget.Rect) == false)
            return;
        float scale = canvases.Screen.Scale;
        var (min, max) = canvases.AreaOf(Widget.Rect);
        var area = new Area(min / scale - new Vector2(RingGap), max / scale + new Vector2(RingGap));
        var size = area.Max - area.Min;
        if (_ringPainting.List is not [var item] || item.Size != size)
        {
            _ringPainting.List.Clear();
            _ringPainting.List.Add(new PaintItem(Ring, Matrix3x2.Identity, size, 1, false));
            _ringPainting.Version++;
        }
        _ringPainting.Place = Flat.FromUpperLeft(area) * Matrix3x2.CreateScale(scale) * toWindow;
        paintings.Add(_ringPainting);
    }

    internal void Step(InputFrame frame)
    {
        _doubleClicks.Step();
        IgnoreHeld(frame);
        if (Widget is not null && !IsInReach(Widget))
            FollowWindows(Widget);
        if (_isReturned && !TakesSteering && Main is { AcceptsKeys: true })
            (Widget, _isReturned) = (null, false);
        var direction = DirectionOf(frame);
        bool isTab = _tabs.Step(frame.Pressed.Has(Key.Tab), frame.Keys.Except(_heldKeys).Has(Key.Tab));
        if (direction != Vector2.Zero || isTab)
        {
            _hasChosen = true;
            Move(direction, frame.Keys.Has(Key.Shift));
        }
        else if (TakesSteering && PagesOf(frame) is not 0 and var pages)
            TurnPages(pages);
        else if (frame.Pressed.Has(Key.Enter) || frame.Pressed.Has(Key.Space) || frame.HasPressed(PadButtons.Press))
            Press();
    }

    private void IgnoreHeld(InputFrame frame)
    {
        var window = canvases.FocusHolder;
        if (window != _window && window is not null)
        {
            _heldKeys = frame.Keys.Except(frame.Pressed);
            _heldButtons = frame.PadButtons & ~frame.PadPressed;
            _isStickHeld = true;
        }
        _hasChosen &= window == _window;
        _window = window;
        _heldKeys &= frame.Keys;
        _heldButtons &= frame.PadButtons;
        _isStickHeld &= frame.PadStick.Length() > MinDeflection;
    }

    /// <summary>Whether the widget can still have the focus. A locked one keeps it, so that the player continues from there.</summary>
    private bool IsInReach(Widget widget)
    {
        if (!widget.IsLive || canvases.FocusHolder is { } holder && !widget.Object.IsWithin(holder.Object))
            return false;
        return widget.Rect.Root is not { IsInWorld: true } sign || canvases.InWorld.Contains(sign);
    }

    /// <summary>Moves the focus on from a widget out of reach: into a window that has opened, or back out of one that has closed.</summary>
    private void FollowWindows(Widget from)
    {
        Widget = null;
        if (from.IsLive)
        {
            _former.Add(from);
            Move(Vector2.Zero, isBack: false);
            return;
        }
        while (Widget is null && _former is [.., var last])
        {
            _former.RemoveAt(_former.Count - 1);
            if (IsInReach(last))
                (Widget, _isReturned) = (last, true);
        }
    }

    private Vector2 DirectionOf(InputFrame frame)
    {
        bool wasPushed = _isStickPushed;
        _isStickPushed = frame.PadStick.Length() > MinDeflection;
        var stick = _isStickPushed && !_isStickHeld ? frame.PadStick : default;
        var pressed = DirectionOf(frame.Pressed, frame.PadPressed, wasPushed ? default : stick);
        var held = DirectionOf(frame.Keys.Except(_heldKeys), frame.PadButtons & ~_heldButtons, stick);
        return !_moves.Step(pressed != default, held != default) ? default : pressed != default ? pressed : held;
    }

    private Vector2 DirectionOf(KeySet keys, PadButtons buttons, Vector2 stick)
    {
        if (!TakesSteering)
            (keys, stick) = (default, default);
        return stick + new Vector2(
            Held(Key.D, Key.Right, PadButtons.Right) - Held(Key.A, Key.Left, PadButtons.Left),
            Held(Key.W, Key.Up, PadButtons.Up) - Held(Key.S, Key.Down, PadButtons.Down));

        float Held(Key letter, Key arrow, PadButtons button) => keys.Has(letter) || keys.Has(arrow) || (buttons & button) != 0 ? 1 : 0;
    }

    /// <summary>Returns the number of pages to scroll down, negative for up; infinite for the ends of the list.</summary>
    private static float PagesOf(InputFrame frame)
        => frame.Pressed.Has(Key.PageDown) ? 1 : frame.Pressed.Has(Key.PageUp) ? -1
            : frame.Pressed.Has(Key.End) ? float.PositiveInfinity : frame.Pressed.Has(Key.Home) ? float.NegativeInfinity : 0;

    private static Scroll? ListOf(Widget widget) => widget.Object.Parent?.FindAbove<Scroll>();

    /// <summary>Returns the list in the middle of the screen.</summary>
    private Scroll? ListInView() => canvases.Hit(canvases.Screen.Size / 2)?.FindAbove<Scroll>();

    /// <summary>Scrolls a list. A focus in it moves to the widget that is then nearest to the same position on the screen, or to the end of the list.</summary>
    private void TurnPages(float pages)
    {
        var list = (Widget is null ? null : ListOf(Widget)) ?? ListInView();
        if (list is null)
            return;
        bool isInList = Widget is not null && ListOf(Widget) == list;
        var place = isInList ? canvases.ToScreen(Widget!.Rect) : default;
        list.TurnPages(pages);
        if (!isInList)
            return;
        if (float.IsInfinity(pages))
            place.Y = pages > 0 ? 0 : canvases.Screen.Size.Y;
        canvases.CollectWidgets(_widgets);
        Widget = _widgets.Where(widget => ListOf(widget) == list && list.Shows(widget.Rect)).MinBy(widget => Vector2.Distance(canvases.ToScreen(widget.Rect), place)) ?? Widget;
    }

    private void Press()
    {
        if (_doubleClicks.ShouldIgnore())
            return;
        // Pressing a slider confirms its value and moves on to the next widget.
        if (Widget is Slider { IsAvailable: true } slider)
        {
            Move(Vector2.Zero, isBack: false);
            // Repeated presses must not spend an amount that the player hasn't chosen.
            if (Widget.IsCostly && !_hasChosen)
                Widget = slider;
            return;
        }
        if (Widget is null && TakesSteering)
        {
            Move(Vector2.Zero, isBack: false);
            // The only widget isn't even focused here if it costs something: the next press would activate it, and other widgets may still appear.
            if (_widgets is [{ IsCostly: true }])
                Widget = null;
            if (Widget is null || _widgets.Count > 1 && !IsMainButton(Widget))
                return;
        }
        if (Widget is null && Main is null)
        {
            // The first widget gets the focus even while it is locked. Otherwise the next press would activate the one after it, which the player may want least.
            Widget = canvases.FocusInviter?.Object.FindAll<Widget>().FirstOrDefault(static widget => widget is { StartsFocus: true, IsCostly: false });
            return;
        }
        if ((Widget ?? Main) is not { AcceptsKeys: true } pressed)
            return;
        // If the player has scrolled the widget out of view, the first press only shows it.
        if (ListOf(pressed) is { } list && !list.Shows(pressed.Rect))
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
        pressed.Click();
    }

    /// <summary>Moves the focus in a direction, or in order if the direction is zero. Sideways, a slider changes its value instead.</summary>
    private void Move(Vector2 direction, bool isBack)
    {
        _isReturned = false;
        canvases.CollectWidgets(_widgets);
        if ((TakesSteering && ScrollPlainList(direction)) || _widgets.Count == 0)
            return;
        int at = Widget is null ? -1 : _widgets.IndexOf(Widget);
        if (Widget is null || (at < 0 && direction == Vector2.Zero))
            Widget = FindFirst();
        else if (direction == Vector2.Zero)
            Widget = _widgets[(at + (isBack ? _widgets.Count - 1 : 1)) % _widgets.Count];
        else if (direction.X != 0 && Widget is Slider { IsAvailable: true } slider)
            slider.Value += MathF.Sign(direction.X) * (slider.IsWhole ? 1 : (slider.Max - slider.Min) / 10);
        else
            Widget = Nearest(direction) ?? Widget;
        ListOf(Widget)?.Reveal(Widget.Rect);
    }

    /// <summary>
    /// Returns where the focus starts: after the tabs, since the open one is usually right. The last widget usually closes the window, so the first tab is preferred to it.
    /// A costly widget is chosen only outside windows, where nothing but Tab moves the focus.
    /// </summary>
    private Widget FindFirst()
    {
        int at = _widgets.FindIndex(widget => widget is { StartsFocus: true, IsInteractable: true } && !(widget.IsCostly && TakesSteering) && !IsTab(widget));
        if (at >= 0 && (at < _widgets.Count - 1 || !IsTab(_widgets[0])))
            return _widgets[at];
        return _widgets.Find(static widget => widget is { IsInteractable: true, IsCostly: false }) ?? _widgets.Find(static widget => widget.IsInteractable) ?? _widgets[0];
    }

    /// <summary>
    /// Whether it comes first in the window, and is a free button that isn't part of a list. The press key then presses it at once. If a locked button comes before it, it may do
    /// what the player wants least.
    /// </summary>
    private bool IsMainButton(Widget widget)
        => widget is Button { IsCostly: false } && widget == _widgets[0] && ListOf(widget) is null
            && canvases.FocusHolder!.Object.FindAll<Button>().Find(static button => button is { TakesFocus: true, StartsFocus: true }) == widget;

    private static bool IsTab(Widget widget) => widget is Toggle { Group: not null };

    /// <summary>Scrolls a list without available widgets. Returns false at its end, so that the focus moves instead.</summary>
    private bool ScrollPlainList(Vector2 direction)
        => MathF.Abs(direction.Y) > MathF.Abs(direction.X) && ListInView() is { } list && !_widgets.Exists(widget => ListOf(widget) == list) && list.TurnWheel(new Vector2(0, direction.Y));

    private Widget? Nearest(Vector2 direction)
    {
        var from = canvases.ToScreen(Widget!.Rect);
        direction = Vector2.Normalize(direction);
        Widget? nearest = null;
        float best = float.PositiveInfinity;
        foreach (var widget in _widgets)
        {
            var to = canvases.ToScreen(widget.Rect) - from;
            float along = Vector2.Dot(to, direction);
            if (widget == Widget || along <= 1)
                continue;
            // Widgets straight ahead are preferred to nearer ones off to the side.
            float aside = (to - direction * along).Length();
            float distance = along + aside * 2;
            if (distance < best)
                (nearest, best) = (widget, distance);
        }
        return nearest;
    }
}
