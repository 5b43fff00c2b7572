/*
 * Checks what the player gets for goods at the market by playing a real game through GameFixture
 * and comparing the purse with sums worked out by hand. The constructor brings the hero to the
 * island and upgrades the western gate, and a test then upgrades the market to the level whose way
 * of trading it needs. Apart from the trade test, which asks the exchange service directly, the
 * tests fill the purse and send the hero into a trigger zone with StopIn. They then read the sign,
 * the window or the purse. Changes to the price table come before the market's upgrade.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>The market pays 1 coin for a log, 2 for a stone and 4 for a plank. It sells a stone for 24.</summary>
public sealed class MarketTests : IDisposable
{
    private readonly GameFixture _game = new();

    /// <summary>
    /// xUnit creates the class anew for each test and each row of inline data, so purse, prices and
    /// buildings start afresh every time.
    /// </summary>
    public MarketTests()
    {
        _game.Arrive();
        _game.Building("BuildingGateWest").Upgrade(1);
    }

    /// <summary>
    /// Looked up at each use, so that it also gives the building of the running game after a
    /// restart.
    /// </summary>
    private BuildingView Market => _game.Building("BuildingMarket");

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("RegularCoins", true)]
    [InlineData("Gem", false)]
    public void TheSignNamesATotalOnlyInOneCurrency(string paidForStone, bool hasTotal)
    {
        var prices = _game.Get<GameConfig>().GetConvertersTableData().ConvertersTableData;
        // Logs keep their price in coins. With stones paid in gems, the 300 logs and 40 stones
        // have no common sum, and the sign must hide its total.
        prices.Find(static row => row.ResourceDisposeCur == "Stone")!.CurrencyExchange = paidForStone;
        Market.Upgrade(1);
        _game.Set(("Wood", 300), ("Stone", 40), ("Planks", 0));
        StopIn(Market.Entity.ResourcesDispose.Data.dropTriggerZone);
        Assert.Equal(hasTotal, Market.Entity.ResourcesDispose.Data.uiResourcesDisposeView.rootTotal.IsActive);
    }

    [Fact]
    public void GoodsAreSoldWithoutAWindowAndEachPieceIsPaid()
    {
        // At this level the market sells through the drop zone. The window replaces it at level 3,
        // as the end of the test shows.
        Market.Upgrade(1);
        _game.Set(("RegularCoins", 0), ("Wood", 300), ("Stone", 40), ("Planks", 0));
        // Trees within his reach yield wood during the test.
        long wood = _game.GetAmount("Wood");
        // Follows the reading of the stock, so that only wood gained from now on is added to it.
        CountGainedWood();
        var zone = Market.Entity.ResourcesDispose.Data.dropTriggerZone;
        StopIn(zone);
        // Stops while both goods are still in stock, so that the sums are checked in the middle of
        // a sale.
        _game.StepUntil(() => _game.GetAmount("Stone") < 30, "the sale of the first stones");
        CheckSums();
        // The sign names what the rest will bring.
        Assert.Equal(_game.GetAmount("Wood") + _game.GetAmount("Stone") * 2, Market.Entity.ResourcesDispose.Data.uiResourcesDisposeView.total.Amount);
        // Leaving the zone must stop the sale. If it went on, no wood might be left after the
        // three seconds.
        _game.WalkTo(-33, -2);
        _game.Wait(3);
        CheckSums();
        Assert.True(_game.GetAmount("Wood") > 0);

        // Quitting in the middle neither costs nor brings anything.
        StopIn(zone);
        _game.Wait(.6f);
        _game.Restart();
        _game.Arrive();
        // The restarted game has its own currency controller, so the gains must be subscribed to
        // again. The sum in wood carries on from before.
        CountGainedWood();
        CheckSums();
        StopIn(Market.Entity.ResourcesDispose.Data.dropTriggerZone);
        // The sale continues when he steps out and in again.
        _game.StepUntil(() => _game.GetAmount("Wood") < wood - 20, "the sale of some logs");
        var place = _game.Hero;
        _game.WalkTo(place.X + 2.6f, place.Z);
        _game.WalkTo(place);
        _game.StepUntil(() => _game.GetAmount("Wood") + _game.GetAmount("Stone") == 0, "the end of the sale");
        CheckSums();

        // From this level on, the player trades in a window.
        Market.Upgrade(3);
        Assert.False(Market.Entity.ResourcesDispose.Data.dropTriggerZone.Object.IsActive);
        Assert.True(Market.Entity.CurrenciesExchange.triggerZone.Object.IsActive);

        // Raises the captured variable wood, which thereby stays the total of logs ever owned.
        // Without this, a log cut during the sale would look like one that was never sold.
        void CountGainedWood() => _game.Get<ICurrencyController>().OnCurrencyAdd.Where(static gain => gain.Id == "Wood").Subscribe(gain => wood += gain.Amount);

        // With 300 logs owned, 290 left and 28 stones left, 10 logs and 12 stones are sold, and
        // the purse must hold 10 + 24 = 34 coins.
        void CheckSums() => Assert.Equal(wood - _game.GetAmount("Wood") + (40 - _game.GetAmount("Stone")) * 2, _game.GetAmount("RegularCoins"));
    }

    /// <summary>
    /// Half of 25 stones is 12 whole ones for 24 coins. Half of 100 coins buys 2 stones for 48, and
    /// the other 2 coins stay. A tenth is only 10 coins, but the trade still offers one stone for
    /// 24. Twice the largest long would overflow, so the gain stops at that largest value.
    /// </summary>
    [Theory]
    [InlineData(EExchangeType.Sell, 25, 1, 25, 50)]
    [InlineData(EExchangeType.Sell, 25, .5f, 12, 24)]
    [InlineData(EExchangeType.Buy, 100, .5f, 48, 2)]
    [InlineData(EExchangeType.Buy, 100, .1f, 24, 1)]
    [InlineData(EExchangeType.Sell, long.MaxValue, 1, long.MaxValue, long.MaxValue)]
    public void ATradeMatchesTheShownAmountsOrFails(EExchangeType type, long held, float part, long given, long gained)
    {
        var (source, desired) = type == EExchangeType.Sell ? ("Stone", "RegularCoins") : ("RegularCoins", "Stone");
        _game.Set((source, held), (desired, 0));
        var trade = _game.Get<IExchangeService>().Evaluate(type, "Stone", part);
        Assert.Equal((given, gained), (trade.SourceCurrencyRequired, trade.DesiredCurrencyAmount));
        // One piece too few since the offer was made: the trade must fail and move nothing on
        // either side. The same trade object must work once the stock is back.
        _game.Set((source, given - 1));
        Assert.False(trade.Invoke());
        Assert.Equal((given - 1, 0), (_game.GetAmount(source), _game.GetAmount(desired)));
        _game.Set((source, held));
        Assert.True(trade.Invoke());
        Assert.Equal((held - given, gained), (_game.GetAmount(source), _game.GetAmount(desired)));
    }

    [Fact]
    public void UnneededGoodsAreSoldTogether()
    {
        // Fish is left as it is, so it is the one item among the used goods and survives the sale.
        foreach (string good in (string[])["Wood", "Stone", "Planks"])
            _game.Get<GameConfig>().GetConvertersTableData().GetConvertByCurrencyId(good)!.UnusedFromLevel = 2;
        _game.Set(("RegularCoins", 5), ("Wood", 70), ("Stone", 11), ("Planks", 4), ("Fish", 9));
        Market.Upgrade(3);
        StopIn(Market.Entity.CurrenciesExchange.triggerZone);
        var tab = _game.Get<UiExchangeView>().sellExchangeTabView;
        _game.StepUntil(() => tab.Object.IsActiveInScene, "the market's window");
        // 70 logs at 1, 11 stones at 2 and 4 planks at 4 make 108 coins. The 5 coins already in
        // the purse are not part of the revenue.
        Assert.Equal(($"{70 + 22 + 16}", 1), (tab.totalSoldRevenueText.Text, tab.usedItemsCollection.Count()));
        _game.Press(tab.sellAllUnusedBtn);
        Assert.Equal((5 + 70 + 22 + 16, 0, 0, 0, 9),
            (_game.GetAmount("RegularCoins"), _game.GetAmount("Wood"), _game.GetAmount("Stone"), _game.GetAmount("Planks"), _game.GetAmount("Fish")));
        Assert.Equal((0, false), (tab.unusedItemsCollection.Count(), tab.unusedItemsRoot.IsActive));
    }

    [Fact]
    public void AWholeStockIsExchangedExceptWhatIsWorthLessThanAGem()
    {
        Market.Upgrade(1);
        _game.Set(("Iron", 19), ("Gem", 0));
        StopIn(Market.Entity.ResourceExchanger.Data.ActivateTriggerZone);
        var view = _game.Get<UiItemSellView>();
        _game.StepUntil(view.IsShow, "the exchange");
        var row = view.collectionUiItemSellItems.GetItems()[0];
        Assert.Equal(("19", "0", false), (row.sourceCurrency.textAmount.Text, row.targetCurrency.textAmount.Text, row.buttonExchange.IsAvailable));
        _game.Set(("Iron", 47));
        _game.Press(row.buttonExchange);
        // A gem costs 20 iron. Of 47, the exchange takes 40 for 2 gems and leaves 7, too few for
        // another, so both buttons are off.
        Assert.Equal((7, 2), (_game.GetAmount("Iron"), _game.GetAmount("Gem")));
        Assert.False(row.buttonExchange.IsAvailable || row.buttonExchangeTicket.IsAvailable);
        // A ticket doubles the gems, but adds no more than three.
        foreach (var (iron, gems) in ((int, int)[])[(60, 6), (400, 23)])
        {
            _game.Set(("Iron", iron), ("Gem", 0), ("Tickets", 3));
            _game.Wait(.5f);
            Assert.Equal($"{gems}", row.targetCurrencyReward.textAmount.Text);
            _game.Press(row.buttonExchangeTicket);
            Assert.Equal((0, gems, 2), (_game.GetAmount("Iron"), _game.GetAmount("Gem"), _game.GetAmount("Tickets")));
        }
    }

    /// <summary>
    /// Returns only when the zone itself reports the hero, so that callers can go straight on to
    /// what the zone sets off.
    /// </summary>
    private void StopIn(TriggerZone zone)
    {
        // The paths round a new building are updated only after its animation.
        _game.Wait(1.5f);
        _game.WalkTo(zone.Transform.Position);
        _game.StepUntil(() => zone.IsActive, $"the hero in {zone.Object.Name}");
    }
}
