/*
 * Checks how signals travel between a project bus and the level bus built on it. A signal fired on
 * either one reaches handlers of both, in the order in which they subscribed. Hear records a
 * handler's name and the signal's number, such as "a1", before it runs an optional action.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Composition;

public sealed class SignalBusTests
{
    private readonly SignalBus _project = new();
    private readonly SignalBus _level;
    private readonly List<string> _calls = [];

    public SignalBusTests() => _level = new SignalBus(_project);

    /// <summary>
    /// During Ring 1 handler a removes leaving and adds late, and neither gets that signal: one is
    /// gone before its turn, the other came after the firing. Setting leaving to null makes a
    /// return early on Ring 2, which late does hear.
    /// </summary>
    [Fact]
    public void ASignalReachesThoseSubscribedBeforeItAndStillSubscribed()
    {
        IDisposable? leaving = null;
        Hear(_project, "a", () =>
        {
            if (leaving is null)
                return;
            leaving.Dispose();
            leaving = null;
            Hear(_level, "late");
        });
        leaving = Hear(_level, "leaving");
        Hear(_level, "b");

        _level.Fire(new Ring(1));
        Assert.Equal(["a1", "b1"], _calls);

        _calls.Clear();
        _project.Fire(new Ring(2));
        Assert.Equal(["a2", "b2", "late2"], _calls);
    }

    /// <summary>
    /// The nested Ring 2 reaches b before "back" is added, and b gets Ring 1 last. The filter on 1
    /// keeps the handler from answering its own Ring 2 without end.
    /// </summary>
    [Fact]
    public void ASignalFiredByAHandlerIsDeliveredBeforeTheHandlerContinues()
    {
        _level.GetStream<Ring>().Where(ring => ring.Number == 1).Subscribe(_ =>
        {
            _level.Fire(new Ring(2));
            _calls.Add("back");
        });
        Hear(_level, "b");

        _level.Fire(new Ring(1));

        Assert.Equal(["b2", "back", "b1"], _calls);
    }

    /// <summary>
    /// A stream taken before Dispose gives nothing to later subscribers, while Fire on the disposed
    /// level still reaches the project.
    /// </summary>
    [Fact]
    public void SubscriptionsOfALevelEndWithIt()
    {
        Hear(_project, "project");
        Hear(_level, "level");
        var kept = _level.GetStream<Ring>();

        _level.Dispose();
        kept.Subscribe(_ => _calls.Add("after"));
        _level.Fire(new Ring(1));

        Assert.Equal(["project1"], _calls);
    }

    /// <summary>
    /// The name is recorded before the action throws, and "a2" shows that the exception did not end
    /// the subscription.
    /// </summary>
    [Fact]
    public void AnExceptionOfAHandlerIsLoggedAndDoesNotStopOthers()
    {
        var log = new Log();
        log.HearStreams();
        var lines = new List<string>();
        log.Entries.Subscribe(entry => lines.Add(entry.Text));
        Hear(_level, "a", () => int.Parse("broken"));
        Hear(_level, "b");

        _level.Fire(new Ring(1));
        _level.Fire(new Ring(2));

        Assert.Equal(["a1", "b1", "a2", "b2"], _calls);
        Assert.Equal(2, lines.Count);
        Assert.StartsWith("[SignalBusTests] FormatException", lines[0]);
    }

    [Fact]
    public void FiringAllocatesNothing()
    {
        int sum = 0;
        _project.GetStream<Ring>().Subscribe(ring => sum += ring.Number);
        // This Fire keeps one-time allocations out of the measurement and is the 1 in the sum of
        // 1001.
        _level.Fire(new Ring(1));

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            _level.Fire(new Ring(1));

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(1001, sum);
    }

    private IDisposable Hear(SignalBus bus, string name, Action? then = null) => bus.GetStream<Ring>().Subscribe(ring =>
    {
        _calls.Add(name + ring.Number);
        then?.Invoke();
    });

    private readonly record struct Ring(int Number);
}
