/*
 * Checks how ToFormatNumber shortens numbers for display.
 */
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Ui;

public sealed class NumberTests
{
    /// <summary>
    /// Digits are cut, not rounded: 99999 gives 99.9K, and 1099 gives 1K because a zero decimal is
    /// dropped.
    /// </summary>
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999, "999")]
    [InlineData(-5000, "-5000")]
    [InlineData(1000, "1K")]
    [InlineData(1099, "1K")]
    [InlineData(1250, "1.2K")]
    [InlineData(99999, "99.9K")]
    [InlineData(999999, "999.9K")]
    [InlineData(1000000, "1M")]
    [InlineData(int.MaxValue, "2.1B")]
    [InlineData(long.MaxValue, "9.2QUINT")]
    public void LargeNumbersAreShortAndNeverRoundedUp(long value, string text) => Assert.Equal(text, value.ToFormatNumber());
}
