using Keepshore.Engine.Logging;
using R3;
using Xunit;

namespace Keepshore.Engine.Tests.Logging;

public sealed class LogTests
{
    /// <summary>As when the terminal's output goes to a file on a full disk.</summary>
    [Fact]
    public void AListenerThatFailsEachTimeIsReportedOnceToTheOthers()
    {
        var log = new Log();
        // Its listeners are streams too.
        log.HearStreams();
        var lines = new List<string>();
        using var broken = log.Entries.Subscribe(static _ => throw new IOException("disk full"));
        using var sound = log.Entries.Subscribe(entry => lines.Add(entry.Text));

        log.Info("first");
        log.Info("second");

        Assert.Equal(["[LogTests] IOException: disk full", "first", "[LogTests] IOException: disk full", "second"], lines);
    }
}
