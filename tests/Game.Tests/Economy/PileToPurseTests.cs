/*
 * Follows goods from the woodcutter's pile, and once the sawmill's, to the hero, the purse or his
 * back. Put adds goods to the pile without waiting for production, GoTo walks the hero onto the
 * zone where he collects, and Restart closes the game and enters it again from its save. Most
 * checks compare sums over pile, purse and back, so a unit lost or counted twice at any handover
 * shows up.
 */
using System.Numerics;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Platform;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

/// <summary>Goods on a building's pile reach the hero, even if the program is closed or more goods arrive in the meantime.</summary>
public sealed class PileToPurseTests : IDisposable
{
    private readonly GameFixture _game = new(stage: new PreparedGame { Buildings = new() { ["BuildingHouse1"] = 1, ["BuildingTradeTent"] = 1,
        ["BuildingWoodcutter"] = 1 } });

    public PileToPurseTests() => _game.Arrive();

    /// <summary>
    /// Looked up on each access, so a test can go on using it after Restart; an object kept in a
    /// local would belong to the game before.
    /// </summary>
    private OcCollectionZone Pile => _game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data;
    private long WoodInPurse => _game.GetAmount("Wood");

    [Fact]
    public void NoUnitIsLostOrDuplicatedBetweenPileAndPurse()
    {
        long all = WoodInPurse + 50;
        Put("Wood", 50);
        _game.Step(5);
        Restart();
        // This pile has places for 24 pieces.
        Assert.Equal((50, 24), (Pile.Stock.Total, Pile.StockZone.Count));

        GoTo(Pile);
        // Stopping below 30 of 50 interrupts the collection midway, when pieces may be in the air
        // between pile and purse.
        _game.StepUntil(() => Pile.Stock.Total < 30, "half of the pile");
        Restart();
        _game.Step(2);
        // How the units are split depends on the moment of the restart, so only the sum is fixed.
        Assert.Equal(all, WoodInPurse + Pile.Stock.Total);

        // More goods arrive while he collects.
        bool isComplete = false;
        // Subscribed after the last Restart, so that the event comes from the system now running.
        _game.Get<ICollectionZoneExecuteSystem>().OnCollectFromStockComplete.Subscribe(_ => isComplete = true);
        GoTo(Pile);
        _game.StepUntil(() => Pile.Stock.Total < 15, "most of the pile");
        Put("Wood", 7);
        _game.StepUntil(() => isComplete, "an empty pile");
        // The 7 units that came during the collection are part of the same run: the pile is empty
        // when it completes.
        Assert.Equal((0, all + 7), (Pile.Stock.Total, WoodInPurse));
    }

    [Fact]
    public void AFullPileIsReportedOnceAndHoldsMoreAfterAnUpgrade()
    {
        int full = 0;
        _game.Get<ICollectionZoneExecuteSystem>().OnStockZoneFull.Subscribe(_ => full++);
        int capacity = Pile.MaxResourceAmount(1);
        Put("Wood", capacity - 1);
        Assert.Equal((0, false), (full, Pile.UiBuildingFullWarningView!.IsShow()));
        Put("Wood", 1);
        // This unit is one above the limit. It is kept, giving capacity + 1, but does not raise
        // the event again.
        Put("Wood", 1);
        Assert.Equal((1, true), (full, Pile.UiBuildingFullWarningView!.IsShow()));
        // The higher level has room for capacity + 1, so the warning goes away without anything
        // being collected.
        Pile.Entity.Building.LevelUp();
        Assert.Equal((capacity + 1, false), (Pile.Stock.Total, Pile.UiBuildingFullWarningView!.IsShow()));
    }

    [Fact]
    public void CarriedGoodsGoOntoTheBackAndTriggerNoAdvertWithoutRoom()
    {
        var hero = _game.Get<ICharactersController>().PlayerMain!;
        var adverts = _game.RecordSignals<SignalShowInterstitial>();
        // There is no farm yet, but any pile can hold grain.
        Put("Grain", 30);
        _game.Wait(2);
        GoTo(Pile);
        _game.Wait(4);
        Assert.Equal(hero.MaxStack, hero.Stack.Count);
        // The hero's back is full by now and he still stands on the zone; two more seconds there
        // must not add an advert.
        int advertsBefore = adverts.Count;
        _game.Wait(2);
        Assert.Equal(advertsBefore, adverts.Count);
        // A piece can stand for several units, so the amounts are summed and not the pieces.
        Assert.Equal(30, Pile.Stock.Total + hero.Stack.Sum(static piece => piece.currencyAmount!.Amount));
        Restart();
        Assert.Equal(30, Pile.Stock.Total + _game.Get<ICharactersController>().PlayerMain!.Stack.Sum(static piece => piece.currencyAmount!.Amount));
    }

    [Fact]
    public void AfterAMinuteWithoutAdvertsAnEmptiedPileRequestsASecondOne()
    {
        var adverts = _game.RecordSignals<SignalShowInterstitial>();
        _game.Wait(61);
        for (int i = 0; i < 2; i++)
        {
            Put("Wood", 1);
            GoTo(Pile);
            _game.Wait(3);
            // Walking away lets the second round begin with a new arrival at the pile.
            _game.WalkTo(0, -16);
        }
        // Two rounds give three requests: one for each emptied pile, and a single delayed one in
        // between.
        Assert.Equal(["ad_interstitial_event_resource_collected", "ad_interstitial_event_resource_collect_delay", "ad_interstitial_event_resource_collected"],
            adverts.Select(static advert => advert.Place).Where(static place => place.Contains("resource_collect", StringComparison.Ordinal)));
    }

    [Fact]
    public void GoodsMadeAfterAPileWasSentStayOnThePile()
    {
        var mill = _game.Building("BuildingSawmill");
        mill.LevelUp(6);
        mill.Entity.ResourceConverter.Data.Stock.Receive("Wood", 300);
        var (collecting, planks) = (_game.Get<ICollectionZoneExecuteSystem>(), mill.Entity.BuildingCollectionZone.Data);
        _game.StepUntil(() => planks.Stock.Total >= 5, "some planks");
        collecting.Send(planks);
        _game.StepUntil(() => !collecting.IsSending, "the last piece");
        _game.Wait(3);
        // The wood lasts beyond the sending, so planks made after it must still be lying here
        // three seconds later.
        Assert.True(planks.Stock.Total >= 5);
    }

    [Fact]
    public void SavedAmountsOfTheSameGoodAreAddedUpAndUnknownGoodsAreDropped()
    {
        Put("Wood", 1);
        // Extra entries go straight into the save, and the restart then reads them: 1 + 4 + 3 wood
        // make 8, while the 9 of Amber disappear.
        var saved = _game.Save.LevelVo.CollectionStockZone[Pile.Entity.Building.Guid];
        saved.AddRange([new CurrencyAmount(new CurrencyData { Id = "Wood" }, 4), new CurrencyAmount(new CurrencyData { Id = "Amber" }, 9),
            new CurrencyAmount(new CurrencyData { Id = "Wood" }, 3)]);
        Restart();
        Assert.Equal([("Wood", 8)], Pile.Stock.Goods);
    }

    public void Dispose() => _game.Dispose();

    private void Put(string good, long units)
        => Pile.StockZone.Put(_game.MakeAmount(good, units), new Vector3(-16, 2, 5), pieces: 5);

    private void GoTo(OcCollectionZone pile) => _game.WalkTo(pile.CollectTriggerZone.Transform.Position);

    private void Restart()
    {
        _game.Restart();
        _game.Arrive();
    }
}
