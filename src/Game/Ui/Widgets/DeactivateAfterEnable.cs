namespace Keepshore.Game.Ui.Widgets;

/// <summary>Hides its object some time after it was shown.</summary>
/// <param name="lifeTime">Seconds of real time; a negative value keeps it visible.</param>
public sealed class DeactivateAfterEnable(float lifeTime = 2) : Component
{
    private TweenSystem? _tweens;
    private Tween _delayTween;

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            OnEnabled();
    }

    protected override void OnEnabled()
    {
        _delayTween.Kill();
        if (lifeTime >= 0)
            _delayTween = _tweens?.RealDelay(lifeTime, () => Object.IsActive = false).TiedTo(this) ?? default;
    }
}
