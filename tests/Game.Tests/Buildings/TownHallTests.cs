/*
 * Walks the hero to the town hall on the first island, checks the order of the list that opens,
 * and buys the castle's next level from it.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Castle;
using Keepshore.Game.Debug.Scripts;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

public sealed class TownHallTests
{
    [Fact]
    public void TheListShowsWhatStandsFirstAndSellsTheNextLevelOfTheCastle()
    {
        using var game = new GameFixture(begin: PreparedGame.FirstIsland);
        game.Arrive();
        var (window, hall) = (game.Get<UiTownHallUpgradeView>(), game.Get<IBuildingsProvider>().GetTownHallEntity()!);
        var zone = hall.TownHall.Data.ActivateTriggerZone!.Transform.Position;
        game.Give("RegularCoins", 260);
        game.Give("Wood", 120);
        game.WalkTo(zone.X, zone.Z);
        game.StepUntil(window.IsShow, "the list");
        game.Wait(1);
        var items = window.collectionItems.GetItems();
        // Counts only the leading items that are neither ready nor locked, so one out of order
        // would lower the seven.
        Assert.Equal(7, items.TakeWhile(static item => !item.ready.IsActive && !item.locked.IsActive).Count());
        Assert.Contains(items, static item => item.ready.IsActive);
        Assert.True(items[^1].locked.IsActive);

        // Read just before the press, so that the difference of 260 is the price alone.
        long coins = game.Has("RegularCoins");
        game.Press(window.buttonUpgrade);
        Assert.Equal((2, coins - 260), (hall.BuildingView.BuildingView.Level, game.Has("RegularCoins")));
        game.Wait(1);
        // The purchase also closes the list.
        Assert.False(window.IsShow());
    }
}
