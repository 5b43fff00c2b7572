/*
 * Checks the weighted random choice and the text tables of the utilities, each with small inputs
 * whose results can be worked out by hand.
 */
using Keepshore.Game.Services.Utilities;
using Xunit;

namespace Keepshore.Game.Tests.Services;

public sealed class UtilitiesTests
{
    [Fact]
    public void ChanceFollowsTheWeights()
    {
        var random = new Random(1);
        string[] things = ["never", "a", "bbb"];
        // The weights are 0, 1 and 3, so "a" should be drawn in a quarter of 4000 cases, about
        // 1000. The fixed seed makes the result repeatable.
        var drawn = Enumerable.Range(0, 4000).Select(_ => things.GetRandomByWeight(static thing => thing == "never" ? 0 : thing.Length, random)).ToList();
        Assert.DoesNotContain("never", drawn);
        Assert.InRange(drawn.Count(static thing => thing == "a"), 900, 1100);
        // Without any positive weight, or without items, there is nothing to choose and the result
        // is null.
        Assert.Null(things.GetRandomByWeight(static _ => 0, random));
        Assert.Null(Array.Empty<string>().GetRandomByWeight(static _ => 1, random));
    }

    [Fact]
    public void TablesHaveAlignedColumns()
    {
        var table = new TablePrinter("Id", "Name");
        // The third cell has no column and is dropped, while a missing cell is left blank. The
        // longest cell sets the width.
        table.Push("castle_1", "Castle", "dropped");
        table.Push("x");
        Assert.Equal("| Id       | Name   | \n|----------+--------\n| castle_1 | Castle | \n| x        |        | \n", table.Print());
    }
}
