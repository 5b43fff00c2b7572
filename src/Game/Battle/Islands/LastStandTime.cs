using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Counts down the time that a hero without soldiers has, which gets shorter with each fallen raider.</summary>
public sealed class LastStandTime(GameConfig config, TweenSystem tweens, Lifetime lifetime)
{
    /// <summary>Seconds by which each fallen raider shortens the next countdown.</summary>
    private const float Penalty = 2;

    private readonly Subject<float> _onChange = new();
    private Tween _countdown;

    /// <summary>Emits the remaining seconds when the countdown starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    /// <summary>Duration of the next countdown, in seconds.</summary>
    public float Next { get; private set; } = config.defeatTravelDelayTime;

    /// <param name="seconds">Duration of this countdown.</param>
    public void Start(float seconds, Action end)
    {
        _countdown = tweens.RealDelay(seconds, end).TiedTo(lifetime);
        _onChange.OnNext(seconds);
    }

    public void Stop()
    {
        _countdown.Kill();
        _onChange.OnNext(0);
    }

    /// <summary>Shortens the next countdown after the fall of a raider.</summary>
    public void Shorten() => Next -= Penalty;

    /// <summary>Gives the next countdown the full time.</summary>
    public void Reset() => Next = config.defeatTravelDelayTime;
}
