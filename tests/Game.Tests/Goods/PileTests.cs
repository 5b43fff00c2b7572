/*
 * Checks how characters carry goods as visible pieces and exchange them with piles and drop zones.
 * The constructor sets up one worker and one pile with six places, which the tests share as
 * fields, and AddZone and Load supply the rest. Two counts must be kept apart throughout: the
 * amount of goods, which must never change by moving it, and the number of pieces that show it.
 * Pieces take time to move, so tests let the game run before they compare amounts.
 */
using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Tests.Characters;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>Characters load and unload goods.</summary>
public sealed class PileTests : IDisposable
{
    private readonly GameFixture _game = new();
    private readonly CharacterView _worker;
    private readonly StockFormation _pile = new();

    public PileTests()
    {
        _game.Arrive();
        _worker = AddWorker(2);
        // Each child is a place for one piece.
        var pile = new SceneObject("Pile", _pile);
        // Six places mean that at most six pieces are visible, however much the pile's stock
        // holds. The pile joins the scene only once it has them.
        for (int i = 0; i < 6; i++)
            pile.Add(new SceneObject($"{i}"));
        _game.Loop.Scene.Add(pile);
    }

    /// <summary>
    /// The room for pieces divides the amount, and the first piece gets the remainder as well. 12
    /// in 5 pieces is 2 each with 2 left over, so the first has 4. 3 in 5 is 0 each, so the first
    /// has all 3.
    /// </summary>
    [Theory]
    // The first piece has the whole amount, and the others only show that there are three.
    [InlineData(3, 5, "3 0 0")]
    [InlineData(12, 5, "4 2 2 2 2")]
    // A worker without room takes nothing.
    [InlineData(12, 0, "")]
    public void AnAmountIsSplitIntoThePiecesThatFit(int amount, int maxPieces, string pieces)
    {
        _worker.Blackboard.MaxStack.Value = maxPieces;
        _worker.DropLootInStackWithVisualClamp(_game.MakeAmount("Grain", amount), default);
        // The sign is 0 for a worker without room and 1 otherwise, so the expected load is nothing
        // or the whole amount.
        Assert.Equal(amount * Math.Sign(maxPieces), Carried(_worker));
        Assert.Equal(pieces, string.Join(' ', _worker.Stack.Select(static piece => piece.currencyAmount!.Amount)));

        _worker.ClearLootFromStack();
        _game.Wait(1);
        Assert.Empty(_worker.Stack);
    }

    [Fact]
    public void TwoWorkersFillAPileUpToItsLimit()
    {
        var other = AddWorker(4);
        Load(_worker, "Grain", 5);
        Load(other, "Wood", 5);
        // Ten units come and eight fit, so two stay with the workers. Both calls return true,
        // because the pile still has room when they are made.
        _pile.Stock.Limit = 8;
        Assert.True(_worker.DropLootInStockZone(_pile));
        Assert.True(other.DropLootInStockZone(_pile));
        _game.Wait(2);
        Assert.Equal((8, 2), (_pile.Stock.Total, Carried(_worker) + Carried(other)));
        // Eight units lie in the pile, but it has only six places to show them.
        Assert.Equal(6, _pile.Count);
        Assert.False(_worker.DropLootInStockZone(_pile));
    }

    [Fact]
    public void OnlyWantedGoodsAreTakenUpToTheMaximumLoad()
    {
        Load(_worker, "Grain", 3);
        _worker.DropLootInStockZone(_pile);
        _game.Wait(1);
        Load(_worker, "Wood", 3);
        _worker.DropLootInStockZone(_pile);
        _game.Wait(1);

        bool isDone = false;
        _worker.Blackboard.MaxStack.Value = 2;
        // The pile has no stone, so the call must refuse at once. The other asks for grain, and
        // although 3 lie there, the worker's limit of 2 decides.
        Assert.False(_worker.DropLootFromStockZone(_pile, currencyIds: ["Stone"]));
        Assert.True(_worker.DropLootFromStockZone(_pile, () => isDone = true, ["Grain"]));
        _game.Wait(1);
        Assert.True(isDone);
        Assert.Equal(["Grain", "Grain"], _worker.Stack.Select(static piece => piece.currencyAmount!.Id));
        Assert.Equal([("Grain", 1), ("Wood", 3)], _pile.Stock.Goods);
    }

    /// <summary>
    /// Six pieces are shared out by amount, but even a single stone among 100 units gets one. A
    /// pile with fewer units than places shows one piece for each unit.
    /// </summary>
    [Theory]
    [InlineData("Wood 35, Planks 35, Stone 30", "Wood 2, Planks 2, Stone 2")]
    [InlineData("Wood 96, Planks 3, Stone 1", "Wood 4, Planks 1, Stone 1")]
    [InlineData("Wood 2, Planks 1", "Wood 2, Planks 1")]
    public void APileShowsItsGoodsInProportion(string goods, string pieces)
    {
        _pile.Restore(goods.Split(", ").Select(good => good.Split(' ')).Select(good => _game.MakeAmount(good[0], long.Parse(good[1]))));
        Assert.Equal(pieces, string.Join(", ", _pile.Stock.Goods.Select(good => $"{good.Good} {_pile.CountOf([good.Good])}")));

        // Taking all pieces one by one neither loses nor creates goods.
        long taken = 0, all = _pile.Stock.Total;
        // Take returns null once the pile is empty, which ends the loop. Pieces may stand for many
        // units, so their amounts are added up instead of counting them.
        while (_pile.Take() is { } piece)
            taken += piece.Amount.Amount;
        Assert.Equal((all, 0, 0), (taken, _pile.Stock.Total, _pile.Count));
    }

    [Fact]
    public void SoldGoodsShrinkAwayWhereasTakenOnesLeaveAtOnce()
    {
        _pile.Restore([_game.MakeAmount("Grain", 4)]);
        _game.Wait(.5f);
        _pile.Take();
        Assert.Equal(3, CountVisible());
        // The pile counts one piece at once, while the two sold ones stay visible until their
        // animation ends, between .1 and .3 seconds later.
        _pile.Stock.Take("Grain", 2);
        _game.Wait(.1f);
        Assert.Equal((1, 3), (_pile.Count, CountVisible()));
        _game.Wait(.2f);
        Assert.Equal(1, CountVisible());

        int CountVisible() => _pile.Object.FindAll<LootAnimation>().Count;
    }

    [Fact]
    public void TheHeroDropsHisLoadWhenHeLeavesTheZoneAndTakesItUpOnlyInside()
    {
        var hero = _game.Get<ICharactersController>().PlayerMain!;
        var (zone, point) = (AddZone(0, -16), new SceneObject("Point"));
        // The place where the load is put down lies to the side of the zone, so the hero can walk
        // by without entering.
        point.Transform.Position = new Vector3(4, 0, -16);
        _game.Loop.Scene.Add(point);
        _game.Loop.Scene.Add(new SceneObject("Drop", new LootDropTriggerZone([zone], [point])));
        _game.WalkTo(0, -16);
        _game.StepUntil(() => hero.HasDropTriggerZoneActive, "the zone");
        Load(hero, "Grain", 4);
        _game.WalkTo(0, -12);
        _game.Wait(2);
        Assert.Empty(hero.Stack);
        WalkPastTheLoad();
        Assert.Empty(hero.Stack);
        // The zone sets this while the hero is inside.
        hero.HasDropTriggerZoneActive = true;
        WalkPastTheLoad();
        Assert.Equal(4, Carried(hero));

        // The way from (5, -13) to (4, -17) passes the point at (4, -16) within about a quarter of
        // a unit, close enough to pick the load up.
        void WalkPastTheLoad()
        {
            _game.WalkTo(5, -13);
            _game.WalkTo(4, -17);
        }
    }

    [Fact]
    public void ADropZoneMovesTheWholeLoadIntoThePurse()
    {
        var hero = _game.Get<ICharactersController>().PlayerMain!;
        // Recording starts before the drop, so that no signal is missed.
        var adverts = _game.RecordSignals<SignalShowInterstitial>();
        var zone = AddZone(0, -16);
        zone.Object.Add(new CurrenciesDropTriggerZone(zone));
        Load(hero, "Grain", 6);
        _game.WalkTo(0, -16);
        _game.StepUntil(() => hero.Stack.Count < 4, "the first pieces");
        // Goods added while the zone is already unloading must be taken too. That makes 6 + 3 = 9
        // units, and still just one advert for the whole visit.
        Load(hero, "Grain", 3);
        _game.Wait(5);
        Assert.Equal((0, 9), (Carried(hero), _game.GetAmount("Grain")));
        Assert.Equal("ad_interstitial_resource_converted", Assert.Single(adverts).Place);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Adds up amounts and not pieces, since some pieces carry several units and others none.
    /// </summary>
    private static long Carried(CharacterView character) => character.Stack.Sum(static piece => piece.currencyAmount!.Amount);

    /// <summary>
    /// The volume notices who enters, and the zone on the same object reacts to it, so both are
    /// needed.
    /// </summary>
    private TriggerZone AddZone(float x, float z)
    {
        var zone = new TriggerZone();
        _game.Loop.Scene.Add(new SceneObject("Zone", new TriggerVolume(Shape.Box(new Vector3(3))), zone)).Transform.Position = new Vector3(x, 0, z);
        return zone;
    }

    private CharacterView AddWorker(float x)
    {
        var worker = new Cast(_game).AddFriend(x, -14, roles: new CcSeller());
        worker.Blackboard.MaxStack.Value = 5;
        return worker;
    }

    /// <summary>Loads pieces of one unit each.</summary>
    private void Load(CharacterView character, string id, int amount)
    {
        int maxStack = character.MaxStack;
        character.Blackboard.MaxStack.Value = character.Stack.Count + amount;
        character.DropLootInStackWithVisualClamp(_game.MakeAmount(id, amount), character.Transform.Position);
        character.Blackboard.MaxStack.Value = maxStack;
    }
}
