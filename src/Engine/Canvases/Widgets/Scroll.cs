using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Scrolls content that is larger than the rect of this object. A drag moves the content, or the bar if it starts there.</summary>
/// <param name="content">A child of this object, anchored to its upper edge.</param>
public sealed class Scroll(Rect content) : Element, IDragged
{
    private const float UnitsPerNotch = 120;

    /// <summary>Rate at which a released list loses its speed, per second.</summary>
    private const float Slowing = 4;

    /// <summary>Rate at which the content approaches the goal of the wheel, or the end beyond which it was dragged, per second.</summary>
    private const float PullBack = 14;

    /// <summary>Share of a page that stays in view when a page is turned.</summary>
    private const float Overlap = .15f;

    /// <summary>Share of a drag beyond the end that the content follows.</summary>
    private const float OverdragShare = .4f;

    /// <summary>Speed above which the player sees a released list move, in canvas units per second.</summary>
    private const float GlidingSpeed = 200;

    /// <summary>Distance beside the bar at which a drag still means it, in canvas units. The bar is narrow.</summary>
    private const float BarReach = 10;

    private float _speed;

    /// <summary>The value of <see cref="Low"/> to which the wheel moves the content.</summary>
    private float? _goal;

    /// <summary>Position of the pointer in this rect minus <see cref="Low"/>, at the start of the drag.</summary>
    private float _grip;

    /// <summary>The scroll position at the start of a drag on the bar; null during any other drag.</summary>
    private float? _barStart;

    private Press? _press;

    /// <summary>Whether it has just appeared again. It then starts at its beginning, since its items may have changed, unless the caller scrolls it.</summary>
    private bool _startsOver;

    /// <summary>A handle that shows which part of the content is in view. Its parent is the track.</summary>
    public Rect? Bar { get; set; }

    /// <summary>0 is the lower end, 1 the upper one.</summary>
    public float Position
    {
        get => Hidden > 0 ? Math.Clamp(-Low / Hidden, 0, 1) : 1;
        set
        {
            Stop();
            _startsOver = false;
            MoveTo(Hidden > 0 ? -Math.Clamp(value, 0, 1) * Hidden : Spare);
        }
    }

    /// <summary>The height of the content that doesn't fit into the rect.</summary>
    public float Hidden => MathF.Max(-Spare, 0);

    /// <summary>
    /// Distance from the lower edge of this rect to that of the content. The area of the content is read first, since that brings its position up to date.
    /// </summary>
    private float Low => content.Local.Min.Y - Rect.Local.Min.Y + content.Transform.LocalPosition.Y;

    /// <summary>
    /// Height of the rect that the content leaves empty; negative if the content is higher. Content that fits lies at the top, so this is its
    /// <see cref="Low"/>.
    /// </summary>
    private float Spare => Rect.Size.Y - content.Size.Y;

    /// <summary>Whether it still moves by itself after a drag, so that a press is meant to stop it.</summary>
    internal bool IsGliding => MathF.Abs(_speed) > GlidingSpeed;

    bool IDragged.Follows(Vector2 direction) => IsLive && MathF.Abs(direction.Y) >= MathF.Abs(direction.X);

    void IDragged.BeginDrag(Press press)
    {
        _press = press;
        Stop();
        // The pointer may already be far away, since it counts as a drag only after some distance.
        _grip = press.StartIn(Rect).Y - Low;
        _barStart = IsOnBar(press) ? Position : null;
    }

    void IDragged.Drag(Press press)
    {
        if (_barStart is { } start)
        {
            float room = Bar!.Object.Parent!.Require<Rect>().Size.Y - Bar.Size.Y;
            Position = start + (press.PositionIn(Rect) - press.StartIn(Rect)).Y / MathF.Max(room, 1);
            return;
        }
        float before = Low;
        float low = press.PositionIn(Rect).Y - _grip;
        float inside = Clamp(low);
        MoveTo(inside + (low - inside) * OverdragShare);
        _speed = float.Lerp(_speed, (Low - before) / Clock.StepLength, .3f);
    }

    void IDragged.EndDrag(Press press) => _press = null;

    /// <summary>Returns the scroll position that shows a part of the content in the middle, as far as the ends allow.</summary>
    public float PositionOf(Rect item)
    {
        if (Hidden <= 0)
            return Position;
        var middle = content.Transform.ToLocal(item.Centre);
        float fromLow = middle.Y - content.Local.Min.Y;
        return Math.Clamp((fromLow - Rect.Size.Y / 2) / Hidden, 0, 1);
    }

    protected internal override void OnUpdate()
    {
        StartOver();
        if (_press is null)
        {
            float low = Low;
            float goal = Clamp(_goal ?? low);
            if (MathF.Abs(goal - low) > .5f)
            {
                _speed = 0;
                MoveTo(low + (goal - low) * (1 - MathF.Exp(-PullBack * Clock.StepLength)));
            }
            else if (_speed != 0)
            {
                MoveTo(low + _speed * Clock.StepLength);
                _speed *= MathF.Exp(-Slowing * Clock.StepLength);
                if (MathF.Abs(_speed) < 10)
                    _speed = 0;
            }
            else
            {
                _goal = null;
                MoveTo(goal);
            }
        }
        ShowBar();
    }

    protected internal override void OnDisabled()
    {
        _press = null;
        _startsOver = true;
        Stop();
        base.OnDisabled();
    }

    /// <summary>Scrolls to a part of the content, unless it is already in view.</summary>
    public void Reveal(Rect item)
    {
        StartOver();
        if (!Shows(item))
            Position = PositionOf(item);
    }

    /// <summary>Whether an item is in view as a whole, or is centred if it is larger than the view.</summary>
    public bool Shows(Rect item)
    {
        const float Tolerance = 1;
        float middle = Rect.Transform.ToLocal(item.Centre).Y;
        var (min, max) = Rect.Local;
        float half = MathF.Min(item.Size.Y, max.Y - min.Y) / 2 - Tolerance;
        return middle - half >= min.Y && middle + half <= max.Y;
    }

    private void StartOver()
    {
        if (_startsOver)
            Position = 1;
    }

    internal void Stop() => (_speed, _goal) = (0, null);

    /// <param name="pages">Down; infinite for the end.</param>
    internal void TurnPages(float pages)
    {
        Stop();
        float page = Rect.Size.Y * (1 - Overlap);
        MoveTo(Clamp(Low + pages * page));
    }

    /// <summary>Scrolls smoothly. Returns false if the end in this direction is already reached.</summary>
    /// <param name="wheel">Notches of a mouse wheel; a positive y scrolls up.</param>
    internal bool TurnWheel(Vector2 wheel)
    {
        float from = _goal ?? Low, goal = Clamp(from - wheel.Y * UnitsPerNotch);
        _speed = 0;
        _goal = goal;
        return MathF.Abs(goal - from) > 1;
    }

    /// <summary>Returns the nearest value of <see cref="Low"/> at which the content leaves no gap that it could fill.</summary>
    private float Clamp(float low) => Hidden > 0 ? Math.Clamp(low, Spare, 0) : Spare;

    private void MoveTo(float low)
    {
        var position = content.Transform.LocalPosition;
        float moved = position.Y + low - Low;
        if (moved == position.Y)
            return;
        position.Y = moved;
        content.Transform.LocalPosition = position;
    }

    private bool IsOnBar(Press press)
    {
        if (Bar is not { IsGone: false, Object.IsActive: true } bar)
            return false;
        float x = press.StartIn(bar).X;
        return x >= bar.Local.Min.X - BarReach && x <= bar.Local.Max.X + BarReach;
    }

    private void ShowBar()
    {
        if (Bar is not { IsGone: false } bar)
            return;
        float shown = Math.Clamp(Rect.Size.Y / MathF.Max(content.Size.Y, 1), .1f, 1);
        float start = (1 - shown) * Position;
        bar.AnchorMin = bar.AnchorMin with { Y = start };
        bar.AnchorMax = bar.AnchorMax with { Y = start + shown };
        bar.Object.IsActive = Hidden > 0;
    }
}
