/*
 * Checks the detection of freezes by moving the date forward without running game steps, then
 * reading the error log and the analytics signals.
 */
using Keepshore.Engine.Logging;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class AnrWatcherTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>The date goes on while the game stands still.</summary>
    [Fact]
    public void AFreezeIsReportedOnceUnlessTheGameWasPaused()
    {
        _game.Experiment = new Experiment { Settings = [("bbDetectionEnabled", "yes")] };
        // The experiment is set before the restart, so the game starts with detection switched on.
        _game.Restart();
        _game.Arrive();
        var (errors, sent) = (new List<string>(), _game.RecordSignals<SignalAnalyticsCustomSend>());
        _game.Loop.Log.Entries.Where(static entry => entry.Kind == LogKind.Error).Subscribe(entry => errors.Add(entry.Text));
        // Two seconds are too short for a report, and sixty are excused by the return of the
        // focus. Only the last four count, and the report says 4.0 s, so earlier gaps aren't
        // added.
        foreach (var (seconds, isPaused) in ((int, bool)[])[(2, false), (60, true), (4, false)])
        {
            Assert.Empty(errors);
            _game.Loop.Clock.SkipDate(TimeSpan.FromSeconds(seconds));
            if (isPaused)
                _game.Application.SetFocus(true);
            _game.Step(2);
        }
        Assert.Equal("[AnrWatcher] 4.0 s without a step in game_level_expand", Assert.Single(errors));
        Assert.Single(sent, static signal => signal.EventName == "bb_detected");
    }
}
