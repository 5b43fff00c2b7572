using Keepshore.Game.Debug;
using Keepshore.UnderFire;
using Xunit;

namespace Keepshore.Game.Tests.Debug;

/// <summary>The prices and times of the first chapter, and its peace, seen by somebody who plays it.</summary>
public sealed class RoadTests
{
    [Fact]
    public void WhoeverWantsToGetOnHasEachBuildingAboutWhenItIsPlannedAndNothingIsLostOnTheWay()
    {
        using var game = new WindowlessGame(new MemoryFileStore());
        var (ledger, intrusions) = (new Ledger(), new Intrusions(game.Application.Project, game.Loop.Clock));
        game.ArriveHome();
        ledger.Open(game.Application.Services, game.Loop.Scene);
        Assert.All(Road.Play(game), static step => Assert.InRange(step.Minutes, step.Planned * .5f - .1f, step.Planned * 1.5f));
        Assert.Empty(ledger.FindFaults().Concat(intrusions.FindFaults()));
        Assert.Empty(game.Faults);
    }
}
