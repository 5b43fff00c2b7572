using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Navigation;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Navigation;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Buildings;

/// <summary>When a mark serves the hero, for each kind of mark.</summary>
public sealed class StanceTests : IDisposable
{
    /// <summary>Distance from the edge of a mark in metres, at which the ring touches it but the hero's feet do not.</summary>
    private const float EdgeDistance = .5f;

    private readonly GameFixture _game = new(stage: PreparedGame.SecondChapter);
    private Func<GameFixture, TriggerZone> _find = null!;
    private int _activations;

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

    private TriggerZone Mark => _find(_game);
    private ICharactersController Characters => _game.Get<ICharactersController>();
    private InputFrame Input => _game.Loop.Input.Frame;

    [Theory]
    [MemberData(nameof(Marks))]
    public void AMarkServesTheHeroOnlyIfHeStopsThere(string kind, Func<GameFixture, TriggerZone> find)
    {
        _find = find;
        Arrive();
        Check(RunInAndOut, served: false);
        Check(PushAgainstAWall, served: false);
        Check(StandUnderAWindow, served: false);
        Check(StopOnTheEdge, served: true);

        // At the start of a level the player has not led the hero to the mark where he stands.
        _game.Restart();
        Arrive();
        Check(BeginThere, served: false);
        _game.Sail();
        _game.Get<ISceneController>().LoadGameLevel();
        Arrive();
        Check(BeginThere, served: false);
        Check(StopOnTheEdge, served: true);

        void Check(Action<TriggerZone> visit, bool served)
        {
            if (visit != BeginThere)
                StepAside();
            _activations = 0;
            var purse = DescribePurse();
            visit(Mark);
            Assert.True(served == (_activations > 0), $"{kind}: {visit.Method.Name}");
            if (!served && Mark.IsTaking)
                Assert.Equal(purse, DescribePurse());
        }
    }

    /// <summary>A window that came back at once would open again and again while the hero runs against a wall beside the mark.</summary>
    [Fact]
    public void AClosedWindowComesBackOnceTheHeroHasWalkedAway()
    {
        _find = static game => game.Building("BuildingSquad1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        Arrive();
        StepAside();
        _game.WalkTo(Mark.Transform.Position);
        CloseWindow();
        Input.SetKey(Key.Up, true);
        _game.Wait(.05f);
        Input.SetKey(Key.Up, false);
        _game.Wait(2);
        Assert.Equal(1, _activations);

        // He passes its edge, where the ring still touches it.
        StopOnTheEdge(Mark);
        Assert.Equal((1, false), (_activations, _game.Get<ICharactersController>().PlayerMain!.WillBeServed));

        // He steps on it once more, or comes from elsewhere.
        _game.WalkTo(Mark.Transform.Position);
        CloseWindow();
        Assert.Equal(2, _activations);
        StepAside();
        StopOnTheEdge(Mark);
        CloseWindow();
        Assert.Equal(3, _activations);

        // His body covers the mark, and he taps a key.
        StepAside();
        _game.Get<HeroStance>().Put(Mark.Transform.Position with { Z = SouthEdge(Mark) - 1.7f });
        CloseWindow();
        _game.Player.HoldKeys(.05f, Key.Up);
        _game.Wait(2);
        Assert.Equal(4, _activations);

        void CloseWindow()
        {
            _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is not null, "its window");
            _game.Wait(1);
            _game.Press(Key.Escape);
            _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is null, "play");
        }
    }

    [Theory]
    [InlineData("BuildingSquad1", "Upgrade")]
    [InlineData("BuildingBlacksmithUnlock", "Lessons")]
    public void WalkingOnWhileAWindowOpensClosesIt(string building, string mark)
    {
        _find = game => game.Building(building).Object.Children.First(child => child.Name == mark).Require<TriggerZone>();
        Arrive();
        StepAside();
        _game.WalkTo(Mark.Transform.Position);
        _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is not null, "its window");
        Input.SetKey(Key.S, true);
        _game.Wait(1);
        Assert.Null(_game.Loop.Canvases.FocusHolder);
        Assert.False(Mark.IsActive);
    }

    /// <summary>Small steps on the narrow pier must not keep the map closed.</summary>
    [Fact]
    public void AWindowThatAStepClosedWhileItOpenedComesBackAfterASecondOfRest()
    {
        _find = static game => game.Building("BuildingPier").Object.Children.First(static child => child.Name == "End").Require<TriggerZone>();
        Arrive();
        _game.WalkTo(Mark.Transform.Position);
        for (int i = 0; i < 3; i++)
        {
            _game.StepUntil(() => _game.Loop.Canvases.FocusHolder is not null, "the map", timeout: 3);
            Input.SetKey(i % 2 == 0 ? Key.Left : Key.Right, true);
            _game.Wait(.15f);
            Input.SetKey(i % 2 == 0 ? Key.Left : Key.Right, false);
            _game.Wait(.7f);
            Assert.Null(_game.Loop.Canvases.FocusHolder);
        }
        _game.Wait(1);
        Assert.NotNull(_game.Loop.Canvases.FocusHolder);
    }

    /// <summary>The player goes to where he sees the coins, not only to the mark beside them.</summary>
    [Fact]
    public void StoppingAtGoodsActivatesTheirMark()
    {
        _find = static game => game.Building("BuildingTradeTent").Entity.BuildingCollectionZone.Data.CollectTriggerZone;
        Arrive();
        var goods = Mark.Transform.ToWorld(new Vector3(Mark.Goods!.Value.X, 0, Mark.Goods.Value.Y));
        var purse = DescribePurse();
        _game.WalkTo(goods.X, goods.Z - TriggerZone.GoodsRadius - .3f);
        _game.Wait(2);
        Assert.Equal(1, _activations);
        // The pile is empty, and he pays for nothing beside it.
        Assert.Equal(purse, DescribePurse());
    }

    /// <summary>The coins of the tent lie beside the price of its next level, which he could pay.</summary>
    [Theory]
    [InlineData(.2f, true)]
    [InlineData(1, false)]
    public void AHeroOnTheEdgeOfAPriceGetsTheGoodsBesideIt(float depth, bool getsGoods)
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 14 });
        game.Arrive();
        game.Wait(2);
        var tent = game.Building("BuildingTradeTent").Entity;
        var (pile, price) = (tent.BuildingCollectionZone.Data, tent.UpgradeTrigger.Data.UpgradeTriggerZone!);
        game.Set(("RegularCoins", 100_000), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
        pile.Stock.Receive(pile.Good, 5);
        var (min, max) = price.Object.Require<TriggerVolume>().Placed.Bounds;
        game.Get<HeroStance>().Put(new Vector3(Math.Clamp(pile.CollectTriggerZone.Transform.Position.X, min.X + depth, max.X - depth), 0, max.Z - depth));
        game.Step(3);
        Assert.Equal(getsGoods ? pile.CollectTriggerZone : price, game.Get<HeroStance>().Mark);
        game.StepUntil(() => price.IsActive, "the price after the goods", timeout: 8);
    }

    /// <summary>On the screen, the hero touches the goods or their mark. His head covers ground two metres north of his feet.</summary>
    [Fact]
    public void GoodsServeAHeroWhoTouchesThemOnTheScreen()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        game.Wait(2);
        var (stance, faults, stops) = (game.Get<HeroStance>(), new List<string>(), 0);
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone is { stopToActivate: true, Object.IsActiveInScene: true });
        foreach (var pile in game.Loop.Scene.FindAll<OcCollectionZone>()
            .Where(static pile => pile is { HoldsCarriedGood: false, CollectTriggerZone.Object.IsActiveInScene: true }))
        {
            var mark = pile.CollectTriggerZone;
            foreach (float middle in new[] { 0, mark.Goods!.Value.X })
            {
                for (float x = -.9f; x <= .9f; x += .3f)
                {
                    for (float z = -2.4f; z <= -.8f; z += .3f)
                        Stop(pile, mark.Transform.Position + new Vector3(middle + x, 0, z));
                }
            }
        }
        Assert.True(stops > 300 && faults.Count == 0, $"{faults.Count} of {stops} stops were ignored:\n{string.Join('\n', faults)}");

        void Stop(OcCollectionZone pile, Vector3 place)
        {
            pile.Stock.Receive(pile.Good, 5);
            stance.Put(place);
            // Some places are occupied, and some lie at another mark.
            if (CharactersHelper.FlatDistance(game.Hero, place) > .1f
                || marks.Exists(other => other != pile.CollectTriggerZone
                    && other.Object.Require<TriggerVolume>().Placed.Distance(place) <= MarkReach.GoalPrice.Feet))
                return;
            game.Step(3);
            stops++;
            if (stance.Mark != pile.CollectTriggerZone || !game.Get<ICharactersController>().PlayerMain!.WillBeServed)
                faults.Add($"{pile.Object.Name} {place - pile.CollectTriggerZone.Transform.Position:0.0}");
        }
    }

    /// <summary>
    /// With the goal of mission 15, the hero came for the price, so it takes his money even if he stops a little short of it, and soon if he stands on it. In
    /// any other mission his ring has to touch it, and he has time to read it.
    /// </summary>
    [Theory]
    [InlineData(14, -.2f, 1.6f, false)]
    [InlineData(14, -.2f, 4, true)]
    [InlineData(15, -.2f, 1.6f, true)]
    [InlineData(14, .2f, 1.6f, false)]
    [InlineData(14, .2f, 4, true)]
    [InlineData(14, .8f, 4, false)]
    [InlineData(15, .2f, 1.6f, true)]
    [InlineData(15, .8f, 1.6f, false)]
    [InlineData(15, .8f, 4, true)]
    [InlineData(15, 1.2f, 4, false)]
    public void ThePriceOfTheGoalIsPaidSooner(int mission, float distance, float seconds, bool pays)
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = mission });
        game.Arrive();
        game.Wait(2);
        var price = game.Building("BuildingTradeTent").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Object.Require<TriggerVolume>().Placed.Bounds;
        game.Set(("RegularCoins", 5000), ("Wood", 5000), ("Planks", 5000));
        game.Get<HeroStance>().Put(new Vector3(price.Min.X - distance, 0, price.Centre.Z));
        game.Wait(seconds);
        Assert.Equal(pays, game.GetAmount("RegularCoins") < 5000);
    }

    /// <summary>
    /// A player who stops a step short of what he surely came for needn't come nearer, even if trees are nearer. Somebody who can't pay the whole price may be
    /// on his way to something else.
    /// </summary>
    [Theory]
    [InlineData("price", 1.6f, 0, 5000, true)]
    [InlineData("price", 1.6f, 0, 50, false)]
    [InlineData("price", 2.6f, 0, 5000, false)]
    [InlineData("pile", 0, 4.8f, 0, true)]
    [InlineData("pile", 0, 5.5f, 0, false)]
    public void AnIdleHeroTakesTheLastStepsToAMark(string kind, float aside, float south, int purse, bool comes)
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 15 });
        game.Arrive();
        game.Wait(2);
        game.Set(("RegularCoins", purse), ("Wood", purse), ("Planks", purse));
        var (tent, pile) = (game.Building("BuildingTradeTent"), game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data);
        pile.Stock.Receive(pile.Good, 5);
        var mark = kind == "price" ? tent.Entity.UpgradeTrigger.Data.UpgradeTriggerZone! : pile.CollectTriggerZone;
        var place = mark.Object.Require<TriggerVolume>().Placed.Bounds;
        game.Get<HeroStance>().Put(new Vector3(aside > 0 ? place.Max.X + aside : place.Centre.X, 0, south > 0 ? place.Min.Z - south : place.Centre.Z));
        game.Player.HoldKeys(.02f, Key.Up);
        game.Wait(4);
        Assert.Equal(comes, mark.IsActive || tent.Level > 1);
    }

    /// <summary>The stance asks the marks near the hero in each step.</summary>
    [Fact]
    public void AskingAMarkAllocatesNothing()
    {
        using var game = new GameFixture(stage: PreparedGame.SecondChapter);
        game.Arrive();
        game.Set(("RegularCoins", 5000), ("Wood", 5000), ("Planks", 5000));
        List<string> costly = [];
        foreach (var mark in game.Loop.Scene.FindAll<TriggerZone>())
        {
            foreach (var question in (Func<bool>[])[mark.CanServe, mark.CallsHero, mark.IsOpen])
            {
                question();
                long before = GC.GetAllocatedBytesForCurrentThread();
                question();
                if (GC.GetAllocatedBytesForCurrentThread() > before)
                    costly.Add($"{mark.Object.Parent?.Name} {question.Method.Name}");
            }
        }
        Assert.Empty(costly);
    }

    /// <summary>
    /// A player who runs past a mark by a step needn't turn round. Only a price other than that of the goal doesn't draw the hero back, and a mark at which he
    /// has stood is left on purpose.
    /// </summary>
    [Theory]
    [InlineData("pile", 1.7f, false, true)]
    [InlineData("stall", 2.4f, false, true)]
    [InlineData("board", 1.7f, false, true)]
    [InlineData("board", 1.7f, true, false)]
    [InlineData("board", 2.4f, false, false)]
    [InlineData("price", 1.7f, false, false)]
    public void AHeroWhoRanPastAMarkStepsBack(string kind, float distance, bool hasStoodThere, bool comes)
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 14 });
        game.Arrive();
        game.Wait(2);
        game.Set(("RegularCoins", 5000), ("Wood", 5000), ("Planks", 5000));
        var pile = game.Building("BuildingWoodcutter").Entity.BuildingCollectionZone.Data;
        pile.Stock.Receive(pile.Good, 5);
        var mark = kind switch
        {
            "pile" => pile.CollectTriggerZone,
            "stall" => game.Building("BuildingTradeTent").Entity.TradeTent.Data.TradeTriggerZonePlayerLeader,
            "board" => game.Building("BuildingSquad1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!,
            _ => game.Building("BuildingTradeTent").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!,
        };
        var place = mark.Object.Require<TriggerVolume>().Placed.Bounds;
        game.Get<HeroStance>().Put(place.Centre with { X = hasStoodThere ? place.Centre.X : place.Max.X + 2.5f });
        game.Wait(hasStoodThere ? .1f : 1);
        game.Loop.Input.Frame.SetKey(Key.Left, true);
        game.StepUntil(() => game.Hero.X < place.Min.X - distance, "the step too far");
        game.Loop.Input.Frame.SetKey(Key.Left, false);
        int activations = 0;
        using (mark.OnActivate.Subscribe(_ => activations++))
            game.Wait(4);
        Assert.Equal(comes, activations > 0);
    }

    /// <summary>Only one that he can pay serves him when he comes nearer. Then the words disappear.</summary>
    [Theory]
    [InlineData(5000, true)]
    [InlineData(50, false)]
    public void APlayerWhoWaitsBesideAPriceIsToldToComeNearer(int purse, bool isTold)
    {
        using var game = new GameFixture(stage: PreparedGame.FirstIsland with { Mission = 14 });
        game.Arrive();
        game.Wait(2);
        game.Set(("RegularCoins", purse), ("Wood", purse), ("Planks", purse));
        var price = game.Building("BuildingTradeTent").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!.Object.Require<TriggerVolume>().Placed.Bounds;
        game.Get<HeroStance>().Put(new Vector3(price.Max.X + 1.3f, 0, price.Centre.Z));
        game.Player.HoldKeys(.02f, Key.Up);
        game.Wait(4);
        var hint = game.Get<UiHintsView>().hintSimpleNotificationView;
        Assert.Equal(isTold, hint.IsShow() && hint.textCaption.Text.Contains("Go nearer", StringComparison.Ordinal));
        game.Get<HeroStance>().Put(price.Centre);
        game.Wait(.5f);
        Assert.False(hint.IsShow());
    }

    /// <summary>On the screen, the hero's body stands on a mark while his feet are below it.</summary>
    [Theory]
    [InlineData("barracks", 1.7f, true)]
    [InlineData("pile", 1.7f, true)]
    [InlineData("pile", 2.6f, true)]
    [InlineData("pile", 3.5f, true)]
    [InlineData("pile", 3.8f, false)]
    [InlineData("barracks", 2.3f, false)]
    [InlineData("stall", 2.6f, true)]
    [InlineData("stall", 2.9f, false)]
    [InlineData("upgrade", .4f, true)]
    [InlineData("upgrade", .8f, false)]
    [InlineData("goal", 3, true)]
    [InlineData("goal", 3.3f, false)]
    public void AMarkServesAHeroWhoseBodyCoversIt(string kind, float distance, bool serves)
    {
        _find = kind == "goal" ? static game => game.Get<IMissionsController>().PaidMark! : Marks.First(mark => mark.Data.Item1 == kind).Data.Item2;
        Arrive();
        _game.Set(("RegularCoins", 50_000), ("Wood", 5000), ("Planks", 5000), ("Stone", 5000));
        _game.Get<HeroStance>().Put(Mark.Transform.Position with { Z = SouthEdge(Mark) - distance });
        _game.Wait(3.5f);
        Assert.Equal(serves, _activations > 0);
    }

    [Fact]
    public void NothingOpensBehindAHeroWhoWalksAway()
    {
        _find = static game => game.Building("BuildingSquad1").Entity.UpgradeTrigger.Data.UpgradeTriggerZone!;
        Arrive();
        _game.Get<HeroStance>().Put(Mark.Transform.Position);
        _game.WalkTo(Mark.Transform.Position.X, SouthEdge(Mark) - 1.7f);
        _game.Wait(3);
        Assert.Equal(0, _activations);
    }

    /// <summary>
    /// The player buys what is missing in a window, and then the mark goes on. Only another window doesn't open by itself, since his next press might buy
    /// something there.
    /// </summary>
    [Theory]
    [MemberData(nameof(Marks))]
    public void AfterAWindowTheMarkServesAHeroWhoHadStoppedThere(string kind, Func<GameFixture, TriggerZone> find)
    {
        _find = find;
        Arrive();
        _game.Get<HeroStance>().Put(Mark.Transform.Position);
        _game.Step(5);
        _game.Get<IModalWindowController>().UiNotificationOk("Hello");
        _game.Wait(2);
        _game.Press("OK");
        _game.Wait(.2f);
        int before = _activations;
        _game.Wait(3);
        Assert.True(_activations == (Mark.Use is ZoneUse.Gives or ZoneUse.Opens ? before : before + 1), kind);
    }

    /// <summary>
    /// The window of a new level may open when he is nearly there. He walks on beside it, so he has stopped by himself. On a longer way it closes.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    public void TheGoalServesAHeroWhoArrivesBesideAWindowThatOpenedByItself(float distance)
    {
        _game.Arrive();
        _game.Wait(3);
        _game.Set(("Wood", 5000), ("Planks", 5000), ("Stone", 5000), ("RegularCoins", 50_000));
        var (mark, window) = (_game.Get<IMissionsController>().PaidMark!, _game.Get<UiLevelUpView>());
        var place = mark.Transform.Position;
        _game.Get<HeroStance>().Put(_game.Loop.Navigation.Nearest(place - new Vector3(0, 0, 14))!.Value);
        _game.Wait(1);
        _game.WalkTo(_game.Loop.Navigation.Nearest(place - new Vector3(0, 0, distance))!.Value);
        _game.Give("Experience", 100_000);
        _game.StepUntil(window.IsShow, "the window");
        _game.WalkTo(place);
        _game.Wait(2);
        if (window.IsShow())
            _game.Press(window.buttonContinue);
        _game.StepUntil(() => mark.IsActive, "the payment", timeout: 10);
    }

    [Fact]
    public void EveryMarkOfALateTownIsFoundWhenTheHeroStopsOnIt()
    {
        using var game = new GameFixture(stage: PreparedGame.LateGame);
        game.Arrive();
        game.Wait(2);
        var marks = game.Loop.Scene.FindAll<TriggerZone>().FindAll(static zone => zone is { stopToActivate: true, Object.IsActiveInScene: true });
        Assert.True(marks.Count > 20);
        var hero = game.Get<ICharactersController>().PlayerMain!;
        foreach (var mark in marks.Where(static mark => mark.Object.IsActiveInScene))
        {
            game.Player.WalkTo(mark.Transform.Position);
            game.Step(5);
            Assert.True(hero.TriggerZone == mark, $"{mark.Object.Parent!.Name}.{mark.Object.Name}");
        }
    }

    public void Dispose() => _game.Dispose();

    private void Arrive()
    {
        _game.Arrive();
        _game.Wait(2);
        _game.StepUntil(() => _game.Loop.Director.IsIdle && _game.Loop.Canvases.FocusHolder is null, "play");
        Mark.OnActivate.Subscribe(_ => _activations++);
    }

    private string DescribePurse() => string.Join(' ', _game.Save.Currencies!.Where(static held => held.Value > 0));

    private void StepAside() => _game.WalkTo(Mark.Transform.Position.X, Mark.Transform.Position.Z - 4.5f);

    private void StopOnTheEdge(TriggerZone mark)
    {
        // South of the board of orders, the ring would also touch the mark for coins.
        if (mark.Object.Name == "Orders")
            _game.WalkTo(mark.Object.Require<TriggerVolume>().Placed.Bounds.Max.X + EdgeDistance, mark.Transform.Position.Z);
        else
            // Beside a price, he may want the money for something else.
            _game.WalkTo(mark.Transform.Position.X, SouthEdge(mark) - (mark.Use == ZoneUse.Costs ? 0 : EdgeDistance));
        _game.Wait(3.5f);
    }

    private void RunInAndOut(TriggerZone mark)
    {
        Input.SetKey(Key.Up, true);
        _game.StepUntil(() => _game.Hero.Z > SouthEdge(mark) + .3f, "the mark");
        Input.SetKey(Key.Up, false);
        Input.SetKey(Key.Down, true);
        _game.Wait(1);
        Input.SetKey(Key.Down, false);
        _game.Step();
    }

    private void PushAgainstAWall(TriggerZone mark)
    {
        var wall = _game.Loop.Scene.Add(new SceneObject("Wall", new Obstacle(Shape.Box(new Vector3(6, 4, 1))))
            .At(mark.Transform.Position.X, 0, mark.Transform.Position.Z + 1));
        _game.Get<INavMeshController>().UpdateNavMeshNow(fireSignal: false, complete: null);
        Input.SetKey(Key.Up, true);
        _game.Wait(3);
        Assert.True(IsOn(mark));
        Input.SetKey(Key.Up, false);
        Input.SetKey(Key.Down, true);
        _game.Wait(1);
        Input.SetKey(Key.Down, false);
        wall.Destroy();
        _game.Get<INavMeshController>().UpdateNavMeshNow(fireSignal: false, complete: null);
    }

    private void StandUnderAWindow(TriggerZone mark)
    {
        Input.SetKey(Key.Up, true);
        _game.StepUntil(() => IsOn(mark), "the mark");
        _game.Get<IModalWindowController>().UiNotificationOk("Hello");
        _game.Step();
        Input.SetKey(Key.Up, false);
        _game.Wait(2);
        Assert.Equal(0, _activations);
        _game.Press("OK");
        _game.Wait(2);
        // Marks that open or give something may do so after the window has closed.
        if (mark.Use is ZoneUse.Gives or ZoneUse.Opens)
            _activations = 0;
    }

    private void BeginThere(TriggerZone mark)
    {
        Characters.PlayerMain!.Agent!.Warp(mark.Transform.Position);
        _game.Wait(2);
    }

    private static TriggerZone FindPaid(GameFixture game, string name)
        => game.Loop.Scene.FindAll<TriggerZone>().First(zone => zone.Object.Name == name && zone is { Use: ZoneUse.Costs, Object.IsActiveInScene: true });

    private bool IsOn(TriggerZone mark) => mark.Object.Require<TriggerVolume>().Placed.Distance(_game.Hero) <= 0;

    private static float SouthEdge(TriggerZone mark) => mark.Object.Require<TriggerVolume>().Placed.Bounds.Min.Z;
}
