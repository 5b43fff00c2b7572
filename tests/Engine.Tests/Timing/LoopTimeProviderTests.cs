/*
 * Checks that R3 intervals on the game timers advance with the steps of a loop.
 */
using Keepshore.Engine.Loop;
using Keepshore.Engine.Timing;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Timing;

public sealed class LoopTimeProviderTests
{
    [Fact]
    public void ATimerWithAPeriodBelowAStepFiresOncePerStepAndDelaysNoOther()
    {
        var loop = new GameLoop();
        var end = TestContext.Current.CancellationToken;
        var (ticks, steps) = (0, new List<long>());
        using var fast = Observable.Interval(TimeSpan.FromMilliseconds(2), loop.Clock.GameTimers, end).Subscribe(_ => ticks++);
        using var slow = Observable.Interval(TimeSpan.FromSeconds(1), loop.Clock.GameTimers, end).Subscribe(_ => steps.Add(loop.Clock.Step));

        // A period of 2 milliseconds fits about eight times into a step of 1/60 second but counts
        // once, so 180 steps give 180 ticks.
        loop.Step(3 * Clock.StepsPerSecond);

        Assert.Equal(3 * Clock.StepsPerSecond, ticks);
        Assert.Equal([60, 120, 180], steps);
    }
}
