namespace Keepshore.Game.Ui.Layouts;

/// <summary>Animates how an element appears and disappears.</summary>
public abstract class ADoShowHideTween : Component
{
    public abstract void Show();

    public abstract void Hide();
}

/// <summary>Fades an element in, lets it pulsate, and fades it out.</summary>
/// <param name="scaleCurve">The scale over one pulse.</param>
public sealed class DoFadeInFadeOutTween(Group canvasGroup, Rect animatedTransform, Ease scaleCurve) : ADoShowHideTween
{
    private TweenSystem? _tweens;
    private Tween _tween;

    public float FadeInDuration { get; init; } = .2f;
    public float FadeOutDuration { get; init; } = .2f;

    /// <summary>Duration of one pulse.</summary>
    public float Duration { get; init; } = 1;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            Show();
    }

    public override void Show()
    {
        if (_tweens is null)
            return;
        _tween.Kill();
        canvasGroup.Alpha = 0;
        _tween = _tweens.Fade(canvasGroup, 1, FadeInDuration).InRealTime().TiedTo(this).Then(Breathe);
    }

    public override void Hide()
    {
        _tween.Kill();
        animatedTransform.Transform.LocalScale = Vector3.One;
        canvasGroup.Alpha = 1;
        _tween = _tweens?.Fade(canvasGroup, 0, FadeOutDuration).InRealTime().TiedTo(this) ?? default;
    }

    protected override void OnEnabled() => Show();

    protected override void OnDisabled() => _tween.Kill();

    private void Breathe() => _tween = _tweens!.Breathe(animatedTransform, scaleCurve, Duration).Loop().TiedTo(this);
}

/// <summary>Lets an element pulsate from the moment it becomes visible.</summary>
/// <param name="scaleCurve">The scale over one pulse.</param>
/// <param name="duration">Duration of one pulse.</param>
/// <param name="loops">Number of pulses; −1 for as long as the element is visible.</param>
public sealed class DoScaleCurveXYTween(Rect animatedTransform, Ease scaleCurve, float duration = 1, int loops = -1) : Component
{
    private TweenSystem? _tweens;
    private Tween _tween;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            OnEnabled();
    }

    public void Restart()
    {
        if (!IsLive)
            return;
        OnDisabled();
        OnEnabled();
    }

    protected override void OnEnabled() => _tween = _tweens?.Breathe(animatedTransform, scaleCurve, duration).Loop(loops).TiedTo(this) ?? default;

    protected override void OnDisabled()
    {
        _tween.Kill();
        animatedTransform.Transform.LocalScale = Vector3.One;
    }
}

/// <summary>The animation of a single pulse, which scales an element by a curve.</summary>
internal static class BreathExtensions
{
    public static Tween Breathe(this TweenSystem tweens, Rect element, Ease scaleCurve, float seconds)
        => tweens.Value(0, 1, seconds, share => element.Transform.LocalScale = new Vector3(new Vector2(scaleCurve(share)), 1)).Ease(Eases.Linear)
            .InRealTime();
}
