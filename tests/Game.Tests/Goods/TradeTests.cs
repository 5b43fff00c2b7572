/*
 * Plays sales at the tent, the counter and the cashier of a running town. The tests raise
 * buildings with Raise, put goods into a stock directly or through the hero in a zone, and step
 * the game until goods have become coins. Comparing unsold goods, unpaid goods and coins then
 * shows whether a unit was lost or doubled. Other tests change the markets table to see how the
 * buildings cope with small or missing rows.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Goods.Customers;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Goods;

/// <summary>Customers wait, buy, pay and go home. A log costs two coins.</summary>
public sealed class TradeTests : IDisposable
{
    /// <summary>Index of the mission to bring logs to the tent.</summary>
    private const int SpendMissionIndex = 3;

    private readonly Town _town = new();

    private GameFixture Game => _town.Game;
    /// <summary>
    /// Looked up on each access, like the other buildings here, so a test that restarts the town
    /// doesn't go on with an object that it fetched before.
    /// </summary>
    private OcTradeTent Tent => _town["BuildingTradeTent"].Entity.TradeTent.Data;
    private OcCounter Counter => _town["BuildingCounter"].Entity.Counter.Data;
    private OcCashier Cashier => _town["BuildingCashier"].Entity.Cashier.Data;
    private UiMarketTradeView Bubble => Tent.LevelData[0].UiMarketTradeView;
    private int QueueLength => Tent.LevelData[0].CharacterFormation.Characters.Count;

    /// <summary>Value of the tent's logs in coins, both unsold and sold.</summary>
    private long Worth => Tent.Stock.Total * 2 + Tent.CollectionZone.Stock.Total;

    [Fact]
    public void CustomersWaitForGoodsPayForThemAndGoHome()
    {
        Raise("BuildingHouse1", "BuildingTradeTent");
        Game.Get<IMissionsController>().SetNewMissionIndexDebug(SpendMissionIndex);
        Game.StepUntil(() => QueueLength == 3 && Bubble.IsShow(), "three waiting customers");
        // The tent has no logs yet, so the order at the head of the queue can't be met and the
        // bubble has to show its error.
        Assert.True(Bubble.isErrorRoot.IsActive);

        _town.Give("Wood", 9);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.CollectionZone.Stock.Total > 0, "the first coins");
        Assert.Equal(1, Tent.ServiceTime);
        Assert.False(Bubble.isErrorRoot.IsActive);
        Game.StepUntil(() => Tent.Stock.Total == 0, "the last log");
        // Nine logs at two coins make 18. The coins stay in the tent's own collection zone until
        // the hero fetches them there.
        Assert.Equal((0, 18), (_town.GetAmount("Wood"), Tent.CollectionZone.Stock.Total));
        Game.StepUntil(() => QueueLength == 3, "all three again");

        // Read before he enters the zone, so the difference is what he collects and doesn't depend
        // on what the purse held at the start.
        long coins = _town.GetAmount("RegularCoins");
        _town.StopIn(Tent.CollectionZone.CollectTriggerZone);
        Game.StepUntil(() => _town.GetAmount("RegularCoins") == coins + 18, "the coins");
    }

    [Fact]
    public void TheSignOfAnEmptyTentLeavesAndReturnsWithAClip()
    {
        Raise("BuildingTradeTent");
        var sign = Tent.IconStand;
        Assert.True(sign.IsShow());
        Game.Wait(.5f);
        // After .1 seconds the sign is still on its way out, after .5 it is gone. The first round
        // therefore calls it back in the middle of its leaving, the second after the end.
        foreach (float wait in (float[])[.1f, .5f])
        {
            Tent.Stock.Add("Wood", 1);
            Game.Wait(wait);
            Assert.Equal(wait < .2f, sign.IsShow());
            Tent.Stock.Take("Wood", 1);
            Game.Wait(.5f);
            // The scale is checked too, because a clip that was cut off could leave the sign
            // visible but shrunken.
            Assert.Equal((true, 1), (sign.IsShow(), sign.Object.Children[0].Transform.LocalScale.X));
        }
    }

    /// <summary>Goods that reach him later, such as a reward, wait until he comes again. The tent holds 15 logs.</summary>
    [Fact]
    public void TheTentTakesGoodsUntilTheHeroHasNoMore()
    {
        Raise("BuildingTradeTent");
        // The tent doesn't buy what he carries on his back.
        var hero = Game.Get<ICharactersController>().PlayerMain!;
        hero.Gather(Game.MakeAmount("Grain", 1), hero.Transform.Position);
        _town.Give("Wood", 20);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.Stock.Total == 15, "a full tent");
        // The hero still has five logs and hasn't left the zone. Room for ten lets these five
        // follow, which gives 15 - 10 + 5 = 10.
        Tent.Stock.Take("Wood", 10);
        Game.StepUntil(() => Tent.Stock.Total == 10 && _town.GetAmount("Wood") == 0, "the last logs");
        Game.Wait(1);
        _town.Give("Wood", 5);
        Game.Wait(3);
        Assert.Equal((10, 5), (Tent.Stock.Total, _town.GetAmount("Wood")));
        // He has to leave the zone first, as only a new entry makes the tent take goods again.
        _town.StepAside();
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.Stock.Total == 15, "the next logs");
    }

    /// <summary>At the fourth level of the first house, its customers pay 2.2 times the price. Each sale is rounded.</summary>
    [Fact]
    public void CustomersFromABetterHousePayMore()
    {
        Raise("BuildingHouse1", "BuildingTradeTent");
        Game.Get<IMissionsController>().SetNewMissionIndexDebug(SpendMissionIndex);
        Game.StepUntil(() => QueueLength > 0, "a customer");
        // This also holds for those who have left the house before.
        _town["BuildingHouse1"].LevelUp(4);
        _town.Give("Wood", 9);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => _town.GetAmount("Wood") == 0 && Tent.Stock.Total == 0, "the last log");
        // Nine logs are worth 9 * 2 * 2.2 = 39.6 coins. Sales of 5 and 4 logs give 22 and 17.6,
        // together 40 after rounding. Sales of 6 and 3 give 26.4 and 13.2, together 39.
        Assert.InRange(Tent.CollectionZone.Stock.Total, 39, 40);
    }

    [Fact]
    public void NothingIsLostWhenTheGameIsLeftDuringASale()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        Tent.Stock.Add("Wood", 15);
        // Each round goes on from what the last restart restored, so an error that builds up over
        // several saves shows as well. The clerk keeps the sales going without the hero.
        for (int sales = 0; sales < 3; sales++)
        {
            long before = Tent.CollectionZone.Stock.Total;
            // Ends in the first step in which the coin stock grows, so the restart cuts into a
            // sale that is still playing out.
            Game.StepUntil(() => Tent.CollectionZone.Stock.Total > before, "coins that fly");
            _town.Restart();
            // Fifteen logs at two coins make 30. A sale only moves worth from one stock to the
            // other, so the sum has to hold wherever the restart cut it off.
            Assert.Equal(30, Worth);
            // The tent has places for twelve pieces of each good.
            Assert.Equal(Math.Min(12, Tent.Stock.Total),
                Tent.Object.FindAll<StockFormation>().Where(pile => pile.Stock == Tent.Stock).Sum(static pile => pile.Count));
        }
    }

    [Fact]
    public void CustomersAtHomeKeepTheirDistance()
    {
        foreach (string house in (string[])["BuildingHouse1", "BuildingHouse2"])
            _town[house].LevelUp(6);
        Game.StepUntil(() => Game.Loop.Scene.FindAll<Customer>().Count == 15, "all who live there");
        Game.Wait(3);
        var people = Game.Loop.Scene.FindAll<Customer>().Select(static customer => customer.Transform.Position).ToList();
        // Two people are too close only if both distances are too small. Someone .5 beside another
        // but 1.3 behind him is far enough away.
        Assert.All(people, person => Assert.DoesNotContain(people,
            other => other != person && MathF.Abs(other.X - person.X) < .8f && MathF.Abs(other.Z - person.Z) < 1.2f));
    }

    /// <summary>
    /// A customer wants four to six logs, and the tent has room for 80 coins. In <paramref name="min"/> and <paramref name="max"/>, 0 means that he asks
    /// for nothing, a negative amount that he asks although there are no logs.
    /// </summary>
    [Theory]
    [InlineData(10, 0, 1, 4, 6)]
    [InlineData(1, 0, 1, 1, 1)]
    [InlineData(10, 77, 1, 1, 1)]
    [InlineData(10, 74, 1.5, 2, 2)]
    [InlineData(10, 80, 1, 0, 0)]
    [InlineData(0, 0, 1, -6, -4)]
    public void TheStockAndTheRoomForCoinsLimitWhatACustomerAsksFor(int logs, int coins, float purchaseMult, int min, int max)
    {
        Raise("BuildingTradeTent");
        Tent.Stock.Add("Wood", logs);
        // The room left is 80 less these coins. With 77 there, three more fit, enough for one log
        // at 2. With 74 and a multiplier of 1.5, six fit, enough for two logs at 3. With 80 there
        // is no order at all, which is not the same as an order for missing goods.
        Tent.CollectionZone.Stock.Add("RegularCoins", coins);
        // The amounts vary from call to call, so many orders are needed for both ends of the range
        // to turn up.
        var asked = Enumerable.Range(0, 60).Select(_ => Tent.ChooseOrder(Tent, purchaseMult))
            .Select(static order => order is null ? 0 : order.IsMissing ? -order.Amount.Amount : order.Amount.Amount).ToList();
        // Missing orders count as negative, so wishes for 4 to 6 logs run from -6 to -4, and the
        // smallest value is the largest wish.
        Assert.Equal((min, max), (asked.Min(), asked.Max()));
    }

    /// <summary>A designer may make the tent smaller than the orders of its customers.</summary>
    [Fact]
    public void ATentThatHoldsLessThanAnOrderStillSells()
    {
        // The tent holds 3 logs, but the smallest order is 4. A customer who insisted on his full
        // order would wait for ever.
        Game.Get<GameConfig>().ReplaceTable("markets_data", """
            [{"BuildingID":"BuildingTradeTent","BuildLV":1,"Currency1":"Wood","MaxCapacity1":3,"MinOrder1":4,"MaxOrder1":7,
            "PayCurrency1":"RegularCoins","PayCurrencyAmount1":2,"ServiceSpeedPlayer":1,"ServiceSpeedBot":4,"MaxQueue":3}]
            """);
        Raise("BuildingHouse1", "BuildingTradeTent");
        Game.StepUntil(() => Bubble.IsShow(), "a customer");
        // Twice what the tent holds, so the last three logs fit only after earlier ones were sold.
        // Six logs at two coins make the 12 expected below.
        _town.Give("Wood", 6);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.CollectionZone.Stock.Total == 12, "the coins for all logs");
    }

    [Fact]
    public void ACustomerWaitsForTheGoodThatHeHasChosen()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        // Fish sell from this level on.
        Tent.Entity.Building.LevelUp(3);
        Game.StepUntil(Bubble.IsShow, "a wish for wood");
        Tent.Stock.Add("Fish", 9);
        Game.Wait(20);
        // The clerk is there to sell, so the fish can stay untouched only because the waiting
        // customer keeps to his wish for wood.
        Assert.Equal(9, Tent.Stock["Fish"]);
        Tent.Stock.Add("Wood", 20);
        Game.StepUntil(() => Tent.Stock["Wood"] < 20, "wood for the first customer");
    }

    [Fact]
    public void AHeroWhoStandsAtTheHeadOfTheQueueDoesNotStopTheTrade()
    {
        Raise("BuildingHouse1", "BuildingTradeTent");
        Game.Wait(2);
        var head = Tent.LevelData[0].CharacterFormation.Items[0].Indicator.Transform.Position;
        // He stands on the first place of the queue, where a customer wants to stop, and not in
        // the zone where he would sell. That is why a clerk has to do the selling.
        Game.WalkTo(head);
        Tent.Stock.Add("Wood", 12);
        Raise("BuildingClerk");
        Game.StepUntil(() => Tent.Stock.Total == 0, "an empty tent");
    }

    [Fact]
    public void ACounterWithoutARowInTheTableShowsNothing()
    {
        var table = _town.Config.GetMarketsData();
        table.MarketsTableData.Find(static row => row.CounterID == "BuildingCounter")!.CounterID = "Other";
        table.ApplyData();
        // The level is loaded again after the table has changed, so the new counter never sees its
        // old row. The building is raised only after that.
        Game.Get<ISceneController>().LoadGameLevel();
        Game.Arrive();
        _town["BuildingCounter"].LevelUp(1);
        var counter = _town["BuildingCounter"].Object.Require<OcCounter>();
        Assert.All(counter.Zones.Select(static zone => zone.Object).Append(counter.IconStand.Object).Append(counter.UiBuildingMarketCapacityView.Object),
            static part => Assert.False(part.IsActive));
    }

    /// <summary>The game asks in each step, so the log would fill the disk.</summary>
    [Fact]
    public void RowsThatTheTableLacksAreNamedOnce()
    {
        Raise("BuildingTradeTent", "BuildingCashier");
        // The queue size is read while the row for level 2 still exists, because the tent must
        // keep this value once the row is gone.
        var (table, queue, errors) = (_town.Config.GetMarketsData(), Tent.MaximumQueueSize, new List<string>());
        table.MarketsTableData.Find(static row => row.BuildLV == 2)!.BuildLV = 9;
        table.MarketsTableData.ForEach(static row => row.CashierId = "");
        table.ApplyData();
        using var subscription = Game.Loop.Log.Entries.Subscribe(entry => errors.Add(entry.Text));
        _town["BuildingTradeTent"].LevelUp(2);
        // Without a row for level 2 the tent keeps its former queue size, while the cashier, with
        // no row at any level, reports 0. Three rounds ask six times in all, yet only two entries
        // may appear, one for each building.
        for (int i = 0; i < 3; i++)
            Assert.Equal((queue, 0), (Tent.MaximumQueueSize, Cashier.MaximumQueueSize));
        Assert.Equal(2, errors.Count(static text => text.Contains("BuildingTradeTent") || text.Contains("BuildingCashier")));
    }

    [Fact]
    public void GoodsFromACounterArePaidForOrComeBack()
    {
        // Guests want bread from level 10 on, and fish from level 11 on.
        Game.Get<IPlayerService>().Player.SetLevel(9);
        Raise("BuildingGateNorth", "BuildingHouse2", "BuildingCounter");
        Game.Wait(20);
        Assert.Empty(Counter.BotsPoints.Characters);
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Game.StepUntil(() => Counter.BotsPoints.Characters.Count == 2, "guests at an empty counter");
        // Time for guests to give up or for more to come. The number must stay at two although the
        // counter has nothing to sell.
        Game.Wait(30);
        Assert.Equal(2, Counter.BotsPoints.Characters.Count);

        long capacity = Capacity();
        Counter.Stock.Add("Bread", 18);
        Counter.Stock.Add("Fish", 18);
        Game.StepUntil(() => Counter.Unpaid.Total > 0, "a guest with goods");
        // There is room for what he may bring back.
        Assert.Equal(capacity - Counter.Unpaid.Total, Capacity());
        _town.Restart();
        // The restart ends the guest's visit before he has paid, so his goods are back on the
        // counter: 18 loaves and 18 fish.
        Assert.Equal((36, 0), (Counter.Stock.Total, Counter.Unpaid.Total));

        // The level that was set above isn't in the save.
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Game.StepUntil(() => Counter.Unpaid.Total > 0, "a guest with goods");
        // The other way in which a guest can vanish. The one chosen must carry goods, or nothing
        // would have to come back. No step follows before the check, so the goods have to return
        // at once.
        Game.Get<ICharactersController>().Bots.First(static bot => bot.Entity.HasCharacterCounterTrader && !bot.IsEmptyStack()).Object.Destroy();
        Assert.Equal((36, 0), (Counter.Stock.Total, Counter.Unpaid.Total));

        Raise("BuildingCashier");
        Game.StepUntil(() => Cashier.CollectionZone.Stock.Total > 0, "a guest who pays");
        // What is neither at the counter nor unpaid must have been paid for. Three loaves bring 36
        // coins, and 36 / 12 = 3. Three fish bring 15, which 12 doesn't divide, so 15 / 5 = 3.
        // This works at the first payment, while the coins come from one kind of good.
        Assert.Equal(36 - Counter.Stock.Total - Counter.Unpaid.Total, Sold());

        long Capacity() => Counter.Stock.Capacity("Bread") + Counter.Stock.Capacity("Fish");

        // A loaf costs 12 coins and a fish 5. A guest buys only one kind.
        long Sold() => Cashier.CollectionZone.Stock.Total switch { var coins when coins % 12 == 0 => coins / 12, var coins => coins / 5 };
    }

    public void Dispose() => _town.Dispose();

    /// <summary>
    /// LevelUp takes the level to reach, not a number of steps. The buildings are raised in the
    /// order given.
    /// </summary>
    private void Raise(params string[] buildings)
    {
        foreach (string id in buildings)
            _town[id].LevelUp(1);
    }
}
