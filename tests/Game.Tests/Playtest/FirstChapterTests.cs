using Keepshore.Playtest.Harness;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using Keepshore.UnderFire;
using Xunit;

namespace Keepshore.Game.Tests.Playtest;

/// <summary>Plays the first chapter to check its times and its goods.</summary>
public sealed class FirstChapterTests
{
    [Fact]
    public void AnEagerPlayerLosesNoGoodsAtHomeAndConquersTheFirstIslandOnTime()
    {
        using var game = new WindowlessGame(new MemoryFileStore());
        var ledger = new Ledger();
        game.ArriveHome();
        ledger.Open(game.Application.Services, game.Loop.Scene);
        var play = new Playthrough(game.Player, () => game.Application.Services, PlayStyle.Eager);
        play.Prepare();
        Assert.Empty(ledger.FindFaults());
        play.TakeIsland();
        Assert.All(Schedule.Compare(play.Diary), static stage => Assert.InRange(stage.Minutes, stage.Planned * .5f - .1f, stage.Planned * 1.5f));
        Assert.InRange(play.Diary.FindLongestPause(play.Diary.Minute).Minutes, 0, 3);
        Assert.Empty(game.Faults);
    }
}
