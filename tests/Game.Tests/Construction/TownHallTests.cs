/*
 * Walks the hero to the castle's zone, reads the list of buildings that opens there, and buys the
 * next castle level from it. The steps build on each other: the purse holds exactly what is left
 * to pay, so the purchase works once and empties it. After each change in the town the list is
 * opened again through its presenter before it is read.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Castle;
using Keepshore.Game.Construction.Zones;
using Keepshore.Playtest.Players;
using Xunit;

namespace Keepshore.Game.Tests.Construction;

public sealed class TownHallTests
{
    [Fact]
    public void TheListStartsWithFinishedBuildingsAndSellsTheNextCastleLevel()
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland);
        game.Arrive();
        var (window, hall) = (game.Get<UiTownHallUpgradeView>(), game.Get<IBuildingsProvider>().GetTownHallEntity()!);
        var zone = hall.TownHall.Data.ActivateTriggerZone!.Transform.Position;
        // Half of the coins are already paid in the castle's own zone.
        game.Save.LevelVo.UpgradeZoneAccumulated[hall.Building.Guid] = new() { ["RegularCoins"] = 130 };
        // The payment was written straight into the save, so the zone has to load it before the
        // list can subtract it.
        game.Get<IUpgradeTriggerZoneAddedReactiveSystem>().RestoreProgress(hall);
        game.Set(("RegularCoins", 130), ("Wood", 120));
        game.WalkTo(zone);
        game.StepUntil(window.IsShow, "the list");
        game.Wait(1);
        var items = window.collectionItems.GetItems();
        // Counts the items before the first one that is ready or locked, which are the finished
        // buildings.
        Assert.Equal(7, items.TakeWhile(static item => !item.ready.IsActive && !item.locked.IsActive).Count());
        Assert.Contains(items, static item => item.ready.IsActive);
        Assert.True(items[^1].locked.IsActive);
        // Each building names its own unmet requirement: another building, a price, or a level of the player.
        Assert.Equal(["You need: Castle Lv\u00A02", "", "You need: Level\u00A013"],
            [Item("Red house").need.Text, Item("Woodcutter").need.Text, Item("Tavern").need.Text]);
        Assert.NotEmpty(Item("Woodcutter").collectionPrices.GetItems());

        // Nothing is left to pay for a level under construction, but it isn't for sale.
        foreach (bool isInWork in (bool[])[true, false])
        {
            hall.Building.SetHasUpgradeProcess(isInWork);
            game.Get<UiTownHallUpgradeViewPresenter>().Open();
            Assert.Equal((!isInWork, isInWork ? "" : "With stone walls, the way east can be cleared."),
                (window.buttonUpgrade.Object.IsActive, window.textGain.Text));
        }
        // Of 260 coins 130 are already paid, so 130 remain. No wood was paid, so its full 120 is
        // shown.
        Assert.Equal(["130", "120"], window.collectionPrices.GetItems().Select(static price => price.textAmount.Text));
        game.Press(window.buttonUpgrade);
        Assert.Equal((2, 0, 0), (hall.Building.Level, game.GetAmount("RegularCoins"), game.GetAmount("Wood")));
        game.Wait(1);
        Assert.False(window.IsShow());
        game.Get<UiTownHallUpgradeViewPresenter>().Open();
        Assert.StartsWith("Castle Lv 3\nYou need", window.textNeeded.Text, StringComparison.Ordinal);

        // The next level of the fountain is a present.
        game.Building("BuildingFountain").LevelUp();
        game.Get<UiTownHallUpgradeViewPresenter>().Open();
        Assert.Equal("You need: Level\u00A020", window.collectionItems.GetItems().First(static item => item.caption.Text == "Fountain").need.Text);

        // Searches the items read before the purchase, and throws if no caption matches.
        UiTownHallUpgradeItem Item(string name) => items.First(item => item.caption.Text == name);
    }
}
