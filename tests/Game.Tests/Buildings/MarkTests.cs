/*
 * Drives a simulated hero through a running game and checks when a mark, a trigger zone on the
 * ground, acts for him. Tests that use _mark call Arrive first, which lets the game settle, fills
 * the purse, picks the mark and starts counting its activations; Place and StepAside then work
 * from that mark. Tests that need another stage build a game of their own and leave the shared one
 * alone. Payments are judged by the hero's amounts, deliveries by the stock, and looks by LookOf.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>When a mark serves the hero, for each kind of mark.</summary>
public sealed class MarkTests : IDisposable
{
    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);
    /// <summary>
    /// Null until Arrive has run, so Place and StepAside must not be used before it.
    /// </summary>
    private TriggerZone _mark = null!;
    /// <summary>
    /// Counts from the subscription in Arrive. The test framework creates a new instance for each
    /// case, so it starts at zero each time.
    /// </summary>
    private int _activations;

    /// <summary>
    /// Each entry holds a function instead of a zone, because the zone exists only in the scene of
    /// a game that has arrived. The name serves only the failure messages.
    /// </summary>
    public static TheoryData<string, Func<GameFixture, TriggerZone>> Marks => new()
    {
        { "plot", static game => FindPaid(game, "Build") },
        { "upgrade", static game => FindPaid(game, "Upgrade") },
        { "pile", static game => game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data.CollectTriggerZone },
        { "stall", static game => game.Building("BuildingTradeTent").Entity.TradeTent.Data.CollectTriggerZone },
        { "machine", static game => game.Building("BuildingSawmill").Object.Find<StockIntake>()!.Object.Require<TriggerZone>() },
        { "order board", static game => game.Building("BuildingTradeTent").Object.Require<OcMarketOrders>().ActivateTriggerZone },
        { "barracks", static game => game.Building("BuildingSquad1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone! },
    };

    /// <summary>
    /// Min.Z is the edge on the side from which the hero comes: Up raises Z, and StepAside puts him
    /// below this edge.
    /// </summary>
    private Bounds Place => _mark.Object.Require<TriggerVolume>().Placed.Bounds;

    /// <summary>
    /// Covers one whole visit and the start of the next: crossing without a stop counts 0, stopping
    /// at the edge counts 1, and leaving and returning counts 2. Staying longer must not add to the
    /// count.
    /// </summary>
    [Theory]
    [MemberData(nameof(Marks))]
    public void AMarkServesTheHeroOnceHeHasStoppedThereUntilHeLeaves(string kind, Func<GameFixture, TriggerZone> find)
    {
        Arrive(find);
        StepAside();
        _game.Loop.Input.Frame.SetKey(Key.Up, true);
        _game.StepUntil(() => _game.Hero.Z > Place.Centre.Z, "the mark");
        _game.Loop.Input.Frame.SetKey(Key.Up, false);
        // He turns back at once after passing the middle, so he is inside the mark for a while but
        // never rests there.
        _game.Player.HoldKeys(1, Key.Down);
        Assert.True(_activations == 0, $"{kind}: running through");

        // His foot touches the edge.
        _game.Put(Place.Centre with { Z = Place.Min.Z - .3f });
        // Each mark has its own pause before it acts; the extra .2 s leaves room for the steps
        // around it.
        _game.Wait(_mark.stopToActivateTime + .2f);
        Assert.True(_activations == 1, $"{kind}: standing there");
        if (_mark.Use == ZoneUse.Opens)
        {
            // A closed window stays closed until he comes again.
            _game.Press(Key.Escape);
            _game.Wait(3);
            Assert.Equal(1, _activations);
        }
        StepAside();
        // The mark has to let go of him first, or the return below would not count as a new visit.
        Assert.False(_mark.IsActive);
        _game.Put(Place.Centre);
        _game.Wait(_mark.stopToActivateTime + .2f);
        Assert.True(_activations == 2, $"{kind}: the next visit");
    }

    /// <summary>If the mark lay before the middle of their wall, he would stop dead there.</summary>
    [Fact]
    public void TheHeroGetsRoundTheSpearmensBarracksFromTheirMark()
    {
        _game.Arrive();
        _game.Wait(2);
        var barracks = _game.Building("BuildingSquad1");
        _game.Put(barracks.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Transform.Position);
        _game.Loop.Input.Frame.SetKey(Key.Up, true);
        // The short timeout is the real check: a hero who gets stuck at the wall never comes 2 m
        // past the middle of the barracks, and the wait fails.
        _game.StepUntil(() => _game.Hero.Z > barracks.Transform.Position.Z + 2, "the hero behind the barracks", timeout: 2);
    }

    /// <summary>The money would leave unseen.</summary>
    [Fact]
    public void NothingIsPaidUnderAWindow()
    {
        Arrive(static game => FindPaid(game, "Upgrade"));
        _game.Put(Place.Centre);
        // Arrive has set exactly 50,000 coins, so the first coin spent shows that the payment is
        // running. The window must open in the middle of it, with some of the price still due.
        _game.StepUntil(() => _game.GetAmount("RegularCoins") < 50_000, "the payment");
        _game.Get<IModalWindowController>().UiNotificationOk("Hello");
        // The amount is read only after a second, so coins taken just as the window opens do not
        // spoil the comparison over the next 3 seconds.
        _game.Wait(1);
        long left = _game.GetAmount("RegularCoins");
        _game.Wait(3);
        Assert.Equal(left, _game.GetAmount("RegularCoins"));
        _game.Press("OK");
        // The hero has not moved since, so closing the window alone must be enough for the payment
        // to go on.
        _game.StepUntil(() => _game.GetAmount("RegularCoins") < left, "the rest of the payment");
    }

    /// <summary>
    /// The window opens before the hero reaches the mark, so this is about starting under a window,
    /// whereas NothingIsPaidUnderAWindow interrupts a payment already begun.
    /// </summary>
    [Theory]
    [InlineData("BuildingWoodcutter", true)]
    [InlineData("BuildingTradeTent", true)]
    [InlineData("BuildingSquad1", false)]
    public void OnlyGoodsChangeHandsUnderAWindow(string id, bool isServed)
    {
        // The arms are tried in order, and the last one takes whatever has neither a collection
        // zone nor a tent: here the barracks, whose mark costs money.
        Arrive(game => game.Building(id).Entity switch
        {
            { HasBuildingCollectionZone: true } building => building.BuildingCollectionZone.Data.CollectTriggerZone,
            { HasTradeTent: true } building => building.TradeTent.Data.CollectTriggerZone,
            var building => building.UpgradeTrigger.Data.UpgradeTriggerZone!,
        });
        _game.Get<IModalWindowController>().UiNotificationOk("Hello");
        _game.Put(Place.Centre);
        _game.Wait(2);
        Assert.Equal(isServed ? 1 : 0, _activations);
    }

    /// <summary>It lies under the hero's feet as soon as the house is finished.</summary>
    [Fact]
    public void TheNextPriceIsVisibleAndWaitsUntilTheHeroComesAgain()
    {
        using var game = new GameFixture();
        game.Arrive();
        var house = game.Building("BuildingHouse1");
        game.Set(("Wood", 500), ("RegularCoins", 500));
        game.WalkTo(house.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position);
        game.StepUntil(() => house.Level == 1, "the house");
        var (next, coins) = (house.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!, game.GetAmount("RegularCoins"));
        game.StepUntil(() => next.Object.FindAll<BuildingSign>().Exists(static sign => sign.IsSeen), "the next price");
        game.Wait(4);
        // LookOf combines the mark's light with the opacity of its ground: light off and opacity
        // below 1 give "asleep", light on and full opacity give "bright", light off and full
        // opacity give an empty text. Other mixtures give "both", which no test expects, so they
        // fail.
        Assert.Equal((coins, "asleep"), (game.GetAmount("RegularCoins"), LookOf(next)));
        // He reads what the price brings, too.
        var mark = (CanvasBuild)next.CanvasTriggerZone!;
        Assert.Equal((true, true), (mark.Advice!.IsActiveInScene, mark.Gain.Object.IsActiveInScene));
        // Four metres away the mark must drop its sleeping look; only then does the walk back
        // count as coming again and start the payment.
        game.WalkTo(next.Transform.Position - new Vector3(0, 0, 4));
        Assert.Equal("", LookOf(next));
        game.WalkTo(next.Transform.Position);
        game.StepUntil(() => game.GetAmount("RegularCoins") < coins, "the payment");
        Assert.Equal("bright", LookOf(next));
    }

    [Fact]
    public void AMachineAsksTheHeroToComeAgainWithTheRest()
    {
        Arrive(static game => game.Building("BuildingSawmill").Object.Find<StockIntake>()!.Object.Require<TriggerZone>());
        var stock = _mark.Object.Require<StockIntake>().Stock;
        _game.Set(("Wood", 5000));
        _game.Put(Place.Centre);
        // The hero carries far more wood than he needs here, so what ends the delivery is the
        // machine and not an empty purse.
        _game.StepUntil(() => stock.Room("Wood") < 20, "most of the delivery");
        Assert.Equal("bright", LookOf(_mark));
        _game.StepUntil(() => LookOf(_mark) == "asleep", "the advice");
        Assert.Equal((true, false), (_mark.CanvasTriggerZone!.Enough!.IsActive, _mark.CanvasTriggerZone.Advice!.IsActive));
        // The delivery stops a little short of full. At least 1 place must be free, or the second
        // visit would have nothing to deliver and the wait below would fail.
        Assert.InRange(stock.Room("Wood"), 1, 10);
        long left = _game.GetAmount("Wood");
        StepAside();
        _game.Put(Place.Centre);
        _game.StepUntil(() => _game.GetAmount("Wood") < left, "the next delivery");
        Assert.Equal("bright", LookOf(_mark));
    }

    /// <summary>He has stopped for a button, which he looks for with Tab.</summary>
    [Fact]
    public void NothingIsPaidWhileThePlayerLooksForAButton()
    {
        Arrive(static game => FindPaid(game, "Upgrade"));
        long coins = _game.GetAmount("RegularCoins");
        _game.Put(Place.Centre);
        _game.Press(Key.Tab);
        _game.Wait(4);
        Assert.Equal((coins, "asleep"), (_game.GetAmount("RegularCoins"), LookOf(_mark)));
        // A twentieth of a second of walking is enough to end the search for a button; he hardly
        // leaves his place, and the payment starts.
        _game.Player.HoldKeys(.05f, Key.Down);
        _game.StepUntil(() => _game.GetAmount("RegularCoins") < coins, "the payment");
    }

    /// <summary>Only the goal tells for what he has stopped beside a mark. The new house pushes him aside, which costs him nothing.</summary>
    [Theory]
    [InlineData(true, 1.9f, 0)]
    [InlineData(true, -1.9f, 0)]
    [InlineData(false, 1.9f, 0)]
    [InlineData(true, 0, -3.4f)]
    [InlineData(false, 0, -3.4f)]
    public void AMarkReachesFartherWhileTheGoalLeadsThere(bool isGoal, float x, float z)
    {
        using var game = new GameFixture();
        game.Arrive();
        var house = game.Building("BuildingHouse1");
        var zone = house.Entity.BuildTrigger.Data.BuildTriggerZone;
        // The 8 wood only turn the plot into the goal; they are fewer than the 15 it costs. The
        // amount is then set to 500 in both cases, so a lack of wood cannot explain why nothing is
        // built.
        if (isGoal)
            game.Give("Wood", 8);
        game.StepUntil(() => zone.IsGoal == isGoal, "the goal");
        game.Set(("Wood", 500));
        // The edge of the mark is 1.5 m from its middle.
        game.Put(zone.Transform.Position + new Vector3(x, 0, z));
        game.Wait(8);
        // The house costs 15 wood, so 500 becomes 485. At 1.9 m the hero stands .4 m outside the
        // edge, and only the goal makes up for that.
        Assert.Equal(isGoal ? (1, 485) : (0, 500), (house.Level, game.GetAmount("Wood")));
    }

    [Fact]
    public void AnUpgradeThatIsTheGoalIsPaidByAHeroWhoStandsAtItsEdge()
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 15 });
        game.Arrive();
        var tent = game.Building("BuildingTradeTent");
        var zone = tent.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        game.StepUntil(() => zone.IsGoal, "the goal");
        game.Set(("RegularCoins", 5000), ("Wood", 500), ("Planks", 500));
        // As in the test above, 1.9 m lies beyond the normal reach, so the level rises only
        // because the zone is the goal.
        game.Put(zone.Transform.Position - new Vector3(1.9f, 0, 0));
        game.StepUntil(() => tent.Level == 2, "the upgrade");
    }

    /// <summary>The goal asks for two levels, one after the other. His head may cover the mark from where he pays, and when he steps off it.</summary>
    [Theory]
    [InlineData(0, 3.2f)]
    [InlineData(2.9f, 2.5f)]
    public void TheNextLevelWaitsUntilTheHeroComesAgainEvenForTheGoal(float paysFrom, float stepsTo)
    {
        // The house starts at level 1, so that both steps the goal asks for, to 2 and to 3, go
        // through the same upgrade mark.
        using var game = new GameFixture(stage: PreparedGame.SecondChapter with
        {
            Mission = 23, Buildings = new(PreparedGame.SecondChapter.Buildings) { ["BuildingHouse1"] = 1 },
        });
        game.Arrive();
        var house = game.Building("BuildingHouse1");
        var zone = house.Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        game.StepUntil(() => zone.IsGoal, "the goal");
        game.Set(("RegularCoins", 5000), ("Wood", 5000));
        game.WalkTo(zone.Transform.Position - new Vector3(0, 0, paysFrom));
        game.StepUntil(() => house.Level == 2, "the first level");
        game.Wait(10);
        // In the first case he pays from the middle and steps back to 3.2 m; in the second he pays
        // from 2.9 m and comes closer, to 2.5 m. Neither move may count as a new visit, though the
        // zone is still the goal.
        game.WalkTo(zone.Transform.Position - new Vector3(0, 0, stepsTo));
        game.Wait(4);
        Assert.Equal((2, true), (house.Level, zone.IsGoal));
        game.WalkTo(zone.Transform.Position);
        game.StepUntil(() => house.Level == 3, "the second level");
    }

    [Fact]
    public void TheTentAsksTheHeroToStayUntilThereIsAClerk()
    {
        using var game = new GameFixture();
        game.Arrive();
        var tent = game.Building("BuildingTradeTent");
        // Levelling directly skips the payment and leaves a tent without a clerk, the only state
        // in which the note is expected.
        tent.LevelUp();
        game.Set(("Wood", 500));
        var zone = tent.Entity.TradeTent.Data.CollectTriggerZone;
        var note = zone.Object.FindNamed("Stay")!;
        game.WalkTo(zone.Transform.Position);
        game.StepUntil(() => note.IsActive, "the note");
        game.Building("BuildingClerk").LevelUp();
        game.StepUntil(() => !note.IsActive, "the clerk");
    }

    [Fact]
    public void ANewPlotIsPaidByAHeroWhoAlreadyStandsThere()
    {
        using var game = new GameFixture();
        game.Arrive();
        var tent = game.Building("BuildingTradeTent");
        game.WalkTo(tent.Entity.BuildTrigger.Data.BuildTriggerZone.Transform.Position);
        game.Set(("Wood", 500), ("RegularCoins", 500));
        // This must come last: the hero already stands on the spot with money when the plot
        // becomes available. Unlike the next price of a finished house, it is paid without his
        // coming again.
        game.Building("BuildingHouse1").LevelUp();
        game.StepUntil(() => tent.Level == 1, "the tent");
    }

    [Fact]
    public void EveryMarkOfALateTownIsFoundWhenTheHeroStopsOnIt()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        game.Wait(2);
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone is { stopToActivate: true, Object.IsActiveInScene: true });
        // Guards against a loop that passes because it found hardly any marks.
        Assert.True(marks.Count > 20);
        var hero = game.Get<ICharactersController>().PlayerMain!;
        // The filter runs again before each walk, because marks found at the start may have
        // vanished during earlier ones.
        foreach (var mark in marks.Where(static mark => mark.Object.IsActiveInScene))
        {
            game.Player.WalkTo(mark.Transform.Position);
            game.Step(5);
            // A chest may have disappeared while he was on his way.
            Assert.True(hero.TriggerZone == mark || !mark.Object.IsActiveInScene, $"{mark.Object.Parent!.Name}.{mark.Object.Name}");
        }
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The game must be idle with no window in focus before a mark can act as the tests expect. The
    /// subscription comes last, so anything that happened during the arrival is not counted.
    /// </summary>
    private void Arrive(Func<GameFixture, TriggerZone> find)
    {
        _game.Arrive();
        _game.Wait(2);
        _game.StepUntil(() => _game.Loop.Director.IsIdle && _game.Loop.Canvases.FocusHolder is null, "play");
        _game.Set(("RegularCoins", 50_000), ("Wood", 5), ("Planks", 5), ("Stone", 5));
        _mark = find(_game);
        _mark.OnActivate.Subscribe(_ => _activations++);
    }

    /// <summary>
    /// Puts him 3 m before the near edge and waits half a second, so that the mark notices he has
    /// gone.
    /// </summary>
    private void StepAside()
    {
        _game.Put(Place.Centre with { Z = Place.Min.Z - 3 });
        _game.Wait(.5f);
    }

    /// <summary>Returns what the mark tells the hero.</summary>
    private static string LookOf(TriggerZone zone)
        => (zone.CanvasTriggerZone!.Light!.IsActive, zone.Object.FindNamed("Ground")!.Require<Group>().Alpha) switch
        {
            (true, 1) => "bright",
            (false, < 1) => "asleep",
            (false, 1) => "",
            _ => "both",
        };

    /// <summary>
    /// Takes the first visible mark of that name that costs something, and throws if the town has
    /// none.
    /// </summary>
    private static TriggerZone FindPaid(GameFixture game, string name)
        => game.Loop.Scene.FindAll<TriggerZone>().First(zone => zone.Object.Name == name && zone is { Use: ZoneUse.Costs, Object.IsActiveInScene: true });
}
