using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Services;

/// <summary>
/// Reports when the game stood still for some seconds (ANR: application not responding). It notices this in the next step, since nothing can be reported
/// before. A machine that slept, and a system clock that is set forward, look the same.
/// </summary>
public sealed class AnrWatcher(WindowState window, LevelSwitch levels, SignalBus signals, Clock clock, Lifetime lifetime, Log log) : ITickable
{
    /// <summary>Minimum duration of a freeze that is reported.</summary>
    private static readonly TimeSpan MinFreeze = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan TestFreeze = TimeSpan.FromSeconds(5);

    private bool _isEnabled;

    /// <summary>Time of the last step; null when the next one may come late.</summary>
    private DateTime? _last;

    public void SetEnable()
    {
        log.Info($"[{nameof(AnrWatcher)}] {nameof(SetEnable)}");
        _isEnabled = true;
        // Without the focus the window makes no steps, and a new level may take long to build.
        window.FocusChanged.Subscribe(_ => _last = null).TiedTo(lifetime);
        levels.Unloaded.Subscribe(_ => _last = null).TiedTo(lifetime);
    }

    /// <summary>Stops the game for a test.</summary>
    public void EmitANR()
    {
        log.Info($"[{nameof(AnrWatcher)}] {nameof(EmitANR)}");
        SpinWait.SpinUntil(static () => false, TestFreeze);
    }

    public void Tick()
    {
        if (!_isEnabled)
            return;
        var now = clock.UtcNow;
        if (now - _last >= MinFreeze)
        {
            log.Error($"[{nameof(AnrWatcher)}] {(now - _last)!.Value.TotalSeconds:0.0} s without a step in {levels.Active}");
            signals.SendAnalytics("bb_detected");
        }
        _last = now;
    }
}
