using System.Numerics;
using Keepshore.Desktop.Devices;
using Xunit;

namespace Keepshore.Desktop.Tests.Devices;

public sealed class QuickClicksTests
{
    /// <summary>On a slow machine, the mouse is elsewhere when a click is known to be missed.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AMissedClickCountsWhereItWas(bool isReportedLater)
    {
        using var clicks = new QuickClicks();
        var (button, price) = (new Vector2(10, 20), new Vector2(300, 400));
        Assert.Null(clicks.Take(1, isReported: false, button));
        Assert.Equal(isReportedLater ? null : button, clicks.Take(0, isReportedLater, price));
        Assert.Null(clicks.Take(0, isReported: false, price));
    }
}
