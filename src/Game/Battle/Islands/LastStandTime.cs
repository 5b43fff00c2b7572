using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Counts down the time that a hero without soldiers has.</summary>
public sealed class LastStandTime(GameConfig config, TweenSystem tweens, Lifetime lifetime)
{
    /// <summary>
    /// Number of raiders of whom each brings the full time. A hero who beats more of them alone gets less and less: he can finish a battle, but not win a
    /// whole one.
    /// </summary>
    private const int FullRewards = 4;

    /// <summary>Seconds by which each further raider shortens the time.</summary>
    private const float Penalty = 4;

    private readonly Subject<float> _onChange = new();
    private Tween _countdown;
    private int _beaten;

    /// <summary>Emits the remaining seconds when the countdown starts, and 0 when it stops.</summary>
    public Observable<float> OnChange => _onChange;

    public bool IsRunning => _countdown.IsRunning;

    /// <summary>Whether the hero has beaten a raider alone.</summary>
    public bool IsEarned => _beaten > 0;

    /// <summary>Duration of the next countdown, in seconds.</summary>
    public float Next => config.defeatTravelDelayTime - Penalty * Math.Max(0, _beaten - FullRewards);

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

    /// <summary>Counts raiders whom the hero has beaten alone.</summary>
    public void Reward(int raiders) => _beaten += raiders;

    /// <summary>Forgets the beaten raiders once the hero has soldiers again.</summary>
    public void Reset() => _beaten = 0;
}
