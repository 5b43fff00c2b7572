using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Triggers;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Workers;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Piles;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Progression.Levels;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Tests.Buildings;
using Keepshore.Game.Ui;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

/// <summary>Customers wait, buy, pay and go home. A log costs two coins.</summary>
public sealed class TradeTests : IDisposable
{
    /// <summary>Logs that the player can spare.</summary>
    private const int Surplus = 12;

    /// <summary>Maximum number of logs that a customer asks for. The tent takes no more at a time of those that the player saves.</summary>
    private const int LargestOrder = 6;

    /// <summary>Index of the mission to bring logs to the tent.</summary>
    private const int SpendMissionIndex = 3;

    private readonly Town _town = new();

    private GameFixture Game => _town.Game;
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
        Assert.True(Bubble.isErrorRoot.IsActive);

        _town.Give("Wood", 9);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.CollectionZone.Stock.Total > 0, "the first coins");
        Assert.False(Bubble.isErrorRoot.IsActive);
        Game.StepUntil(() => Tent.Stock.Total == 0, "the last log");
        Assert.Equal((0, 18), (_town.GetAmount("Wood"), Tent.CollectionZone.Stock.Total));
        Game.StepUntil(() => QueueLength == 3, "all three again");

        long coins = _town.GetAmount("RegularCoins");
        _town.StopIn(Tent.CollectionZone.CollectTriggerZone);
        Game.StepUntil(() => _town.GetAmount("RegularCoins") == coins + 18, "the coins");
    }

    /// <summary>The first house doubles the price at its fourth level.</summary>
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
        Assert.Equal(9 * 2 * 2, Tent.CollectionZone.Stock.Total);
    }

    /// <summary>Serving customers takes a while, during which the tent would otherwise swallow what the player saves for a building.</summary>
    [Fact]
    public void TheTentLeavesWhatTheCurrentMissionRequires()
    {
        const int TentMissionIndex = 14, Saved = 70;
        Raise("BuildingHouse1", "BuildingTradeTent");
        Begin(TentMissionIndex, "Wood", Saved);
        _town.Give("Wood", Saved + Surplus);
        _town.StopIn(Tent.CollectTriggerZone);
        // Customers buy several logs at a time, so the sum may jump past this one.
        Game.StepUntil(() => Tent.CollectionZone.Stock.Total >= 2 * Surplus, "the surplus to be sold");
        Assert.InRange(_town.GetAmount("Wood"), Saved - LargestOrder, Saved);
    }

    /// <summary>
    /// The woodcutter costs 50 logs and 80 coins. Once the coins lie ready, a clerk sells none of the logs. The pier costs 80 logs and 15 planks, each of
    /// which takes three logs. However long the hero stays, only the button on the sign hands over the rest.
    /// </summary>
    [Theory]
    [InlineData("BuildingTradeTent", 5, 50, 80, 0, 50)]
    [InlineData("BuildingSawmill", 12, 80, 0, 15, 80)]
    [InlineData("BuildingSawmill", 12, 80, 0, 10, 65)]
    public void AStallOrAMachineLeavesTheGoodsOfTheMissionUntilThePlayerHandsThemOver(string id, int missionIndex, int logs, int coins, int planks, int left)
    {
        var (zone, sign) = BringLogs(id, missionIndex, logs, coins, planks);
        AssertLeft();
        Assert.False(zone.CanServe());
        Assert.Contains(Game.Get<IMissionsController>().CurrentMission!.GetPurpose(), sign.Words, StringComparison.Ordinal);
        Assert.Contains(sign.ButtonHandOver.Object.FindAll<Label>(), label => label.Text == (id == "BuildingTradeTent" ? "Sell" : "Hand over"));
        Game.Wait(8);
        AssertLeft();
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") < left, "the rest", timeout: 5);
        Game.StepUntil(() => !zone.CanServe(), "a grey ring", timeout: 5);
        Assert.Equal("", sign.Words);

        // He may fell a tree beside the mill.
        void AssertLeft() => Assert.InRange(_town.GetAmount("Wood"), left, left + 4);
    }

    /// <summary>Only a stall leaves him half. The mill takes new logs when there is room for more of them.</summary>
    [Fact]
    public void TheSignAtAMillStaysTrueWhenThePlayerGetsMore()
    {
        const int PierMissionIndex = 12, Required = 80, MillRoom = 30;
        var (zone, sign) = BringLogs("BuildingSawmill", PierMissionIndex, Required, coins: 0, planks: 15);
        _town.Give("Wood", MillRoom);
        Game.StepUntil(() => _town.GetAmount("Wood") == Required && sign.Words.Length > 0, "the mill to be full");
        _town.Give("Wood", 5);
        Game.Wait(1);
        Assert.Equal(("Needed for: Pier", true), (sign.Words, zone.IsActive));
    }

    /// <summary>Otherwise a player who leaves with a mill that is nearly full ends one plank short of the goal.</summary>
    [Fact]
    public void AMillFillsUpAfterEachRunWhileTheMissionLacksPlanks()
    {
        const int PierMissionIndex = 12, MillRoom = 30, Run = 3;
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingWoodcutter", "BuildingBlacksmithUnlock", "BuildingSawmill", "BuildingSquad1");
        Begin(PierMissionIndex, "Wood", 80);
        Game.Set(("Wood", 200), ("Planks", 0));
        var mill = _town["BuildingSawmill"].Entity.ResourceConverter.Data;
        var logs = mill.Stock;
        _town.StopIn(mill.DropTriggerZone);
        Game.StepUntil(() => logs["Wood"] == MillRoom, "a full mill");
        for (int seconds = 0; seconds < 12; seconds++)
        {
            Game.Wait(1);
            Assert.InRange(logs["Wood"], MillRoom - Run, MillRoom);
        }
    }

    /// <summary>The player sees customers and knows that he needs coins. Each customer gets only what he asks for.</summary>
    [Fact]
    public void AClerkServesWaitingCustomersWhileTheMissionLacksCoins()
    {
        const int WoodcutterMissionIndex = 5, Logs = 50;
        var (_, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, Logs, coins: 80, planks: 0);
        Game.Set(("RegularCoins", 0));
        Game.StepUntil(() => _town.GetAmount("Wood") < Logs, "the first customer to be served", timeout: 30);
        Assert.InRange(_town.GetAmount("Wood"), Logs - LargestOrder, Logs);
        Game.StepUntil(() => _town.GetAmount("Wood") < Logs - LargestOrder, "the next one", timeout: 60);
        Game.Set(("RegularCoins", 80));
        Game.Wait(3);
        long left = _town.GetAmount("Wood");
        Game.Wait(20);
        Assert.Equal(left, _town.GetAmount("Wood"));
        Assert.Equal("Needed for: Woodcutter", sign.Words);
    }

    [Fact]
    public void TheSignDisappearsWithTheLastOfTheGoods()
    {
        const int WoodcutterMissionIndex = 5;
        var (_, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, logs: 50, coins: 80, planks: 0);
        long asked = Tent.Stock.GetShortage("Wood");
        Game.Set(("RegularCoins", 0), ("Wood", asked));
        Game.StepUntil(() => _town.GetAmount("Wood") == 0, "the customer to get all logs", timeout: 10);
        Game.Step(8);
        Assert.Equal("", sign.Words);
    }

    [Fact]
    public void TheFirstPressHandsOverOnlyWhatNothingElseRequires()
    {
        const int WoodcutterMissionIndex = 5, Required = 50;
        var (_, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, Required, coins: 80, planks: 0);
        _town.Give("Wood", Surplus);
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") == Required, "the surplus to be sold", timeout: 5);
        Game.StepUntil(() => sign.Words.Length > 0, "the sign for the rest", timeout: 30);
        Assert.Equal(Required, _town.GetAmount("Wood"));
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") < Required, "the rest", timeout: 5);
    }

    /// <summary>Without the sign, nothing tells him why the stall ignores him.</summary>
    [Fact]
    public void TheSignForKeptGoodsFindsAPlaceWhereverTheHeroStands()
    {
        const int WoodcutterMissionIndex = 5;
        var (zone, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, 50, coins: 80, planks: 0);
        var plate = sign.Object.FindAbove<BuildingSign>()!;
        for (float x = -.6f; x <= .6f; x += .4f)
        {
            for (float z = -.6f; z <= .6f; z += .4f)
            {
                Game.Get<HeroStance>().Put(zone.Transform.Position + new Vector3(x, 0, z));
                Game.StepUntil(() => sign.Words.Length > 0 && plate.IsSeen, $"the sign at {x:0.0}, {z:0.0}", timeout: 6);
            }
        }
    }

    /// <summary>The player sees his goods leave, and steps aside without leaving the mark.</summary>
    [Fact]
    public void AStepKeepsWhatTheHeroHasNotHandedOverYet()
    {
        const int WoodcutterMissionIndex = 5, Logs = 50;
        var (zone, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, Logs, coins: 80, planks: 0);
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") < Logs, "the rest", timeout: 5);
        Game.WalkTo(zone.Transform.Position + new Vector3(.5f, 0, 0));
        Game.StepUntil(() => sign.Words.Length > 0, "the sign again", timeout: 5);
        long left = _town.GetAmount("Wood");
        Game.Wait(2);
        Assert.Equal((true, left), (left > 0, _town.GetAmount("Wood")));
    }

    /// <summary>The woodcutter costs 50 logs and 80 coins.</summary>
    [Fact]
    public void APlayerWhoHasOnlyWhatTheMissionRequiresCanSellUntilTheCoinsForItLieReady()
    {
        const int WoodcutterMissionIndex = 5;
        Raise("BuildingHouse1", "BuildingTradeTent");
        Begin(WoodcutterMissionIndex, "Wood", 50);
        Game.Set(("Wood", 30), ("RegularCoins", 0));
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.CollectionZone.Stock.Total > 0, "the first sale");
        for (int sales = 0; sales < 3; sales++)
        {
            long before = _town.GetAmount("Wood"), coins = Tent.CollectionZone.Stock.Total;
            // The ring at his feet stays golden while the next customer comes.
            Game.StepUntil(() => Tent.CollectionZone.Stock.Total > coins || !Tent.CollectTriggerZone.CanServe(), "a sale");
            Assert.True(Tent.CollectTriggerZone.CanServe());
            Assert.InRange(before - _town.GetAmount("Wood"), 0, 2 * LargestOrder);
        }

        // Some coins still lie at the tent.
        Game.Set(("Wood", 50), ("RegularCoins", 79));
        var sign = Tent.CollectTriggerZone.Object.Find<KeptSign>()!;
        Game.StepUntil(() => sign.Words.Length > 0, "the sign");
        long left = _town.GetAmount("Wood");
        Game.Wait(10);
        Assert.Equal((left, false), (_town.GetAmount("Wood"), Tent.CollectTriggerZone.CanServe()));
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") < left, "a customer to get some of them");
    }

    /// <summary>
    /// The woodcutter costs 50 logs and 80 coins, and a customer wants four to six logs. He is content with fewer rather than leave the player without
    /// those for the woodcutter. In the third case, the player has to fell two more in any case.
    /// </summary>
    [Theory]
    [InlineData(52, 76, 50)]
    [InlineData(56, 68, 50)]
    [InlineData(56, 64, 48)]
    [InlineData(52, 80, 50)]
    [InlineData(50, 80, 50)]
    public void CustomersGetNoMoreThanTheMissionCanSpare(int logs, int coins, int left)
    {
        const int WoodcutterMissionIndex = 5, Required = 80;
        Raise("BuildingHouse1", "BuildingTradeTent");
        Begin(WoodcutterMissionIndex, "Wood", 50);
        Game.Set(("Wood", logs), ("RegularCoins", coins));
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => Tent.Stock.Total == 0 && Tent.CollectionZone.Stock.Total == 2 * (logs - left), "the sales", timeout: 20);
        var sign = Tent.CollectTriggerZone.Object.Find<KeptSign>()!;
        Game.StepUntil(() => sign.Words == "Needed for: Woodcutter", "the sign", timeout: 20);
        Game.Wait(5);
        Assert.Equal(left, _town.GetAmount("Wood"));
        Assert.InRange(coins + Tent.CollectionZone.Stock.Total, Required, long.MaxValue);
    }

    /// <summary>The pier costs planks, and the woodcutter none.</summary>
    [Theory]
    [InlineData(15, "Needed for: Pier")]
    [InlineData(21, "Needed for: Buildings")]
    public void TheSignFollowsTheMission(int held, string words)
    {
        const int PierMissionIndex = 12, WoodcutterMissionIndex = 5, Planks = 15;
        // The pier requires the barracks.
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk", "BuildingSquad1");
        _town["BuildingTradeTent"].LevelUp(2);
        Begin(PierMissionIndex, "Planks", Planks);
        Game.Set(("Wood", 0), ("Planks", held));
        Game.StepUntil(() => !Tent.NeedsHero, "the clerk");
        _town.StopIn(Tent.CollectTriggerZone);
        var sign = Tent.CollectTriggerZone.Object.Find<KeptSign>()!;
        // If he has more than the pier costs, the button hands over only that.
        Game.StepUntil(() => sign.Words == words, "the sign", timeout: 5);
        Begin(WoodcutterMissionIndex, "Wood", 50);
        Game.StepUntil(() => sign.Words == "Needed for: Buildings", "the new words", timeout: 5);
    }

    /// <summary>The player has agreed to serve customers one by one. A clerk would take all logs that the mission requires.</summary>
    [Fact]
    public void AClerkWhoTakesOverLeavesThePlayerWhatHeWasSelling()
    {
        const int WoodcutterMissionIndex = 5, Logs = 50;
        Raise("BuildingHouse1", "BuildingTradeTent");
        Begin(WoodcutterMissionIndex, "Wood", Logs);
        Game.Set(("Wood", Logs), ("RegularCoins", 80));
        _town.StopIn(Tent.CollectTriggerZone);
        HandOver(Tent.CollectTriggerZone.Object.Find<KeptSign>()!);
        Game.StepUntil(() => _town.GetAmount("Wood") < Logs, "the first sale");
        Raise("BuildingClerk");
        Game.StepUntil(() => !Tent.NeedsHero, "the clerk");
        long left = _town.GetAmount("Wood");
        Game.Wait(5);
        Assert.InRange(_town.GetAmount("Wood"), left - LargestOrder, left);
    }

    /// <summary>What the player is told to spend at the tent isn't kept from it, even while no customer asks.</summary>
    [Fact]
    public void TheTentTakesWhatTheMissionTellsThePlayerToSpendThere()
    {
        const int Required = 10;
        _town["BuildingTradeTent"].LevelUp(1);
        _town.Give("Wood", Required);
        Begin(SpendMissionIndex, "Wood", Required);
        _town.StopIn(Tent.CollectTriggerZone);
        Game.StepUntil(() => _town.GetAmount("Wood") == 0, "the tent to take all");
    }

    [Fact]
    public void TheTentLeavesWhatAnOrderRequiresThatThePlayerCanFill()
    {
        const int OrderMissionIndex = 16;
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingPier");
        Game.Wait(2);
        var orders = Game.Get<IMarketOrdersService>();
        Assert.Equal(0, orders.GetRequired("Wood"));
        Game.Set(("Wood", 1000));
        long ordered = orders.GetRequired("Wood");
        Assert.True(ordered > LargestOrder);
        Game.Set(("Wood", 0));
        // The mission to fill an order requires the same goods, which must not be counted twice.
        Game.Get<IMissionsController>().SetNewMissionIndexDebug(OrderMissionIndex);
        Game.StepUntil(() => Game.Get<IMissionsController>().CurrentMission?.GetRequired("Wood") > 0, "the mission");
        _town.Give("Wood", ordered + Surplus);
        _town.StopIn(Tent.CollectTriggerZone);
        // Less than a customer asks for is left.
        Game.StepUntil(() => _town.GetAmount("Wood") < ordered + LargestOrder, "the surplus to be sold");
        Game.Wait(10);
        Assert.InRange(_town.GetAmount("Wood"), ordered, ordered + LargestOrder);
    }

    [Fact]
    public void AStallLeavesTheLogsOfTheMissionBesideThoseOfAnOrder()
    {
        const int TentMissionIndex = 14, Saved = 70, Ordered = 20, Held = 1000;
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        Begin(TentMissionIndex, "Wood", Saved);
        Game.Set(("Wood", Held));
        var orders = Game.Get<IMarketOrdersService>();
        orders.Clear();
        orders.Enqueue([new OrderCurrencyVo { Id = "Wood", Amount = Ordered }], [new OrderCurrencyVo { Id = "RegularCoins", Amount = 50 }]);
        orders.Next();
        Assert.Equal(Held - Saved - Ordered, Game.Get<SpareGoods>().GetSpare(Tent, "Wood"));
    }

    /// <summary>
    /// Most buildings cost planks, and each takes the sawmill a while. So the player hands over the logs of his goal without them, even if he presses the key
    /// once more.
    /// </summary>
    [Fact]
    public void TheTentTakesEachKeptGoodOnlyIfThePlayerHandsItOver()
    {
        const int WoodcutterMissionIndex = 5;
        var (_, sign) = BringLogs("BuildingTradeTent", WoodcutterMissionIndex, 50, coins: 80, planks: 30);
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Wood") == 0, "the logs");
        // News of the town may open a window, which interrupts the hero.
        Game.Wait(10);
        Game.Press(Key.Enter);
        Game.Wait(3);
        Assert.Equal(("", 30), (sign.Words, _town.GetAmount("Planks")));
        Game.Player.HoldKeys(.06f, Key.Up);
        Game.StepUntil(() => sign.Words.Contains("Buildings", StringComparison.Ordinal), "the planks to be kept", timeout: 10);
        HandOver(sign);
        Game.StepUntil(() => _town.GetAmount("Planks") == 0, "the planks");
    }

    [Fact]
    public void NothingIsLostWhenTheGameIsLeftDuringASale()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        Tent.Stock.Add("Wood", 20);
        for (int sales = 0; sales < 3; sales++)
        {
            long before = Tent.CollectionZone.Stock.Total;
            Game.StepUntil(() => Tent.CollectionZone.Stock.Total > before, "coins that fly");
            _town.Restart();
            Assert.Equal(40, Worth);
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
        Assert.All(people, person => Assert.DoesNotContain(people,
            other => other != person && MathF.Abs(other.X - person.X) < .8f && MathF.Abs(other.Z - person.Z) < 1.2f));
    }

    [Fact]
    public void ThePlayerIsRemindedOfWaitingCustomersUntilHeHasServedThem()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingPier");
        // With wood in the purse, no other hint appears.
        _town.Give("Wood", 1);
        Tent.Stock.Add("Wood", 30);
        var hints = Game.Get<UiHintsViewPresenter>();
        bool IsReminded() => hints.HasActive() && hints.View.hintSimpleNotificationView.textCaption.Text.Contains("serve", StringComparison.Ordinal);
        // Until he walks, the keys are explained in the same place.
        Game.WalkTo(Game.Hero.X - 2, Game.Hero.Z);
        Game.StepUntil(IsReminded, "a reminder");
        double first = Game.Loop.Clock.Time;
        Game.StepUntil(() => !IsReminded(), "its end");
        Game.StepUntil(IsReminded, "the next", timeout: 90);
        Assert.InRange(Game.Loop.Clock.Time - first, 60, 70);

        _town.StopIn(Tent.Object.Require<OcMarketOrders>().ActivateTriggerZone);
        Game.StepUntil(Game.Get<UiTradeOffersView>().IsShow, "the orders");
        // A reminder would cover them.
        CheckNoReminder();
        // Past the stall, he would go back to serve.
        Game.WalkTo(Game.Hero.X + 4, Game.Hero.Z);
        Game.StepUntil(IsReminded, "a reminder after them");
        _town.StopIn(Tent.CollectTriggerZone);
        Game.Wait(10);
        _town.StepAside();
        Tent.Stock.Add("Wood", 30);
        // He knows now, even after a restart.
        _town.Restart();
        hints = Game.Get<UiHintsViewPresenter>();
        CheckNoReminder();

        void CheckNoReminder()
        {
            for (int seconds = 0; seconds < 75; seconds++)
            {
                Game.Wait(1);
                Assert.False(IsReminded());
            }
        }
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
        Tent.CollectionZone.Stock.Add("RegularCoins", coins);
        var asked = Enumerable.Range(0, 60).Select(_ => Tent.ChooseOrder(Tent, purchaseMult))
            .Select(static order => order is null ? 0 : order.IsMissing ? -order.Amount.Amount : order.Amount.Amount).ToList();
        Assert.Equal((min, max), (asked.Min(), asked.Max()));
    }

    [Fact]
    public void ACustomerBuysSomethingElseWhileTooLittleOfHisWishIsThere()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        Tent.Entity.Building.LevelUp();
        Game.StepUntil(Bubble.IsShow, "a wish");
        Tent.Stock.Add("Wood", 1);
        Tent.Stock.Add("Planks", 10);
        Game.StepUntil(() => Tent.Stock.Total == 0, "an empty tent");
    }

    [Fact]
    public void AHeroWhoStandsAtTheHeadOfTheQueueDoesNotStopTheTrade()
    {
        Raise("BuildingHouse1", "BuildingTradeTent");
        Game.Wait(2);
        var head = Tent.LevelData[0].CharacterFormation.Items[0].Indicator.Transform.Position;
        Game.WalkTo(head);
        Tent.Stock.Add("Wood", 12);
        Raise("BuildingClerk");
        Game.StepUntil(() => Tent.Stock.Total == 0, "an empty tent");
    }

    [Theory]
    [InlineData("BuildingHouse1", 2, "Castle")]
    [InlineData("BuildingCounter", 1, "11")]
    public void ThePlayerIsToldWhatABuildingWaitsFor(string id, int level, string reason)
    {
        Raise("BuildingGateNorth");
        // With wood in the purse, no other hint appears.
        _town.Give("Wood", 1);
        _town[id].LevelUp(level);
        bool isStall = _town[id].Entity.HasCounter;
        if (isStall)
            Counter.Stock.Add("Bread", 30);
        Game.Wait(2);
        var hint = Game.Get<UiHintsViewPresenter>().View.hintSimpleNotificationView;
        Game.WalkTo((isStall ? Counter.CollectTriggerZone : _town.UpgradeZone(id)).Transform.Position);
        Game.StepUntil(() => hint.IsShow() && hint.textCaption.Text.Contains(reason, StringComparison.Ordinal), "the reason", timeout: 10);
    }

    [Fact]
    public void TheHeroServesFasterThanTheClerk()
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        Game.StepUntil(() => !Tent.NeedsHero, "the clerk");
        float? alone = Tent.ServiceTime;
        _town.StopIn(Tent.TradeTriggerZonePlayerLeader);
        Game.StepUntil(() => Tent.ServiceTime < alone, "the hero to help", timeout: 3);
    }

    /// <summary>The player has stopped a step short of the stall. The woodcutter costs 80 coins.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(80, false)]
    public void AnIdleHeroBringsGoodsToAClerkOnlyIfTheMissionLacksCoins(int coins, bool comes)
    {
        const int WoodcutterMissionIndex = 5, Logs = 90;
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        _town["BuildingTradeTent"].LevelUp(2);
        Game.StepUntil(() => !Tent.NeedsHero && Tent.Stock.GetShortage("Wood") > 0, "the clerk and a customer", timeout: 60);
        Begin(WoodcutterMissionIndex, "Wood", 50);
        var (mark, stance) = (Tent.CollectTriggerZone.Object.Require<TriggerVolume>().Placed.Bounds, Game.Get<HeroStance>());
        stance.Put(new Vector3(mark.Min.X - 1.2f, 0, mark.Min.Z - 1.2f));
        Game.StepUntil(() => stance.IsIdle, "the end of all windows and flights", timeout: 60);
        Game.Set(("Wood", Logs), ("RegularCoins", coins));
        Game.Player.HoldKeys(.02f, Key.Up);
        Game.Wait(4);
        Assert.Equal(comes, _town.GetAmount("Wood") < Logs);
    }

    /// <summary>Bread on a counter without customers would be missing where the player needs it.</summary>
    [Fact]
    public void ACounterTakesGoodsOnlyOnceSomebodyCanBuyThem()
    {
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Raise("BuildingGateNorth", "BuildingCounter", "BuildingCashier");
        _town.Give("Bread", 11);
        // The gate opens.
        Game.Wait(2);
        _town.StopIn(Counter.CollectTriggerZone);
        Game.Wait(3);
        Assert.Equal((0, 11), (Counter.Stock.Total, _town.GetAmount("Bread")));
        Raise("BuildingHouse2");
        // It takes half unasked, however long he stays beside it, and whatever interrupts him there.
        var (mark, sign) = (Counter.CollectTriggerZone.Object.Require<TriggerVolume>().Placed.Bounds, Counter.CollectTriggerZone.Object.Find<KeptSign>()!);
        Game.Get<HeroStance>().Put(mark.Centre with { Z = mark.Min.Z - 1.3f });
        Game.StepUntil(() => sign.Words == "Sell more?", "the sign");
        Game.Get<IModalWindowController>().UiNotificationOk("Hello");
        Game.Wait(2);
        Game.Press("OK");
        Game.StepUntil(() => sign.Words == "Sell more?", "the sign again");
        Game.Wait(8);
        // This press may still be meant for the window.
        Game.Press(Key.Enter);
        Game.Wait(2);
        Assert.Equal(5, _town.GetAmount("Bread"));
        // After a step, the press key reaches the button without a detour.
        Game.Player.HoldKeys(.02f, Key.Up);
        Game.StepUntil(() => sign.Words == "Sell more?", "the sign after a step");
        Game.Wait(1.2f);
        Game.Press(Key.Enter);
        Game.StepUntil(() => _town.GetAmount("Bread") == 0, "the counter to take the bread");
    }

    /// <summary>The goods of a pile may still be flying to him when he reaches the counter.</summary>
    [Fact]
    public void HalfOfWhatArrivesDuringAVisitStaysWithThePlayerToo()
    {
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Raise("BuildingGateNorth", "BuildingHouse2", "BuildingCounter", "BuildingCashier");
        _town.Give("Bread", 10);
        // The gate opens.
        Game.Wait(2);
        _town.StopIn(Counter.CollectTriggerZone);
        Game.StepUntil(() => _town.GetAmount("Bread") == 5, "half of the bread");
        _town.Give("Bread", 40);
        Game.Wait(8);
        Assert.Equal(25, _town.GetAmount("Bread"));
        // The button names the 25 loaves that it takes.
        HandOver(Counter.CollectTriggerZone.Object.Find<KeptSign>()!);
        _town.Give("Bread", 40);
        Game.Wait(8);
        Assert.Equal(40, _town.GetAmount("Bread"));
    }

    [Fact]
    public void ACounterWithoutARowInTheTableShowsNothing()
    {
        var table = _town.Config.GetMarketsData();
        table.MarketsTableData.Find(static row => row.CounterID == "BuildingCounter")!.CounterID = "Other";
        table.ApplyData();
        Game.Get<ISceneController>().LoadGameLevel();
        Game.Arrive();
        _town["BuildingCounter"].LevelUp(1);
        var counter = _town["BuildingCounter"].Object.Require<OcCounter>();
        Assert.All(counter.Zones.Select(static zone => zone.Object).Append(counter.IconStand).Append(counter.UiBuildingMarketCapacityView.Object),
            static part => Assert.False(part.IsActive));
    }

    [Fact]
    public void GoodsFromACounterArePaidForOrComeBack()
    {
        // Bread is available from this level on.
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Raise("BuildingGateNorth", "BuildingHouse2", "BuildingCounter");
        Game.StepUntil(() => Counter.BotsPoints.Characters.Count == 2, "guests at an empty counter");
        Game.Wait(30);
        Assert.Equal(2, Counter.BotsPoints.Characters.Count);

        Counter.Stock.Add("Bread", 30);
        Counter.Stock.Add("Fish", 30);
        Game.StepUntil(() => Counter.Unpaid.Total > 0, "a guest with goods");
        _town.Restart();
        Assert.Equal((60, 0), (Counter.Stock.Total, Counter.Unpaid.Total));

        // The level that was set above isn't in the save.
        Game.Get<IPlayerService>().Player.SetLevel(12);
        Game.StepUntil(() => Counter.Unpaid.Total > 0, "a guest with goods");
        Game.Get<ICharactersController>().Bots.First(static bot => bot.Entity.HasCharacterCounterTrader && !bot.IsEmptyStack()).Object.Destroy();
        Assert.Equal((60, 0), (Counter.Stock.Total, Counter.Unpaid.Total));

        Raise("BuildingCashier");
        Game.StepUntil(() => Cashier.CollectionZone.Stock.Total > 0, "a guest who pays");
        Assert.Equal(60 - Counter.Stock.Total - Counter.Unpaid.Total, Sold());

        // A loaf costs 12 coins and a fish 5. A guest buys only one kind.
        long Sold() => Cashier.CollectionZone.Stock.Total switch { var coins when coins % 12 == 0 => coins / 12, var coins => coins / 5 };
    }

    public void Dispose() => _town.Dispose();

    private void Begin(int missionIndex, string good, long required)
    {
        Game.Get<IMissionsController>().SetNewMissionIndexDebug(missionIndex);
        Game.StepUntil(() => Game.Get<IMissionsController>().CurrentMission?.GetRequired(good) == required, "the mission");
    }

    /// <summary>
    /// Lets the hero bring the logs that a mission requires to a building, while a clerk serves the customers, and waits until they are left to him.
    /// </summary>
    private (TriggerZone Zone, KeptSign Sign) BringLogs(string id, int missionIndex, int logs, int coins, int planks)
    {
        Raise("BuildingHouse1", "BuildingTradeTent", "BuildingClerk");
        _town["BuildingTradeTent"].LevelUp(2);
        if (id == "BuildingSawmill")
            Raise("BuildingWoodcutter", "BuildingBlacksmithUnlock", id, "BuildingSquad1");
        Begin(missionIndex, "Wood", logs);
        Game.Set(("Wood", logs), ("RegularCoins", coins), ("Planks", planks));
        var zone = _town[id].Entity is { HasTradeTent: true } ? Tent.CollectTriggerZone : _town[id].Entity.ResourceConverter.Data.DropTriggerZone;
        var sign = zone.Object.Find<KeptSign>()!;
        Game.StepUntil(() => !Tent.NeedsHero, "the clerk");
        _town.StopIn(zone);
        Game.StepUntil(() => sign.Words.Length > 0, "the sign", timeout: 5);
        return (zone, sign);
    }

    private void HandOver(KeptSign sign)
    {
        Game.StepUntil(() => sign.ButtonHandOver.IsAvailable, "the button on the sign", timeout: 30);
        Game.Press(sign.ButtonHandOver);
    }

    private void Raise(params string[] buildings)
    {
        foreach (string id in buildings)
            _town[id].LevelUp(1);
    }
}
