/*
 * Checks the orders that customers place at the pier and houses: how they are drawn, filled,
 * skipped and replaced, and how their window at the trade tent behaves. Some tests call the order
 * service or the generator directly, and others open the window with Open and use its buttons or
 * keys. A filled or skipped order keeps its place until its refresh time has passed, so tests wait
 * that long before they count on the next one. The game starts with three predefined orders, and
 * drawn ones follow when these run out. Restart carries the game's clock across a new start, which
 * refresh times and daily limits depend on.
 */
using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Input;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Shell.Settings;
using Keepshore.Playtest.Players;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

public sealed class OrderTests : IDisposable
{
    /// <summary>
    /// Starts from a prepared stage in which the first island already has its pier and house.
    /// </summary>
    private readonly GameFixture _game = new(stage: PreparedGame.FirstIsland);

    public OrderTests() => _game.Arrive();

    private IMarketOrdersService Orders => _game.Get<IMarketOrdersService>();
    private IMarketOrdersDatabase Database => _game.Get<IMarketOrdersDatabase>();
    /// <summary>
    /// A lazy query: each use reads the active orders anew. Tests that compare with an earlier
    /// state copy it into an array first.
    /// </summary>
    private IEnumerable<int> Ids => Orders.ActiveOrders.Select(static order => order.Id);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheFirstOrdersArePredefinedAndWaitForAPlace()
    {
        // The pier has places for two of the three.
        Assert.Equal(["Wood", "Planks"], Orders.ActiveOrders.Select(static order => order.Requires![0].Id!));
        // The copy is needed, because Ids itself would show the orders after the restart and the
        // comparison would prove nothing.
        int[] before = [.. Ids];
        Restart(TimeSpan.Zero);
        Assert.Equal(before, Ids);

        var first = Orders.ActiveOrders[0];
        _game.Set(("Wood", 25));
        _game.Set(("RegularCoins", 0));
        Assert.True(Orders.HasResourcesOrders());
        // The order takes 20 of the 25 logs. Both bonuses are counted from the base of 20 coins
        // and not from each other, so the sum is 65.
        Assert.True(Orders.Claim(first, isSkipped: false));
        // The order pays 20 coins. The house at its second level adds 125 %, and the pier 100 %.
        Assert.Equal((5, 20 + 25 + 20), (_game.GetAmount("Wood"), _game.GetAmount("RegularCoins")));
        // A filled order still stands in the list until it is replaced, so it must refuse to be
        // filled or skipped again.
        Assert.False(Orders.Claim(first, isSkipped: false));
        Assert.False(Orders.Remove(first, ERemoveOrderType.Ads));
        Restart(TimeSpan.Zero);
        // The claim and its waiting time survive the restart. The total is the time for filled
        // orders, which has its own setting beside the one for skipped orders.
        Assert.True(Orders.IsClaim(Orders.ActiveOrders[0], out int left, out int total));
        Assert.Equal(Database.Settings.OrderRefreshTimeComplete, total);
        _game.Wait(left + 1);
        // The filled order is gone, the second has moved to the front, and the third predefined
        // one, with the next number, stands behind it.
        Assert.Equal([before[1], before[1] + 1], Ids);
    }

    [Fact]
    public void TestersReadAnOrderWithItsAmounts()
    {
        var order = new OrderFromBoard
        {
            Id = 3,
            OrderGroupType = "type :Hard2",
            Requires = [new OrderCurrencyVo { Id = "Wood", Amount = 5, OrderSize = "2", MonetaryMult = "x3", XPMult = "x4" }],
            Rewards = [new OrderCurrencyVo { Id = "RegularCoins", Amount = 9 }],
        };
        // The reward has no size or factors, so its line ends right after the amount, without
        // further semicolons. The strings of the required good are printed as they are.
        Assert.Equal("Id = 3; type :Hard2\nrequires:\nWood : 5; 2;x3;x4\nrewards:\nRegularCoins : 9; \n", $"{order}");
    }

    /// <summary>He had both when he looked, but customers may have taken some since.</summary>
    [Fact]
    public void AnOrderTakesNothingFromAPlayerWhoLacksOneOfItsGoods()
    {
        Orders.Clear();
        Orders.Enqueue([new OrderCurrencyVo { Id = "Wood", Amount = 20 }, new OrderCurrencyVo { Id = "Stone", Amount = 5 }],
            [new OrderCurrencyVo { Id = "RegularCoins", Amount = 10 }]);
        // The wood is exactly enough and comes first, and one stone is missing. A claim that took
        // the goods one after another would leave less than 20 logs.
        _game.Set(("Wood", 20), ("Stone", 4), ("RegularCoins", 0));
        var order = Orders.ActiveOrders[0];
        Assert.False(Orders.Claim(order, isSkipped: false));
        Assert.Equal((20, 4, 0, false), (_game.GetAmount("Wood"), _game.GetAmount("Stone"), _game.GetAmount("RegularCoins"), order.IsClaim));
    }

    [Fact]
    public void SkippedOrdersMakeRoomAndFreeSkipsAreLimitedPerDay()
    {
        // A skipped order stays at the front until its refresh time is over. Without the wait, the
        // next round would meet the same order and the removal would fail.
        for (int free = Database.Settings.freeDailyOrderRemoves; free > 0; free--)
        {
            Assert.True(Orders.Remove(Orders.ActiveOrders[0], ERemoveOrderType.Free));
            _game.Wait(Database.Settings.OrderRefreshTimeSkip + 1);
        }
        var order = Orders.ActiveOrders[0];
        // With the free skips used up, a refusal must also leave the order as it was.
        Assert.False(Orders.Remove(order, ERemoveOrderType.Free));
        Assert.False(order.IsClaim);
        // One hour later the limit still holds, although the game was restarted. Another day later
        // the free skips are back.
        Restart(TimeSpan.FromHours(1));
        Assert.False(Orders.HasFreeRemoves);
        Restart(TimeSpan.FromDays(1));
        Assert.True(Orders.HasFreeRemoves);
    }

    [Fact]
    public void WithoutFreeSkipsAnOrderIsSkippedForAnAdvertAndNeverForATicket()
    {
        var view = _game.Get<UiTradeOffersView>();
        _game.Set(("Tickets", 5));
        _game.Get<IMarketOrdersState>().FreeDailyOrderRemoves = 0;
        // Predefined orders can't be skipped with the buttons, so they make way for a drawn one.
        Orders.Clear();
        Orders.Next();
        Open();
        Assert.Equal((false, true), (view.removeOrderBtn.Object.IsActiveInScene, view.removeOrderByAdsBtn.Object.IsActiveInScene));
        // An advert isn't ready at once, hence the long timeout.
        _game.StepUntil(view.removeOrderByAdsBtn.CanActivate, "an advert", timeout: 1000);
        var order = view.portraitCollectionView.GetItems()[0].Order!;
        _game.Press(view.removeOrderByAdsBtn.Button);
        _game.StepUntil(() => order.IsSkipped, "the end of the advert", timeout: 60);
        // The five tickets would have been enough to pay for the skip, but it must cost the advert
        // only.
        Assert.Equal(5, _game.GetAmount("Tickets"));
    }

    [Fact]
    public void ANewHouseReplacesAllButThePredefinedOrders()
    {
        // The first skip brings in the third predefined order behind the second. The next removes
        // the second, and as no predefined one is left, a drawn order follows. That leaves one of
        // each kind.
        Assert.True(Orders.Remove(Orders.ActiveOrders[0], ERemoveOrderType.Ads));
        _game.Wait(Database.Settings.OrderRefreshTimeSkip + 1);
        Assert.True(Orders.Remove(Orders.ActiveOrders[0], ERemoveOrderType.Ads));
        _game.Wait(Database.Settings.OrderRefreshTimeSkip + 1);
        // The last predefined order and a drawn one.
        Assert.Equal([true, false], Orders.ActiveOrders.Select(static order => order.IsManual));
        int[] before = [.. Ids];
        _game.Get<IBuildTriggerZoneAddedReactiveSystem>().Build(_game.Building("BuildingHouse2").Entity);
        _game.Wait(1);
        // The pier and the second house have places for two orders each.
        Assert.Equal(4, Orders.ActiveOrders.Count);
        // Of the two earlier orders only the predefined one remains. The drawn one is replaced
        // too, so three of the four are new.
        Assert.Equal([before[0]], Ids.Intersect(before));
    }

    [Fact]
    public void PlacesStayEmptyWhenTheTablesHaveNoGoodForOrders()
    {
        // Leaves wood as the one good in the table, and it unlocks only at level 99, so nothing
        // can be drawn at the present level.
        _game.Get<GameConfig>().ReplaceTable("currencies_data", """[{"CurrencyID":"Wood","UnlockLevel":99,"UnusedLevel":999}]""");
        Assert.True(Orders.Remove(Orders.ActiveOrders[0], ERemoveOrderType.Ads));
        // Index 1 is the other order, because the first one keeps its place while it waits to be
        // replaced.
        Assert.True(Orders.Remove(Orders.ActiveOrders[1], ERemoveOrderType.Ads));
        _game.Wait(Database.Settings.OrderRefreshTimeSkip + 2);
        // The last predefined order.
        Assert.True(Assert.Single(Orders.ActiveOrders).IsManual);
    }

    /// <summary>At every level, an order can be drawn, asks only for available goods, and pays something.</summary>
    [Fact]
    public void TheTablesGiveOrdersAtEveryLevel()
    {
        var (config, players) = (_game.Get<GameConfig>(), _game.Get<IPlayerService>());
        var generator = _game.Get<MarketOrdersGenerator>();
        var coinFactors = new List<string>();
        // The game may already be in the middle of a round of reward tiers. If two tiers are left
        // of it, the first two orders finish that round, and full rounds begin with the third.
        int leftOfRound = _game.Get<IMarketOrdersState>().RewardIndexes.Count;
        for (int level = 1; level <= config.playerMaxLevel; level++)
        {
            players.Player.SetLevel(level);
            for (int i = 0; i < 12; i++)
            {
                var order = generator.GenerateNext();
                // The factor for coins identifies the reward tier, so the strings collected here
                // show the order in which tiers were used.
                coinFactors.Add(order.Rewards![0].MonetaryMult!);
                Assert.All(order.Rewards, line => Assert.False(line.IsEmpty));
                Assert.NotEmpty(order.Requires!);
                // No good may be asked for twice in one order.
                Assert.Equal(order.Requires!.Length, order.Requires.DistinctBy(static line => line.Id).Count());
                Assert.All(order.Requires, line =>
                {
                    var row = config.GetCurrenciesData().GetDataById(line.Id!)!;
                    // Both ends count: a good may be asked for at the level that unlocks it and
                    // still at its UnusedLevel.
                    Assert.True(line.Amount > 0 && row.UnlockLevel <= level && level <= row.UnusedLevel, $"{line} at level {level}");
                });
            }
        }
        // Each reward tier is used once before any is repeated. Each has its own factor for coins.
        foreach (string[] round in coinFactors.Skip(leftOfRound).Chunk(Database.Config.rewardTiers.Length).SkipLast(1))
            Assert.Equal(round.Length, round.Distinct().Count());
    }

    /// <summary>Each good is drawn once before any is repeated, but an order that already asks for it leaves it out.</summary>
    [Fact]
    public void AllGoodsAreInDemandAboutEquallyOften()
    {
        _game.Get<IPlayerService>().Player.SetLevel(15);
        var generator = _game.Get<MarketOrdersGenerator>();
        // Counts the lines that ask for a good and not the amounts. 20 is well below the spread of
        // independent draws and still leaves room for goods put off because an order already had
        // them.
        int[] counts = [.. Enumerable.Range(0, 1000).SelectMany(_ => generator.GenerateNext().Requires!).CountBy(static line => line.Id!)
            .Select(static good => good.Value)];
        // Independent draws differ by 40 lines.
        Assert.InRange(counts.Max() - counts.Min(), 0, 20);
    }

    [Fact]
    public void OrdersOpenAtTheTentAndAreFilledWithOneClick()
    {
        var view = _game.Get<UiTradeOffersView>();
        _game.Set(("Wood", 500));
        _game.Set(("Planks", 0));
        Open();
        // The text consists of several runs, which are joined here. It gives the stock first and
        // then the amount required.
        Assert.Equal("500/20", string.Concat(view.requiredCollectionView.GetItems().Single().resourceAmountText.Runs.Select(static run => run.Text)));
        var order = view.portraitCollectionView.GetItems()[0].Order!;
        long coins = _game.GetAmount("RegularCoins");
        _game.Press(view.claimRewardBtn);
        Assert.True(order.IsClaim);
        // GetMultAmount includes the bonuses of the buildings, so the sum holds without naming
        // them.
        Assert.Equal(coins + Orders.GetMultAmount(order.Rewards![0]), _game.GetAmount("RegularCoins"));
        // The other order, which is selected now, asks for planks.
        Assert.False(view.claimRewardBtn.IsAvailable);
        // Exactly the amount that the second order needs. The button must follow the purse while
        // the window stays open.
        _game.Set(("Planks", 6));
        Assert.True(view.claimRewardBtn.IsAvailable);
        // The selected order is a predefined one, for which the window offers no skipping.
        Assert.False(view.removeOrderBtn.Object.IsActiveInScene);
        _game.WalkTo(0, -14);
        _game.StepUntil(() => !view.IsShow(), "the orders to close");
    }

    /// <summary>The window would cover every sale.</summary>
    [Fact]
    public void SellingAtTheTentOpensNoOrders()
    {
        var tent = _game.Building("BuildingTradeTent").Entity.TradeTent.Data;
        foreach (var mark in (TriggerZone[])[tent.CollectTriggerZone, tent.TradeTriggerZonePlayerLeader])
        {
            _game.WalkTo(mark.Transform.Position);
            _game.StepUntil(() => mark.IsActive, "the hero in his place");
            // Gives the window time to open, so that the check can't pass just because it came too
            // early.
            _game.Wait(1);
            Assert.False(_game.Get<UiTradeOffersView>().IsShow());
        }
    }

    /// <summary>Otherwise the next button would be the one that declines it.</summary>
    [Fact]
    public void WhileAnOrderCannotBeFilledTabLeadsToTheOthers()
    {
        // Without goods the button that fills the order is unavailable, so the first Tab must
        // reach the first portrait.
        _game.Set(("Wood", 0), ("Planks", 0));
        Open();
        _game.Press(Key.Tab);
        Assert.Same(_game.Get<UiTradeOffersView>().portraitCollectionView.GetItems()[0].selectBtn, _game.Loop.Canvases.Presses.Focus.Widget);
    }

    /// <summary>Beside the low window, Tab chooses a button and stays there. The keys that steer the hero let him walk on.</summary>
    [Fact]
    public void TheOrdersCanBeChosenByKeys()
    {
        var (view, focus) = (_game.Get<UiTradeOffersView>(), _game.Loop.Canvases.Presses.Focus);
        _game.Set(("Wood", 100));
        Open();
        var place = _game.Hero;
        _game.Press(Key.Tab);
        // Tab must only move the focus. The hero has to stand exactly where he stood.
        Assert.Equal((view.claimRewardBtn, place), (focus.Widget, _game.Hero));
        for (int i = 0; i < 12; i++)
        {
            _game.Press(Key.Tab);
            _game.Wait(.2f);
            Assert.True(focus.Widget!.Object.IsWithin(view.Object));
        }
        // A short press moves the hero a little, and a full second takes him out of the zone. The
        // window must by then be closed or at least closing.
        _game.Player.HoldKeys(.1f, Key.Down);
        Assert.True(Vector3.Distance(place, _game.Hero) > .2f);
        _game.Player.HoldKeys(1, Key.Down);
        Assert.False(view.IsShow() && !view.IsClosing);
    }

    /// <summary>The new level lets the camera fly to what it unlocks, and hides the orders meanwhile.</summary>
    [Fact]
    public void TheSameKeyFillsTheNextOrderAfterANewLevel()
    {
        var (view, level, focus) = (_game.Get<UiTradeOffersView>(), _game.Get<UiLevelUpView>(), _game.Loop.Canvases.Presses.Focus);
        _game.Set(("Wood", 100), ("Planks", 100));
        _game.Get<IPlayerService>().GetLevelByXp(out int needed);
        // Leaves the player one point short of the next level, so that the first order's reward
        // completes it. If 100 points are needed and 30 are there, 69 are given.
        _game.Give("Experience", needed - _game.Get<IPlayerService>().GetDifferenceXp() - 1);
        Open();
        for (int i = 0; i < 4 && focus.Widget != view.claimRewardBtn; i++)
            _game.Press(Key.Tab);
        _game.Press(Key.Enter);
        _game.StepUntil(level.IsShow, "the new level");
        _game.Wait(1);
        // Closes the window of the new level. This press must not reach the orders behind it,
        // which the check for 100 planks confirms later.
        _game.Press(Key.Enter);
        // Holding the camera hides the orders just as a flight would, for as long as the test
        // wants.
        var flight = _game.Get<Control>().Take(Controls.Camera);
        _game.Wait(1);
        Assert.False(view.claimRewardBtn.IsAvailable);
        flight.Dispose();
        // The camera may show something new first.
        _game.StepUntil(() => _game.Loop.Director.IsIdle && view.claimRewardBtn.IsAvailable, "the orders to come back");
        // Another flight may start shortly after the orders come back, so their button is awaited
        // a second time.
        _game.Wait(1);
        _game.StepUntil(() => view.claimRewardBtn.IsAvailable, "the orders after the flights of the new level");
        _game.Wait(.5f);
        Assert.Equal(100, _game.GetAmount("Planks"));
        _game.Press(Key.Enter);
        // The second order took its 6 planks without another Tab, so the focus had returned to the
        // same button.
        Assert.Equal(94, _game.GetAmount("Planks"));
    }

    /// <summary>They are hidden for the moment. The menu would open over them, and the keys that steer the hero would lead through it.</summary>
    [Fact]
    public void EscapeClosesTheOrdersWhileTheCameraIsAway()
    {
        Open();
        using (_game.Get<Control>().Take(Controls.Camera))
        {
            _game.Wait(1);
            _game.Press(Key.Escape);
            _game.Wait(1);
        }
        // The camera hides the window anyway, so IsOpen is what tells whether Escape really closed
        // it.
        Assert.Equal((false, false), (_game.Get<UiTradeOffersView>().IsOpen, _game.Get<UiSettingsView>().IsShow()));
    }

    /// <summary>The planks arrive while the orders are open, so the ready order stands behind one that lacks stone.</summary>
    [Fact]
    public void AfterATradeTheNextReadyOrderIsSelected()
    {
        var view = _game.Get<UiTradeOffersView>();
        Orders.Clear();
        // The sequence matters. Wood is ready from the start, stone never is, and planks become
        // ready only after the window has opened.
        foreach (string good in (string[])["Wood", "Stone", "Planks"])
        {
            Orders.Enqueue([new OrderCurrencyVo { Id = good, Amount = 5 }], [new OrderCurrencyVo { Id = "RegularCoins", Amount = 1 }]);
            Orders.Next();
        }
        _game.Set(("Wood", 5), ("Stone", 0), ("Planks", 0));
        Open();
        _game.Set(("Planks", 5));
        _game.Press(view.claimRewardBtn);
        // The wood is spent, and of the other two orders only the one for planks can be filled. An
        // available button therefore proves that the one for stone was passed over.
        Assert.Equal((0, true), (_game.GetAmount("Wood"), view.claimRewardBtn.IsAvailable));
    }

    /// <summary>Otherwise a press could fill or skip another order than the player has just read.</summary>
    [Fact]
    public void TheOpenOrdersStayAsTheyAreUntilThePlayerActs()
    {
        var view = _game.Get<UiTradeOffersView>();
        // Predefined orders can't be skipped with the button.
        while (Orders.ActiveOrders.FirstOrDefault(static order => order.IsManual) is { } predefined)
            SkipAndWait(predefined);
        Open();
        _game.Press(view.portraitCollectionView.GetItems()[^1].selectBtn);
        var selected = view.portraitCollectionView.GetItems()[^1].Order!;
        // Adds a third order while the window is open, although the pier has only two places.
        Orders.Next();
        var shown = Shown();
        Assert.Equal(3, shown.Length);
        // Replaces an order behind the window's back. The window must go on showing the old one
        // until the next press.
        SkipAndWait(shown[0]);
        Assert.Equal(shown, Shown());
        // The press must hit the order selected before the changes, and only then may the window
        // drop the one that is gone.
        _game.Press(view.removeOrderBtn);
        Assert.True(selected.IsSkipped);
        Assert.DoesNotContain(shown[0], Shown());

        OrderFromBoard[] Shown() => [.. view.portraitCollectionView.GetItems().Select(static portrait => portrait.Order!)];

        // Moves the date past the refresh time in one step. The short wait afterwards lets the
        // game notice and fill the place.
        void SkipAndWait(OrderFromBoard order)
        {
            Orders.Remove(order, ERemoveOrderType.Ads);
            _game.Loop.Clock.SkipDate(TimeSpan.FromHours(1));
            _game.Wait(1.1f);
        }
    }

    /// <summary>The button presses itself once there is an advert, and would decline the order that the player is reading by then.</summary>
    [Fact]
    public void AnEarlyPressToSkipAnOrderSkipsNoOtherOne()
    {
        var view = _game.Get<UiTradeOffersView>();
        _game.Get<IMarketOrdersState>().FreeDailyOrderRemoves = 0;
        Orders.Clear();
        Orders.Next();
        // Uses an advert for something else, so that none is ready when the button is pressed and
        // its countdown runs.
        _game.Get<Claims>().ForAdvert("ad_rewarded_chest", static () => { });
        _game.Wait(4);
        Open();
        _game.Press(view.removeOrderByAdsBtn.Button);
        Assert.True(view.removeOrderByAdsBtn.HasActiveUpdateCountdown);
        // Choosing another order has to cancel the waiting press. By the time the clock has moved
        // on four minutes, nothing may have been skipped.
        _game.Press(view.portraitCollectionView.GetItems()[1].selectBtn);
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(4));
        _game.Wait(6);
        Assert.DoesNotContain(Orders.ActiveOrders, static order => order.IsSkipped);
    }

    /// <summary>
    /// Returns a second after the window shows, so that callers can press its buttons and read its
    /// items right away.
    /// </summary>
    private void Open()
    {
        var zone = _game.Building("BuildingTradeTent").Object.Require<OcMarketOrders>().ActivateTriggerZone;
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(_game.Get<UiTradeOffersView>().IsShow, "the orders");
        _game.Wait(1);
    }

    /// <summary>
    /// Starts the game again as if the given time had passed since it was left; zero continues at
    /// the same moment. The target date is taken before the restart, and the new clock is moved by
    /// whatever it lacks. This comes before Arrive, so that the hero arrives at the right time.
    /// </summary>
    private void Restart(TimeSpan later)
    {
        var date = _game.Loop.Clock.UtcNow + later;
        _game.Restart();
        _game.Loop.Clock.SkipDate(date - _game.Loop.Clock.UtcNow);
        _game.Arrive();
    }
}
