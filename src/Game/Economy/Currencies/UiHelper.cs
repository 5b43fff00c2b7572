using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>
/// Shows some objects for a while. While it is blocked, they stay as they are. While a smart button on its own object isn't ready, it does nothing.
/// </summary>
public sealed class UiHelper(params IReadOnlyList<SceneObject> objects) : Component
{
    private TweenSystem? _tweens;
    private SignalBus? _signalBus;
    private Tween _delayTween;
    private bool _isBlocked;

    public Feedback? Feedback { get; init; }

    /// <summary>Seconds of real time; a negative value keeps the objects visible.</summary>
    public float LifeTime { get; init; } = 2;

    private bool CanAct => Object.Get<ButtonSmartBase>() is not { } button || button.CanActivate();

    public void Construct(TweenSystem tweens, SignalBus? signalBus = null) => (_tweens, _signalBus) = (tweens, signalBus);

    public void SetBlocked(bool value) => _isBlocked = value;

    public void PlayFeedback()
    {
        if (CanAct)
            _signalBus?.Fire(new SignalPlayFeedback(Feedback));
    }

    public void Activate()
    {
        if (_isBlocked || !CanAct)
            return;
        SetActive(true);
        _delayTween.Kill();
        if (LifeTime >= 0)
            _delayTween = _tweens?.RealDelay(LifeTime, Deactivate).TiedTo(this) ?? default;
    }

    public void Deactivate()
    {
        if (!_isBlocked && CanAct)
            SetActive(false);
    }

    /// <summary>Restarts everything that plays when the objects appear.</summary>
    public void DeactivateAndActivate()
    {
        Deactivate();
        Activate();
    }

    private void SetActive(bool isActive)
    {
        foreach (var thing in objects)
            thing.IsActive = isActive;
    }
}
