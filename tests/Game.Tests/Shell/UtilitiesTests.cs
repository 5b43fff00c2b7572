/*
 * Checks small helpers without starting a game: texts for time spans, drawing by weight, a printed
 * table and a colour code.
 */
using Keepshore.Engine.Solids;
using Keepshore.Engine.Timing;
using Keepshore.Game.Shell.Utilities;
using Xunit;

namespace Keepshore.Game.Tests.Shell;

public sealed class UtilitiesTests
{
    /// <summary>
    /// 59.2 seconds are rounded up to a full minute, and 90061 is one day, hour, minute and second.
    /// </summary>
    [Theory]
    [InlineData(59.2, "01:00")]
    [InlineData(3700, "01:01:40")]
    [InlineData(3600, "01:00:00")]
    [InlineData(90061, "01:01:01:01")]
    public void SpansShowOnlyTheUnitsTheyNeed(double seconds, string text) => Assert.Equal(text, TimeUtils.ToHmsString(seconds));

    /// <summary>
    /// 93785 seconds are 1 day, 2 hours, 3 minutes and 5 seconds. From one day on, the short form
    /// means days and hours, so its "01:02" differs in meaning from the one for 3725, hours and
    /// minutes.
    /// </summary>
    [Theory]
    [InlineData(125, "00:02:05", "02:05")]
    [InlineData(3725, "01:02:05", "01:02")]
    [InlineData(93785, "01:02:03", "01:02")]
    public void OffersShowTheLargestUnits(int seconds, string withMinutes, string shorter)
    {
        var span = TimeSpan.FromSeconds(seconds);
        Assert.Equal((withMinutes, shorter), (span.ToTimeFormat(ETimeFormat.DHM_HMS), span.ToTimeFormat(ETimeFormat.DH_HM_MS)));
    }

    [Fact]
    public void ChanceFollowsTheWeights()
    {
        // The weights are 0, 1 and 3, so "a" should come up in a quarter of 4000 draws, about
        // 1000. The fixed seed keeps the result the same in repeated runs.
        var random = new Random(1);
        string[] things = ["never", "a", "bbb"];
        var drawn = Enumerable.Range(0, 4000).Select(_ => things.GetRandomByWeight(static thing => thing == "never" ? 0 : thing.Length, random)).ToList();
        Assert.DoesNotContain("never", drawn);
        Assert.InRange(drawn.Count(static thing => thing == "a"), 900, 1100);
        // Without any weight, or without any items, there is nothing to draw and the result is
        // null.
        Assert.Null(things.GetRandomByWeight(static _ => 0, random));
        Assert.Null(Array.Empty<string>().GetRandomByWeight(static _ => 1, random));
    }

    [Fact]
    public void TablesHaveEvenColumns()
    {
        var table = new TablePrinter("Id", "Name");
        // The third cell has no column and is dropped, while the row with "x" gets a blank second
        // cell.
        table.Push("castle_1", "Castle", "dropped");
        table.Push("x");
        Assert.Equal("| Id       | Name   | \n|----------+--------\n| castle_1 | Castle | \n| x        |        | \n", table.Print());
        Assert.Equal("#7F0AFF", new Colour(0x7F0AFF).ToHexRgb());
    }
}
