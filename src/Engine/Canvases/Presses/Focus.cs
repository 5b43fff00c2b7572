using System.Numerics;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Input;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Lets keys and gamepad choose a widget and press it. Tab and the gamepad's cross always do; the keys that steer the hero
/// do so only while a canvas in front holds the focus.
/// </summary>
public sealed class Focus(CanvasSystem canvases)
{
    private const float StickPush = .6f;
    private const float RingGap = 18;

    private readonly List<Widget> _widgets = [];

    /// <summary>Where the focus was when windows opened before it.</summary>
    private readonly List<Widget> _left = [];

    private readonly Painting _painting = new();
    private bool _isStickPushed;

    /// <summary>The widget with the ring round it.</summary>
    public Widget? Widget { get; private set; }

    /// <summary>Answers to the press of a key while none is chosen.</summary>
    public Widget? Main { get; set; }

    /// <summary>How the ring looks that shows the focus. It has to stand out from paper, grass and buttons of any colour.</summary>
    public Image Ring { get; } = new(new Panel { Top = Colour.Clear, Bottom = Colour.Clear, Shine = 0, Line = 0xFF6A13, LineWidth = 7, Rounding = 46 });

    /// <summary>A window is open that takes the steering keys.</summary>
    public bool TakesStick => canvases.FocusHolder is not null;

    public void Hide()
    {
        Widget = null;
        _left.Clear();
    }

    /// <summary>Adds the ring, drawn above everything else.</summary>
    internal void Paint(List<Painting> paintings, in Matrix3x2 toWindow)
    {
        if (Widget is not { IsAvailable: true })
            return;
        float scale = canvases.Screen.Scale;
        var (min, max) = canvases.AreaOf(Widget.Rect);
        var area = new Area(min / scale - new Vector2(RingGap), max / scale + new Vector2(RingGap));
        var size = area.Max - area.Min;
        if (_painting.List is not [var item] || item.Size != size)
        {
            _painting.List.Clear();
            _painting.List.Add(new PaintItem(Ring, Matrix3x2.Identity, size, 1, false));
            _painting.Version++;
        }
        _painting.Place = Flat.From(area) * Matrix3x2.CreateScale(scale) * toWindow;
        paintings.Add(_painting);
    }

    internal void Step(InputFrame frame)
    {
        if (Widget is not null && !IsInReach(Widget))
            FollowWindows(Widget);
        var way = WayOf(frame);
        if (way != Vector2.Zero || frame.Pressed.Has(Key.Tab))
            Move(way, frame.Keys.Has(Key.Shift));
        else if (frame.Pressed.Has(Key.Enter) || frame.Pressed.Has(Key.Space) || frame.HasPressed(PadButtons.Press))
            Press();
    }

    /// <summary>One that is only locked keeps the focus, so that the player goes on from there.</summary>
    private bool IsInReach(Widget widget)
    {
        if (!widget.IsLive || canvases.FocusHolder is { } holder && !widget.Object.IsWithin(holder.Object))
            return false;
        return widget.Rect.Root is not { IsInWorld: true } sign || canvases.InWorld.Contains(sign);
    }

    /// <summary>Into a window that has opened, or out of one that has closed.</summary>
    private void FollowWindows(Widget from)
    {
        Widget = null;
        if (from.IsLive)
        {
            _left.Add(from);
            Move(Vector2.Zero, isBack: false);
            return;
        }
        while (Widget is null && _left is [.., var last])
        {
            _left.RemoveAt(_left.Count - 1);
            if (IsInReach(last))
                Widget = last;
        }
    }

    private Vector2 WayOf(InputFrame frame)
    {
        var way = Vector2.Zero;
        Add(frame.HasPressed(PadButtons.Left), -Vector2.UnitX);
        Add(frame.HasPressed(PadButtons.Right), Vector2.UnitX);
        Add(frame.HasPressed(PadButtons.Up), Vector2.UnitY);
        Add(frame.HasPressed(PadButtons.Down), -Vector2.UnitY);
        bool wasPushed = _isStickPushed;
        _isStickPushed = frame.PadStick.Length() > StickPush;
        if (!TakesStick)
            return way;
        Add(frame.Pressed.Has(Key.Left) || frame.Pressed.Has(Key.A), -Vector2.UnitX);
        Add(frame.Pressed.Has(Key.Right) || frame.Pressed.Has(Key.D), Vector2.UnitX);
        Add(frame.Pressed.Has(Key.Up) || frame.Pressed.Has(Key.W), Vector2.UnitY);
        Add(frame.Pressed.Has(Key.Down) || frame.Pressed.Has(Key.S), -Vector2.UnitY);
        Add(_isStickPushed && !wasPushed, frame.PadStick);
        return way;

        void Add(bool isOn, Vector2 part) => way += isOn ? part : Vector2.Zero;
    }

    private void Press()
    {
        // What was set is taken by what comes after it.
        if (Widget is Slider { IsAvailable: true })
        {
            Move(Vector2.Zero, isBack: false);
            return;
        }
        if (Widget is null && TakesStick)
        {
            Move(Vector2.Zero, isBack: false);
            // Where there is only one, nobody has to choose it first. If that is not to be pressed by chance, others may still come.
            if (_widgets is [{ HasToBeChosen: true }])
                Widget = null;
            if (_widgets.Count > 1 || Widget is null)
                return;
        }
        if ((Widget ?? Main) is not { IsAvailable: true } pressed)
            return;
        canvases.Presses.Select(pressed);
        pressed.Click();
    }

    /// <summary>To the nearest widget in that way, or to the next one in order.</summary>
    private void Move(Vector2 way, bool isBack)
    {
        canvases.CollectWidgets(_widgets);
        if (_widgets.Count == 0)
            return;
        int at = Widget is null ? -1 : _widgets.IndexOf(Widget);
        if (Widget is null || (at < 0 && way == Vector2.Zero))
            Widget = _widgets[0];
        else if (way == Vector2.Zero)
            Widget = _widgets[(at + (isBack ? _widgets.Count - 1 : 1)) % _widgets.Count];
        else if (way.X != 0 && Widget is Slider { IsAvailable: true } slider)
            slider.Value += MathF.Sign(way.X) * (slider.IsWhole ? 1 : (slider.Max - slider.Min) / 10);
        else
            Widget = Nearest(way) ?? Widget;
        Widget?.Object.Parent?.FindAbove<Scroll>()?.Reveal(Widget.Rect);
    }

    private Widget? Nearest(Vector2 way)
    {
        var from = canvases.ToScreen(Widget!.Rect);
        way = Vector2.Normalize(way);
        Widget? nearest = null;
        float best = float.PositiveInfinity;
        foreach (var widget in _widgets)
        {
            var to = canvases.ToScreen(widget.Rect) - from;
            float along = Vector2.Dot(to, way);
            if (widget == Widget || along <= 1)
                continue;
            // What lies straight ahead comes before what is near but aside.
            float aside = (to - way * along).Length();
            float distance = along + aside * 2;
            if (distance < best)
                (nearest, best) = (widget, distance);
        }
        return nearest;
    }
}
