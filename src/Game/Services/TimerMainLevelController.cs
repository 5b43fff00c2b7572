using System.Globalization;
using Keepshore.Engine.Storage;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Services;

/// <summary>The play clock: counts the seconds played at home, over all runs.</summary>
public interface ITimerMainLevelController
{
    Observable<long> OnUpdateTimePassedSeconds { get; }

    long TimePassedSeconds { get; }

    /// <summary>
    /// Returns the seconds between now and a saved value of <see cref="TimePassedSeconds"/>, which can lie in the future if the count was lost.
    /// </summary>
    long SecondsSince(long moment) => Math.Abs(TimePassedSeconds - moment);
}

/// <inheritdoc cref="ITimerMainLevelController"/>
public sealed class TimerMainLevelController(
    SignalBus signals, ISceneController scenes, IApplicationState state, Preferences preferences, Clock clock, Lifetime lifetime)
    : ITimerMainLevelController, IInitializable
{
    private const string TimePassedSecondsPrefsFlag = "TimePassedSeconds";

    private readonly Subject<long> _updated = new();
    private long? _passed;

    public Observable<long> OnUpdateTimePassedSeconds => _updated;

    public long TimePassedSeconds
        => _passed ??= long.TryParse(preferences.GetString(TimePassedSecondsPrefsFlag), CultureInfo.InvariantCulture, out long stored) ? stored : 0;

    public void Initialize()
    {
        if (!scenes.IsTravelLevel)
            signals.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => Start()).TiedTo(lifetime);
    }

    private void Start()
        => Observable.Interval(TimeSpan.FromSeconds(1), clock.GameTimers).Subscribe(_ => Count()).TiedTo(lifetime);

    private void Count()
    {
        if (state.IsPaused || state.IsApplicationQuit)
            return;
        _passed = TimePassedSeconds + 1;
        preferences.Set(TimePassedSecondsPrefsFlag, TimePassedSeconds.ToString(CultureInfo.InvariantCulture));
        _updated.OnNext(TimePassedSeconds);
    }
}
