using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Shows or sets a value between a minimum and a maximum, with a bar that fills from the left, a handle or both.</summary>
public sealed class Slider : Widget, IDragged
{
    private readonly Subject<float> _changed = new();
    private float _value;

    /// <summary>Emits each change of the value, by the player or by code.</summary>
    public Observable<float> Changed => _changed;

    public float Min { get; set { field = value; Set(_value); } }

    public float Max { get; set { field = value; Set(_value); } } = 1;

    /// <summary>Whether it takes only whole numbers.</summary>
    public bool IsWhole { get; set { field = value; Set(_value); } }

    public float Value
    {
        get => _value;
        set => Set(value);
    }

    /// <summary>Position of the value between minimum and maximum, from 0 to 1.</summary>
    public float Share => Max > Min ? (Value - Min) / (Max - Min) : 0;

    /// <summary>Extends from the left edge of its parent to the value.</summary>
    public Rect? Bar { get; set { field = value; ShowValue(); } }

    /// <summary>Marks the value.</summary>
    public Rect? Handle { get; set { field = value; ShowValue(); } }

    bool IDragged.Follows(Vector2 direction) => IsAvailable && MathF.Abs(direction.X) >= MathF.Abs(direction.Y);

    void IDragged.BeginDrag(Press press) => Follow(press);

    void IDragged.Drag(Press press) => Follow(press);

    void IDragged.EndDrag(Press press)
    {
    }

    protected override void OnPressed(Press press) => Follow(press);

    private void Follow(Press press)
    {
        if (!IsAvailable)
            return;
        // The handle moves on a track that is shorter than the slider, so the position of the pointer is measured there.
        var track = (Handle ?? Bar)?.Object.Parent?.Get<Rect>() ?? Rect;
        var (min, max) = track.Local;
        if (max.X > min.X)
            Value = Min + Math.Clamp((press.PositionIn(track).X - min.X) / (max.X - min.X), 0, 1) * (Max - Min);
    }

    private void Set(float value)
    {
        float allowed = MathF.Max(Min, MathF.Min(Max, IsWhole ? MathF.Round(value) : value));
        bool isNew = _value != allowed;
        _value = allowed;
        ShowValue();
        if (isNew)
            _changed.OnNext(allowed);
    }

    private void ShowValue()
    {
        if (Bar is { IsGone: false } bar)
        {
            bar.AnchorMax = bar.AnchorMax with { X = Share };
            // An empty bar would still show its round end, as if it had started.
            bar.Object.IsActive = Share > 0;
        }
        if (Handle is { IsGone: false } handle)
        {
            handle.AnchorMin = handle.AnchorMin with { X = Share };
            handle.AnchorMax = handle.AnchorMax with { X = Share };
        }
    }
}
