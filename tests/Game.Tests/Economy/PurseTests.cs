/*
 * Covers the purse from booking an amount to showing, reporting, paying out and spending it. The
 * constructor registers an extra currency, Shell, that converts to wood, empties the wood and adds
 * a till to the scene as the place payments fly to. Rewards are tested for arriving in full even
 * if the game is left midway, and payments for taking from the purse exactly what the account has
 * received. Time passes only through the fixture, so the order of Wait, Step, Restart and
 * assertions decides which moment of a flight is examined.
 */
using Keepshore.Content.Windows;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Flights;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Localization;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class PurseTests : IDisposable
{
    /// <summary>
    /// Two shells give one wood when picked up. The target currency is set in the constructor,
    /// because it can be looked up only once the game runs.
    /// </summary>
    private readonly CurrencyData _shell = new() { Id = "Shell", poolCount = 4, convertOnPickup = true, conversionRate = .5f };
    private readonly GameFixture _game;
    private readonly SceneObject _till = new("till");

    public PurseTests()
    {
        // The asset is handed over while the game is being built, so that Shell is known when the
        // currencies are loaded.
        _game = new GameFixture(assets => assets.Add("Game/Currency/Shell", _shell));
        _game.Arrive();
        _shell.convertToCurrency = Purse.GetCurrencyDataById("Wood");
        _game.Set(("Wood", 0));
        _game.Loop.Scene.Add(_till);
    }

    private ICurrencyController Purse => _game.Get<ICurrencyController>();
    private long Wood => _game.GetAmount("Wood");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AmountsAreBookedUnchangedOrConverted()
    {
        var events = new List<string>();
        using var changes = Purse.OnCurrencyChange.Subscribe(id => events.Add($"{id} is {Purse.GetAmount(id)}"));
        using var gains = Purse.OnCurrencyAdd.Subscribe(amount => events.Add($"+{amount.Amount}"));
        using var costs = Purse.OnCurrencySpend.Subscribe(amount => events.Add($"-{amount.Amount}"));
        Purse.AddCurrency(_game.MakeAmount("Shell", 10));
        Purse.SpendCurrency(_game.MakeAmount("Wood", 7));
        Purse.AddCurrency(_game.MakeAmount("Shell", 10), skipConverted: true);
        Purse.AddCurrency(_game.MakeAmount("Wood", long.MaxValue));
        Purse.AddCurrency(_game.MakeAmount("Wood", 5));
        // Ten shells become 5 wood. Spending 7 of those stops at 0, yet the event names the full
        // 7. With skipConverted the shells stay shells. Adding 5 to long.MaxValue leaves the
        // amount there instead of overflowing, and the event still says 5. The change event comes
        // before the one for the gain or cost.
        Assert.Equal(["Wood is 5", "+5", "Wood is 0", "-7", "Shell is 10", "+10", $"Wood is {long.MaxValue}", $"+{long.MaxValue}",
            $"Wood is {long.MaxValue}", "+5"], events);
        // An amount without a currency does not count as missing.
        Assert.True(Purse.HasCurrency([_game.MakeAmount("Shell", 10), new CurrencyAmount(null, 5)]));
        Assert.False(Purse.HasCurrency([_game.MakeAmount("Shell", 11)]));
        Assert.False(Purse.TryParseCurrency("Wood", -1, out _));
    }

    [Theory]
    [InlineData("English", "1.2K", "1,234")]
    [InlineData("German", "1,2K", "1.234")]
    [InlineData("French", "1,2K", "1\u00A0234")]
    public void NumbersAreWrittenAsInTheLanguage(string language, string coins, string health)
    {
        _game.Set(("RegularCoins", 1250));
        var counter = _game.Get<UiPlayerResourcesView>().collectionImportantResourceItems.GetItems().Single(item => item.CurrencyId == "RegularCoins");
        _game.Wait(1);
        var price = _game.Loop.Scene.FindAll<CanvasBuild>(alsoInactive: true).SelectMany(mark => mark.Prices).First();
        price.Redraw(1250);
        _game.Get<UiMissionsViewPresenter>().ShowReward(_game.MakeAmount("RegularCoins", 1250), autoCollect: false);
        var reward = _game.Get<UiMissionsView>().uiMissionDoneView.uiCurrencyView;
        // The language changes after the three views have drawn their numbers, so they have to
        // redraw themselves.
        _game.Get<ILocalizationProvider>().ChangeLanguage(language);
        Assert.Equal((coins, coins, $"+{coins}", health),
            (counter.textAmount.Text, price.textAmount.Text, reward.textAmount.Text, EUpgradeSequenceType.Health.Format(1234)));
        // Tables, saves and logs stay the same.
        Assert.Equal("1.5", $"{1.5f}");
    }

    [Fact]
    public void ConsecutiveGainsAreReportedAsOne()
    {
        _game.Set(("Wood", 100));
        // Without focus, the game pauses and sends what it has recorded so far.
        _game.Application.SetFocus(false);
        _game.Application.SetFocus(true);
        // Recording starts after the flush, so the 100 wood of the setup stay out of the list.
        var events = _game.RecordSignals<SignalAnalyticsCustomSend>();
        for (int i = 0; i < 3; i++)
            Purse.AddCurrency(_game.MakeAmount("Wood", 5));
        // Not reported, but it does count towards the later total: 100 + 15 + 9 = 124.
        Purse.AddCurrency(_game.MakeAmount("Wood", 9), skipSendAnalytics: true);
        Purse.AddCurrency(_game.MakeAmount("Gem", 1));
        Assert.Empty(Sent());
        Purse.SpendCurrency(_game.MakeAmount("Wood", 3));
        // A movement in the other direction closes the sum of the wood gains. The gem and the cost
        // stay pending until the focus is lost.
        Assert.Equal(["income Wood 15 of 100"], Sent());
        _game.Application.SetFocus(false);
        Assert.Equal(["income Wood 15 of 100", "outcome Wood 3 of 124", "income Gem 1 of 10"], Sent());
        Purse.SpendCurrency(_game.MakeAmount("Wood", 4));
        _game.Close();
        // Closing the game also sends what is pending; 124 - 3 leaves the 121 held before this
        // cost.
        Assert.Equal("outcome Wood 4 of 121", Sent().Last());

        // The second number is the amount that the purse held before.
        IEnumerable<string> Sent() => events.Where(static sent => sent.EventName == "resource_movement").Select(static sent => sent.EventData!)
            .Select(static sent => $"{sent["movement"]} {sent["resource"]} {sent["amount"]} of {sent["amount_total"]}");
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(100, 1)]
    [InlineData(1000000, 1)]
    [InlineData(7, 3)]
    public void ARewardArrivesInFullWithinSeconds(long amount, int rewards)
    {
        for (int i = 0; i < rewards; i++)
            Purse.SpendGradualToResourcePanel(_game.MakeAmount("Wood", amount), _game.Hero);
        // Nothing is booked at the call itself; the amount enters the purse as its pieces land.
        Assert.Equal(0, Wood);
        _game.Wait(4);
        Assert.Equal(amount * rewards, Wood);
        // The list of rewards still owed must be empty, or a restart would pay this one again.
        Assert.Empty(_game.Save.CurrenciesAddTransaction);
        var counter = _game.Get<UiPlayerResourcesView>().collectionResourceItems.GetItems().First(static item => item.CurrencyId == "Wood");
        Assert.Equal((true, (amount * rewards).ToFormatNumber()), (counter.Object.IsActiveInScene, counter.textAmount.Text));
    }

    [Fact]
    public void ARewardFliesInPiecesOfTheSizeOfItsCurrency()
    {
        var landed = new List<long>();
        using var gains = Purse.OnCurrencyAdd.Subscribe(amount => landed.Add(amount.Amount));
        Purse.SpendToResourcePanel(_game.MakeAmount("Wood", 12), _game.Hero);
        _game.Wait(2);
        // Wood flies in fives, so 12 splits into 5, 5 and 2. The result is sorted because the
        // landing order does not matter.
        Assert.Equal([2, 5, 5], landed.Order());
    }

    [Fact]
    public void APanelWithALimitReplacesItsOldestCounter()
    {
        // A copy of the panel with its own presenter, so that the limit of 3 does not touch the
        // game's panel.
        var view = _game.Services.Copy(HudPanels.PursePanel, _game.Get<UiPlayerResourcesView>().Object.Parent);
        view.LastResourcesCount = 3;
        using var panel = new UiPlayerResourcesViewPresenter(
            Purse, _game.Get<ISceneController>(), _game.Get<GameConfig>(), _game.Loop.Tweens);
        panel.Construct(view, _game.Get<ILocalizationProvider>(), _game.Get<ILocalizationSetter>(), _game.Get<SignalBus>());
        panel.Initialize();
        foreach (string id in (string[])["Wood", "Stone", "Planks", "Fish", "Stone", "Wood"])
            Purse.AddCurrency(_game.MakeAmount(id, 1));
        var shown = view.collectionResourceItems.CollectionRoot;
        // Fish pushes out Wood, the oldest. The second Stone only updates its counter and does not
        // make it younger, so the returning Wood then replaces Stone.
        Assert.Equal(["Planks", "Fish", "Wood"], shown.Children.Select(static item => item.Require<UiResourceItemView>().CurrencyId));

        foreach (string id in (string[])["Planks", "Fish", "Wood"])
            _game.Set((id, 0));
        Assert.False(shown.IsActive);
    }

    [Fact]
    public void ARewardSurvivesLeavingAndQuittingAtAnyMoment()
    {
        long expected = 0;
        // Five rounds, leaving after 1, 25, 49, 73 and 97 steps, to catch a reward at different
        // points of its flight.
        for (int steps = 1; steps < 100; steps += 24)
        {
            Purse.SpendToResourcePanel(_game.MakeAmount("Wood", 9), _game.Hero);
            Purse.SpendToResourcePanel(_game.MakeAmount("Shell", 9), _game.Hero);
            // Two shells become one log.
            expected += 9 + 4;
            _game.Step(steps);
            _game.Restart();
            _game.Arrive();
            _game.Wait(.1f);
            Assert.Equal(expected, Wood);
        }
        // Help with a goal flies up only after a moment.
        _game.Get<MissionHelpSale>().Give(_game.MakeAmount("Wood", 9));
        _game.Restart();
        _game.Arrive();
        Assert.Equal(expected += 9, Wood);
        Purse.SpendToResourcePanel(_game.MakeAmount("Wood", 9), _game.Hero);
        _game.Step(50);
        // Sailing away is a third way to leave, here without a restart: the reward under way is
        // still booked in full.
        _game.Sail();
        Assert.Equal(expected + 9, Wood);
    }

    [Fact]
    public void LootThatWasPickedUpIsNotPaidAgain()
    {
        _game.WalkTo(0, -12);
        Purse.DropOnTheGround(_game.MakeAmount("Wood", 5), _game.Hero, shouldStack: false, 1);
        _game.Wait(3);
        _game.WalkTo(0, -9);
        // The wait ends once the purse holds the wood, so the restart comes right after the
        // pickup, when a leftover record would pay it twice.
        _game.StepUntil(() => Wood == 5, "the wood", timeout: 5);
        _game.Restart();
        _game.Arrive();
        _game.Wait(.1f);
        Assert.Equal(5, Wood);
    }

    [Fact]
    public void APaymentTakesOnlyWhatThePurseStillHolds()
    {
        _game.Set(("Wood", 30));
        var (account, flight) = Pay(20);
        _game.Wait(1);
        // A unit leaves the purse when the account gets it, so the two add up to 30 even with
        // pieces in the air.
        Assert.Equal(30, Wood + account.AccumulatedProgressAmount);
        _game.Set(("Wood", 2));
        long paid = account.AccumulatedProgressAmount;
        _game.StepUntil(() => !flight.IsRunning, "the end of the payment");
        // The purse is cut to 2 during the flight. The account can gain only those 2, and the
        // payment ends short of its 20.
        Assert.Equal((0, paid + 2), (Wood, account.AccumulatedProgressAmount));
    }

    [Fact]
    public void AnInterruptedPaymentNeverTakesTooMuch()
    {
        _game.Set(("Wood", 100));
        var (account, flight) = Pay(20);
        for (int i = 0; i < 10; i++)
        {
            _game.Wait(.3f);
            flight.Stop();
            // Each new payment asks only for what the account still lacks, while pieces of the
            // stopped one may be under way.
            flight = Pay(account);
        }
        _game.StepUntil(() => account.IsFull && !flight.IsRunning, "the whole payment");
        // Time for late pieces to land; they must not take more than the price of 20.
        _game.Wait(2);
        Assert.Equal((80, 20), (Wood, account.AccumulatedProgressAmount));
    }

    [Fact]
    public void UndeliveredPiecesAreNotPaid()
    {
        _game.Set(("Wood", 20));
        var (account, _) = Pay(20);
        _game.Wait(1.2f);
        _till.Destroy();
        // Read after the till is gone: from here on nothing may be paid, even for pieces already
        // flying.
        long paid = account.AccumulatedProgressAmount;
        _game.Wait(2);
        Assert.Equal((20 - paid, paid), (Wood, account.AccumulatedProgressAmount));
    }

    private (CurrencyAccount Account, Flight Flight) Pay(long price)
    {
        // The price serves as the stock's capacity, so the account is full exactly when it is
        // paid.
        var account = new Stock { Capacity = _ => price }.AccountOf(Purse.GetCurrencyDataById("Wood")!);
        return (account, Pay(account));
    }

    private Flight Pay(CurrencyAccount account) => Purse.SpendGradualResources(account, account.Remaining, _till, _till);
}
