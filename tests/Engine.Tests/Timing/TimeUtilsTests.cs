/*
 * Checks time texts and the reset at midnight with fixed values.
 */
using Keepshore.Engine.Timing;
using Xunit;

namespace Keepshore.Engine.Tests.Timing;

public sealed class TimeUtilsTests
{
    /// <summary>
    /// 59.2 seconds are rounded up to a full minute, and 90061 are one day, hour, minute and
    /// second.
    /// </summary>
    [Theory]
    [InlineData(59.2, "01:00")]
    [InlineData(3700, "01:01:40")]
    [InlineData(3600, "01:00:00")]
    [InlineData(90061, "01:01:01:01")]
    public void SpansShowOnlyTheUnitsTheyNeed(double seconds, string text) => Assert.Equal(text, TimeUtils.ToHmsString(seconds));

    /// <summary>
    /// The largest units win: 93785 seconds are 1 day, 2:03:05, and lose the seconds or also the
    /// minutes.
    /// </summary>
    [Theory]
    [InlineData(125, "00:02:05", "02:05")]
    [InlineData(3725, "01:02:05", "01:02")]
    [InlineData(93785, "01:02:03", "01:02")]
    public void FormatsLimitTheNumberOfUnits(int seconds, string threeUnits, string twoUnits)
    {
        var span = TimeSpan.FromSeconds(seconds);
        Assert.Equal((threeUnits, twoUnits), (span.ToTimeFormat(ETimeFormat.DHM_HMS), span.ToTimeFormat(ETimeFormat.DH_HM_MS)));
    }

    /// <summary>
    /// The time has 59 seconds, and a begun minute counts as whole.
    /// </summary>
    [Theory]
    [InlineData(12, 30, 690)]
    [InlineData(23, 59, 1)]
    [InlineData(0, 0, 1440)]
    public void TheDayEndsAtMidnight(int hour, int minute, int minutesLeft)
        => Assert.Equal(minutesLeft, TimeProviderExtensions.GetResetTimeMinute(new DateTime(2026, 3, 1, hour, minute, 59, DateTimeKind.Utc)));

    /// <summary>
    /// The next midnight would lie beyond the range of DateTime.
    /// </summary>
    [Fact]
    public void TheLastDayHasAResetToo()
        => Assert.Equal(DateTime.MaxValue, TimeProviderExtensions.GetResetTime(new DateTime(9999, 12, 31, 12, 0, 0, DateTimeKind.Utc)));
}
