using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>A town works and trades for twenty minutes without battles. The hero only walks from pile to pile and delivers goods.</summary>
public sealed class TownTradeTests : IDisposable
{
    /// <summary>Length of the test, and of the periods at its beginning and its end whose sales are compared.</summary>
    private const int Minutes = 20, ComparedMinutes = 8;

    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);

    [Fact]
    public void SalesStaySteadyAndNobodyIsStuck()
    {
        _game.Arrive();
        Reader.Follow(_game.Services, _game.Loop.Tweens, 1);
        _game.Get<IPlayerService>().Player.SetLevel(12);
        foreach (string id in (string[])["Castle", "BuildingGateNorth", "BuildingHouse2", "BuildingCounter", "BuildingCashier", "BuildingQuarry",
            "BuildingFarm", "BuildingBakery", "BuildingCarter"])
            _game.Building(id).LevelUp(id switch { "BuildingHouse2" => 4, "Castle" => 3, _ => 1 });
        var (tent, counter, cashier) = (_game.Building("BuildingTradeTent").Entity.TradeTent.Data,
            _game.Building("BuildingCounter").Entity.Counter.Data, _game.Building("BuildingCashier").Entity.Cashier.Data);
        // Sales in each minute. The last round may end later.
        var (atTent, atCashier) = (new int[Minutes + 2], new int[Minutes + 2]);
        // The first customers have to arrive.
        _game.Wait(20);
        double start = _game.Loop.Clock.Realtime;
        int Minute() => (int)((_game.Loop.Clock.Realtime - start) / 60);
        tent.OnPurchaseProcessComplete.Subscribe(_ => atTent[Minute()]++);
        cashier.OnPurchaseProcessComplete.Subscribe(_ => atCashier[Minute()]++);
        TriggerZone[] round = [counter.CollectTriggerZone, PileZone("BuildingCashier"), PileZone("BuildingBakery"), PileZone("BuildingWoodcutter"),
            PileZone("BuildingSawmill"), tent.CollectTriggerZone, PileZone("BuildingTradeTent"), PileZone("BuildingQuarry")];
        while (Minute() < Minutes)
        {
            GoRound(round);
            AssertHeldPlacesAreUsed(tent.LevelData[0].CharacterFormation, cashier.LevelData[0].CharacterFormation);
        }
        AssertSteady(atTent, minPerMinute: 8);
        AssertSteady(atCashier, minPerMinute: 4);
        // Five guests live in the second house at this level.
        Assert.True(counter.BotsPoints.Characters.Count <= 5);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Visits all zones, and checks that everyone but the sellers has moved in the meantime, has a load for which there is no room, or asks for goods that the
    /// counter lacks.
    /// </summary>
    private void GoRound(TriggerZone[] round)
    {
        _game.Set(("Wood", 500), ("Planks", 500), ("Stone", 500), ("Fish", 500), ("Bread", 500));
        var unmoved = _game.Get<ICharactersController>().Bots.Where(static bot => bot.Object.Get<CcSeller>() is null)
            .ToDictionary(static bot => bot, static bot => bot.Transform.Position);
        foreach (var zone in round)
        {
            _game.Player.StopIn(zone);
            _game.Wait(2);
            foreach (var (bot, place) in unmoved)
            {
                if (bot.Transform.Position != place || bot.Object.Find<UiStorageErrorView>() is not null
                    || bot.Object.Get<CcCounterTrader>()?.UiMarketTradeView.isErrorRoot.IsActive == true)
                    unmoved.Remove(bot);
            }
        }
        Assert.Empty(unmoved.Select(static each => $"{each.Key.Object.Name} at {each.Value}"));
    }

    private void AssertHeldPlacesAreUsed(params CharacterFormation[] queues)
    {
        foreach (var queue in queues)
            Assert.All(queue.Characters, character => Assert.Equal(queue, character.Object.Require<Customer>().UsedCharacterFormation));
    }

    private static void AssertSteady(int[] sales, int minPerMinute)
    {
        int first = sales[..ComparedMinutes].Sum();
        Assert.True(first >= minPerMinute * ComparedMinutes, string.Join(' ', sales));
        Assert.InRange(sales[(Minutes - ComparedMinutes)..Minutes].Sum(), .9 * first, 1.1 * first);
    }

    private TriggerZone PileZone(string id) => _game.Building(id).Entity.BuildingCollectionZone.Data.CollectTriggerZone;
}
