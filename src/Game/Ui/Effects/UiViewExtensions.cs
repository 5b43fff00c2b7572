using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Ui.Effects;

/// <summary>
/// Animations of windows, panels and buttons, and the signal of their clicks. Fades run in real time, so windows also open while game time stands still.
/// </summary>
public static class UiViewExtensions
{
    public const float ExpandTime = .4f;
    public const float FadeTime = .5f;
    private const float FadeOutTime = 1 / 6f;

    public static Tween FadeIn(this TweenSystem tweens, UiView view, Rect body, Group group, Action? complete = null)
    {
        body.Transform.LocalScale = Vector3.One;
        group.Alpha = 0;
        return tweens.Sequence().InRealTime().TiedTo(view)
            .Append(tweens.Punch(body, .05f, FadeTime))
            .Join(tweens.Fade(group, 1, FadeTime))
            .Then(() => complete?.Invoke());
    }

    public static Tween FadeOut(this TweenSystem tweens, UiView view, Group group, Action? complete = null)
        => tweens.Fade(group, 0, FadeOutTime).InRealTime().TiedTo(view).Then(() => complete?.Invoke());

    /// <summary>Fires a signal at each click on a button or toggle of the view, including those that are hidden now.</summary>
    public static void AddSignalClick(this UiView view, SignalBus signalBus)
    {
        foreach (var widget in view.Object.FindAll<Widget>(alsoInactive: true))
        {
            if (widget is Button or Toggle)
                widget.Clicked.Subscribe(_ => signalBus.Fire(new SignalButtonClick(widget.Rect))).TiedTo(view);
        }
    }

    /// <summary>Slides a panel out of the screen.</summary>
    public static Tween CollapseAnimation(this TweenSystem tweens, UiView view, Rect rect, EAnimationTarget target, Action? complete = null, Ease? ease = null)
    {
        const float OutsideFactor = 1.3f;
        var (size, at) = (rect.Size, rect.AnchoredPosition);
        return tweens.Slide(view, rect, complete, ease, target switch
        {
            EAnimationTarget.Left => at with { X = -OutsideFactor * size.X },
            EAnimationTarget.Right => at with { X = OutsideFactor * size.X },
            EAnimationTarget.Up => at with { Y = size.Y },
            EAnimationTarget.Down => at with { Y = -size.Y },
            _ => throw new ArgumentOutOfRangeException(nameof(target)),
        });
    }

    /// <summary>Slides a panel into its place.</summary>
    /// <param name="unsafeWidth">Width of the screen's edge that the device hides, in canvas units. A panel that comes in from the side starts farther
    /// away by this width.</param>
    public static Tween ExpandAnimation(
        this TweenSystem tweens, UiView view, Rect rect, EAnimationTarget target, Action? complete = null, Ease? ease = null, float unsafeWidth = 0)
    {
        var at = rect.AnchoredPosition;
        float width = rect.Size.X + unsafeWidth;
        switch (target)
        {
            case EAnimationTarget.Left:
                rect.AnchoredPosition = at with { X = width };
                return tweens.Slide(view, rect, complete, ease, at with { X = 0 });
            case EAnimationTarget.Right:
                rect.AnchoredPosition = at with { X = -width };
                return tweens.Slide(view, rect, complete, ease, at with { X = 0 });
            case EAnimationTarget.Up or EAnimationTarget.Down:
                return tweens.Slide(view, rect, complete, ease, at with { Y = 0 });
            default:
                throw new ArgumentOutOfRangeException(nameof(target));
        }
    }

    /// <summary>Scales an element up and down the given number of times, at least once.</summary>
    public static Tween Pulsating(this TweenSystem tweens, Rect target, UiView view, int count, Action? complete = null)
    {
        return tweens.Sequence().InRealTime().TiedTo(view)
            .Append(tweens.Scale(target, 1.1f, .2f))
            .Append(tweens.Scale(target, 1, .3f))
            .Loop(Math.Max(count, 1))
            .Then(() => complete?.Invoke());
    }

    public static Tween DoPunchScaleAnimation(this TweenSystem tweens, ISceneItem item) => tweens.Punch(item, .1f, .2f).InRealTime().TiedTo(item);

    private static Tween Slide(this TweenSystem tweens, UiView view, Rect rect, Action? complete, Ease? ease, Vector2 to)
    {
        var from = rect.AnchoredPosition;
        return tweens.Value(0, 1, ExpandTime, share => rect.AnchoredPosition = Vector2.Lerp(from, to, share))
            .Ease(ease ?? Eases.OutQuad).InRealTime().TiedTo(view).Then(() => complete?.Invoke());
    }
}

/// <summary>The direction in which a panel slides.</summary>
public enum EAnimationTarget
{
    Left,
    Right,
    Up,
    Down,
}
