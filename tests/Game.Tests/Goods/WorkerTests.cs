/*
 * Runs the town's buildings in simulated time and checks what their workers gather, carry and
 * show. A test levels up buildings through `_town`, lets `_town.Game` run for a while or until a
 * condition holds, and then reads the workers' stacks and the piles' stocks. Time has to pass
 * between levelling up and asking for a worker, which is why Employ waits before it returns one.
 * PileOf finds the pile of a building, and Empty clears it so that a waiting worker can go on.
 * xUnit creates an instance for each test, so a town is never shared between tests.
 */
using System.Numerics;
using Keepshore.Engine;
using Keepshore.Engine.Timing;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>Workers and carriers of the town's buildings.</summary>
public sealed class WorkerTests : IDisposable
{
    private readonly Town _town = new();

    /// <param name="perMinute">Expected number of units. The actual one varies with the length of the worker's walks.</param>
    [Theory]
    [InlineData("BuildingWoodcutter", 1, 24)]
    [InlineData("BuildingWoodcutter", 6, 135)]
    [InlineData("BuildingQuarry", 1, 20)]
    [InlineData("BuildingQuarry", 6, 105)]
    [InlineData("BuildingFarm", 1, 30)]
    [InlineData("BuildingFarm", 5, 120)]
    [InlineData("BuildingWeir", 1, 9)]
    [InlineData("BuildingWeir", 5, 21)]
    public void AWorkersYieldMatchesTheLevelOfHisBuilding(string building, int level, int perMinute)
    {
        _town[building].LevelUp(level);
        var stock = PileOf(building).Stock;
        // Without a limit the pile can't fill up, so only the worker's speed decides the result.
        stock.Limit = long.MaxValue;
        // The first minute isn't measured. It only has to show that something arrives at the pile.
        _town.Game.Wait(60);
        Assert.True(stock.Total > 0, "Nothing was gathered. Does anything grow at the place with the worker's tag?");
        var worker = _town[building].Object.Get<IBotCreator>()!.GetBots()[0];
        long before = Gathered();
        _town.Game.Wait(240);
        // 240 seconds are four minutes, hence the division. For 24 per minute, anything from 19.2
        // to 30 passes.
        Assert.InRange((Gathered() - before) / 4f, perMinute * .8f, perMinute * 1.25f);

        // Units on the worker's back count too. Otherwise a load that is under way at the start or
        // the end would distort the difference.
        long Gathered() => stock.Total + worker.Stack.Sum(static piece => piece.currencyAmount!.Amount);
    }

    [Fact]
    public void TheLargestSawmillHasAWoodcutterWhoFeedsIt()
    {
        var mill = _town["BuildingSawmill"];
        mill.LevelUp(5);
        _town.Game.Wait(5);
        // The list is fetched once and read again later, so it has to be a live one that shows the
        // woodcutter when he arrives.
        var workers = mill.Object.Get<IBotCreator>()!.GetBots();
        Assert.Empty(workers);
        mill.LevelUp(6);
        _town.Game.StepUntil(() => workers.Count > 0, "the woodcutter");
        float blow = workers[0].DamageObjects;
        Assert.True(blow > 0);
        _town["BuildingBlacksmithUnlock"].LevelUp(1);
        Assert.Equal(blow, workers[0].DamageObjects);
        var planks = PileOf("BuildingSawmill").Stock;
        _town.Game.StepUntil(() => planks["Planks"] >= 10, "planks");
        // Equal numbers mean that nothing but planks lies on the pile, so the wood went into the
        // machine.
        Assert.Equal(planks.Total, planks["Planks"]);
        // The machine has no room for the coins of a golden pine, with which he would wait there for ever.
        var worker = Assert.Single(workers);
        Assert.Equal(["Wood"], worker.Object.Require<CcResourceHarvest>().AllowedResources);

        // The blacksmith sharpens his axe.
        mill.LevelUp(5);
        // The worker is the same object as before. The blacksmith's second level must therefore
        // reach a woodcutter who is already at work.
        Assert.Equal(blow, worker.DamageObjects);
        _town["BuildingBlacksmithUnlock"].LevelUp(2);
        Assert.True(worker.DamageObjects > blow);
    }

    /// <summary>His axe also hits a golden pine beside his tree. The machine has no room for its coins.</summary>
    [Fact]
    public void TheSawmillsWoodcutterPutsCoinsOntoThePile()
    {
        var mill = _town["BuildingSawmill"];
        mill.LevelUp(6);
        var workers = mill.Object.Get<IBotCreator>()!.GetBots();
        _town.Game.StepUntil(() => workers.Count > 0, "the woodcutter");
        // Hands him the coins directly, so the test needn't wait until his axe happens to hit a
        // golden pine.
        workers[0].Gather(_town.Game.MakeAmount("RegularCoins", 10), workers[0].Transform.Position);
        _town.Game.StepUntil(() => PileOf("BuildingSawmill").Stock["RegularCoins"] == 10, "the coins on the pile");
        _town.Game.StepUntil(() => workers[0].Stack.Count > 0, "new wood");
    }

    /// <summary>The woodcutter comes after the price was shown.</summary>
    [Fact]
    public void ThePriceAtTheBlacksmithSaysHowStrongTheSawmillsWoodcutterBecomes()
    {
        const string Smith = "BuildingBlacksmithUnlock";
        _town[Smith].LevelUp(1);
        _town["BuildingSawmill"].LevelUp(6);
        _town.Restart();
        _town.StopIn(_town.UpgradeZone(Smith));
        // The list starts with level 1, so index 1 is level 2, the one that the blacksmith's zone
        // offers next.
        float strength = _town.Config.GetKeepsTableData().GetBotDamageData()[Smith][1];
        Assert.EndsWith($"▶\u00A0{strength}", ((CanvasBuild)_town.UpgradeZone(Smith).CanvasTriggerZone!).Gain.Text);
    }

    [Fact]
    public void AWorkerWaitsAtAFullPileAndShowsASign()
    {
        var worker = Employ("BuildingWoodcutter");
        var pile = PileOf("BuildingWoodcutter");
        var full = worker.Object.Find<UiStorageErrorView>(alsoInactive: true)!;
        // Room for ten units is left, so it is the worker's own delivery that fills the pile.
        pile.Stock.Receive("Wood", pile.Stock.Limit - 10);
        _town.Game.StepUntil(full.IsShow, "a full pile");
        Assert.True(pile.Stock.IsFull);
        var place = worker.Transform.Position;
        int load = worker.Stack.Count;
        _town.Game.Wait(20);
        Assert.Equal(load, worker.Stack.Count);
        Assert.InRange(Vector3.Distance(place, worker.Transform.Position), 0, .1f);
        Assert.InRange(place.FlatDistanceTo(pile.StockZone.Transform.Position), .5f, 2.5f);

        Empty(pile);
        // He first has to unload what he kept and choose a new tree. Only then is the sign
        // expected to be gone.
        _town.Game.StepUntil(() => worker.IsEmptyStack() && worker.Blackboard.ResourceObject.Present is not null, "new work");
        Assert.False(full.IsShow());
    }

    [Fact]
    public void AWorkerWithoutResourcesShowsWhatIsMissing()
    {
        var worker = Employ("BuildingWoodcutter");
        var missing = worker.Object.Find<UiStockErrorView>(alsoInactive: true)!;
        _town.Game.StepUntil(() => worker.Blackboard.ResourceObject.Present is not null, "a tree");
        Assert.False(missing.IsShow());
        // The trees go after he has chosen one, so he loses his present target as well as every
        // other source of wood.
        foreach (var tree in _town.Game.Loop.Scene.FindAll<CollectedResource>().Where(static tree => tree.CollectedCurrency?.Id == "Wood"))
            tree.Object.Destroy();
        _town.Game.StepUntil(missing.IsShow, "the sign");
        Assert.True(worker.IsEmptyStack());
    }

    /// <summary>
    /// No time passes between the two level-ups. There must still be a single worker, with the
    /// strength of level 2 (index 1), and a restart must not add another.
    /// </summary>
    [Fact]
    public void ABuildingHasOneWorkerAfterTwoQuickLevelUps()
    {
        var house = _town["BuildingWoodcutter"];
        house.LevelUp();
        house.LevelUp();
        _town.Game.Wait(3);
        var worker = Assert.Single(house.Object.Get<IBotCreator>()!.GetBots());
        Assert.Equal(_town.Config.GetKeepsTableData().GetBotDamageData()["BuildingWoodcutter"][1], worker.DamageObjects);

        _town.Restart();
        _town.Game.Wait(2);
        Assert.Single(_town["BuildingWoodcutter"].Object.Get<IBotCreator>()!.GetBots());
    }

    [Fact]
    public void GrainBecomesBreadWithoutTheHero()
    {
        var carrier = Employ("BuildingCarter");
        var missing = carrier.Object.Find<UiStockErrorView>(alsoInactive: true)!;
        _town["BuildingBakery"].LevelUp();
        _town.Game.StepUntil(missing.IsShow, "a carrier without work");
        // Only the effect of the call matters here: the farm gets its worker, and grain begins to
        // arrive.
        Employ("BuildingFarm");
        _town.Game.StepUntil(() => !carrier.IsEmptyStack(), "grain on his back");
        Assert.False(missing.IsShow());
        _town.Game.StepUntil(() => PileOf("BuildingBakery").Stock["Bread"] >= 3, "bread");

        // When the bakery is full, the carrier waits there and keeps his load.
        PileOf("BuildingBakery").Stock.Receive("Bread", 10000);
        var full = carrier.Object.Find<UiStorageErrorView>(alsoInactive: true)!;
        _town.Game.Wait(50);
        _town.Game.StepUntil(full.IsShow, "a carrier who waits for room");
        Empty(PileOf("BuildingBakery"));
        _town.Game.StepUntil(() => carrier.IsEmptyStack(), "room in the bakery");
    }

    /// <summary>A piece of a large pile may be more than the bakery has room for.</summary>
    [Fact]
    public void ACarrierTakesNoMoreThanThereIsRoomFor()
    {
        var carrier = Employ("BuildingCarter");
        foreach (string id in (string[])["BuildingBakery", "BuildingFarm"])
            _town[id].LevelUp();
        PileOf("BuildingFarm").Stock.Receive("Grain", 2000);
        var bakery = _town["BuildingBakery"].Object.Find<StockIntake>(alsoInactive: true)!.Stock;
        long most = 0;
        for (int i = 0; i < 60 * Clock.StepsPerSecond; i++)
        {
            _town.Game.Step();
            long load = carrier.Stack.Sum(static piece => piece.currencyAmount!.Amount);
            // Checked after every step for a minute, in units rather than pieces, because one
            // piece can stand for several units.
            Assert.InRange(load, 0, bakery.Room("Grain"));
            most = Math.Max(most, load);
        }
        // The lower bound keeps the test from passing with a carrier who never took anything.
        Assert.InRange(most, 20, 40);
    }

    [Fact]
    public void ACarriersLoadIsBackOnItsPileAfterARestart()
    {
        var carrier = Employ("BuildingCarter");
        _town["BuildingBakery"].LevelUp();
        _town["BuildingFarm"].LevelUp();
        PileOf("BuildingFarm").Stock.Receive("Grain", 40);
        // Part of the 40 units is now off the pile, which is the state that the restart has to
        // survive.
        _town.Game.StepUntil(() => carrier.Stack.Count > 5, "grain on his back");
        _town.Game.Restart();
        var started = _town.Game.RecordSignals<SignalLevelStart>();
        _town.Game.StepUntil(() => started.Count > 0, "the start");
        // Read as soon as the level starts, before he has had time to fetch grain again. Exactly
        // 40 means that nothing was lost or doubled.
        Assert.Equal(40, PileOf("BuildingFarm").Stock["Grain"]);
    }

    public void Dispose() => _town.Dispose();

    private static void Empty(OcCollectionZone pile)
    {
        // Walks over a copy, because taking goods changes the stock during the loop.
        foreach (var (good, units) in pile.Stock.Goods.ToArray())
            pile.Stock.Take(good, units);
    }

    /// <summary>
    /// Returns the first worker of the building, who must have appeared within a second. Without
    /// one, the index fails.
    /// </summary>
    private CharacterView Employ(string building)
    {
        _town[building].LevelUp();
        _town.Game.Wait(1);
        return _town[building].Object.Get<IBotCreator>()!.GetBots()[0];
    }

    private OcCollectionZone PileOf(string building) => _town[building].Object.Require<OcCollectionZone>();
}
