using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Counts down the time that a hero without soldiers has, which gets shorter with each fallen raider.</summary>
public sealed class LastStandTime(GameConfig config, TweenSystem tweens, Lifetime lifetime)
{
    /// <summary>Seconds by which each fallen raider shortens the next countdown.</summary>
    private const float Penalty = 2;

    private readonly Subject<float> _onChange = new();
    private Tween _countdown;

    /// <summary>Duration of the next countdown, in seconds.</summary>
    private float _next = config.defeatTravelDelayTime;

    /// <summary>Emits the remaining seconds when the countdown starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    public void Start(Action end)
    {
        _countdown = tweens.RealDelay(_next, end).TiedTo(lifetime);
        _onChange.OnNext(_next);
    }

    public void Stop()
    {
        _countdown.Kill();
        _onChange.OnNext(0);
    }

    /// <summary>Shortens the next countdown after the fall of a raider.</summary>
    public void Shorten() => _next -= Penalty;

    /// <summary>Gives the next countdown the full time.</summary>
    public void Reset() => _next = config.defeatTravelDelayTime;
}
