/*
 * Checks that goods are neither lost nor doubled when a stock reaches its limits or a saved game
 * no longer fits the buildings. The first test uses a bare Stock and a dictionary as its save. The
 * others write goods into the save of a running game, then save, restart and compare the amounts.
 * They do so twice, because goods that are moved but also left in the save would show up again
 * only after the second restart.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class StockTests
{
    [Fact]
    public void NoUnitIsLostOrDuplicatedAtTheLimits()
    {
        // Two limits apply at once, one for each good and one for the sum. Wood stops at its own
        // 10, so the second 8 adds only 2. Planks could have 5, but the sum leaves 12 - 10 = 2.
        var stock = new Stock { Capacity = static good => good == "Wood" ? 10 : 5, Limit = 12 };
        var saved = new Dictionary<string, long>();
        // Each change is saved into the same dictionary, so Save must also drop a good that has
        // run out. Otherwise wood would still be in it at the end.
        stock.OnChange.Subscribe(_ => stock.Save(saved));

        Assert.Equal((8, 2, 0), (stock.Add("Wood", 8), stock.Add("Wood", 8), stock.Add("Wood", 1)));
        Assert.Equal((2, 0), (stock.Add("Planks", 9), stock.Room("Planks")));
        Assert.Equal((10, 0, 0), (stock.Take("Wood", 99), stock.Take("Wood", 1), stock.Take("Fish", 1)));
        Assert.Equal([new("Planks", 2)], saved);

        var later = new Stock { Capacity = static _ => 1, Limit = 12 };
        later.Restore(saved);
        // Restore respects the capacity, so one of the two saved planks stays out.
        Assert.Equal((1, 1), (later["Planks"], later.Total));
        // Receive ignores both limits, unlike Add: 1 + 20 = 21. Room is then 0 rather than
        // negative.
        later.Receive("Planks", 20);
        Assert.Equal((21, 0), (later.Total, later.Room("Planks")));
    }

    [Fact]
    public void GoodsWithoutAPlaceAfterAnUpdateReturnToThePurseOnce()
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        var (iron, level) = (game.GetAmount("Iron"), game.Save.LevelVo);
        // None of these buildings accepts iron, as if an update had changed that.
        Put(level.BuildZoneAccumulated, "BuildingQuarry", 5);
        Put(level.CurrencyGroupCollectedZoneAccumulated, "BuildingTradeTent", 20);
        Put(level.ProductionCurrencyResourceConverterZoneAccumulated, "BuildingSawmill", 100);
        for (int run = 0; run < 2; run++)
        {
            game.Fire(new SignalSaveGame());
            game.Restart();
            game.Arrive();
            game.Wait(1);
            // The purse gains 5 + 20 + 100 = 125 in total, not once more for each run.
            Assert.Equal(iron + 125, game.GetAmount("Iron"));
        }

        // Keeps the other goods that the building has saved, and creates its entry if there is
        // none.
        void Put(Dictionary<string, Dictionary<string, long>> savedBuildings, string building, long units)
        {
            string guid = game.Building(building).Guid;
            if (!savedBuildings.TryGetValue(guid, out var saved))
                savedBuildings.Add(guid, saved = []);
            saved["Iron"] = units;
        }
    }

    /// <summary>The hero carries grain on his back, and could use none in his purse.</summary>
    [Fact]
    public void AFullBakeryKeepsItsGrainWhenAnUpdateMakesItSmaller()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        var bakery = game.Building("BuildingBakery");
        // It doesn't work while its pile is full.
        var pile = bakery.Entity.BuildingCollectionZone.Data.Stock;
        pile.Receive("Bread", pile.Limit);
        long grain = game.GetAmount("Grain");
        game.Save.LevelVo.ProductionCurrencyResourceConverterZoneAccumulated[bakery.Guid] = new() { ["Grain"] = 250 };
        for (int run = 0; run < 2; run++)
        {
            game.Fire(new SignalSaveGame());
            game.Restart();
            game.Arrive();
            Assert.Equal((250, grain), (game.Building("BuildingBakery").Entity.ResourceConverter.Data.Stock["Grain"], game.GetAmount("Grain")));
        }
    }
}
