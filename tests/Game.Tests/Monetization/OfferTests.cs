using System.Text;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Game.Battle;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.States;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Hints;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Shell.Settings;
using Keepshore.Game.Ui;
using Keepshore.Playtest.Players;
using Keepshore.Playtest.Records;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Monetization;

/// <summary>The special offers, from their trigger to their end.</summary>
public sealed class OfferTests : IDisposable
{
    /// <summary>Offers for the castle's second level, a goal, and the castle's third level.</summary>
    private const string Builder = "offer_builder", Captain = "offer_captain", Harvest = "offer_harvest";

    private readonly GameFixture _game = new();

    public OfferTests()
    {
        LimitOffers();
        _game.Arrive();
    }

    private IEnumerable<string> ActiveIds => Offers.Where(static offer => offer.IsActive).Select(static offer => offer.Guid.Value);

    private IEnumerable<OfferEntity> Offers
    {
        get
        {
            var offers = new List<OfferEntity>();
            _game.Get<OfferContext>().GetOffers().GetEntities(offers);
            return offers;
        }
    }

    [Fact]
    public void AnOfferStartsAtItsTriggerAndItsTimeRunsWhileThePlayerIsAway()
    {
        Raise("BuildingHouse1", 2);
        Assert.Empty(ActiveIds);
        Raise("Castle", 2);
        Assert.Equal([Builder], ActiveIds);
        Assert.InRange(Find(Builder).TimeReminder.Seconds, 1790, 1800);

        Return(TimeSpan.FromMinutes(20));
        Assert.Equal([Builder], ActiveIds);
        Assert.InRange(Find(Builder).TimeReminder.Seconds, 560, 600);
        // Loading a castle of the second level doesn't count as an upgrade.
        Return(TimeSpan.FromMinutes(10));
        Assert.Empty(ActiveIds);
        Assert.Empty(_game.Get<IOffersState>().Offers);

        Raise("Castle", 3);
        Assert.Equal([Harvest], ActiveIds);
        // When the clock is set back, the offer starts again instead of lasting until the old date.
        _game.Loop.Clock.SkipDate(-TimeSpan.FromDays(30));
        _game.Wait(1.5f);
        Assert.InRange(Find(Harvest).TimeReminder.Seconds, 3590, 3600);
        // A restart doesn't start its time again.
        Return(TimeSpan.FromMinutes(30));
        Assert.InRange(Find(Harvest).TimeReminder.Seconds, 1700, 1800);
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(1));
        _game.Wait(1.5f);
        Assert.Empty(ActiveIds);
        Assert.Empty(_game.Get<UiOfferIconsView>().collection.GetItems());
    }

    [Fact]
    public void AnOfferDoesNotExpireWhileItIsOpenAndOneThatExpiresDuringThePaymentIsStillGiven()
    {
        Raise("Castle", 2);
        Open(Builder);
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(1));
        _game.Wait(1.5f);
        var popup = _game.Get<UiOfferPopupContainerView>();
        Assert.Equal((true, "00:00", true), (popup.IsShow(), popup.OfferView!.textTimer.Text, popup.OfferView.buttonBuy.IsInteractable));
        _game.Press(popup.buttonClose);
        _game.Wait(1.5f);
        Assert.Empty(Offers);

        Raise("Castle", 3);
        int axes = _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare");
        _game.Get<GameConfig>().BuildType = EBuildType.Debug;
        _game.Get<UiShopViewPresenter>().Open();
        _game.Wait(.6f);
        _game.Press(_game.Get<UiShopView>().offerShopIconCollection.GetItems()[0].buttonBuy);
        _game.Wait(.6f);
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(2));
        _game.Wait(1.5f);
        Assert.Empty(Offers);
        _game.Press(_game.Get<UiTestStoreView>().buttonBuy);
        _game.Wait(.6f);
        Assert.Equal(axes + 1, _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare"));
        Assert.Empty(Offers);
    }

    [Fact]
    public void APurchasedOfferIsGivenOnceAndEndsItsCategory()
    {
        Raise("Castle", 2);
        CreateOffer(Captain);
        // The captain's chest has a higher priority than the builder's basket.
        Assert.Equal([Captain], ActiveIds);
        var (purse, inventory) = (_game.Get<ICurrencyController>(), _game.Get<IInventoryItemsProvider>());
        long gems = purse.GetAmount("Gem");
        int swords = inventory.GetItemCountById("Sword_Rare");
        var (popup, checkout) = (_game.Get<UiOfferPopupContainerView>(), _game.Get<UiTestStoreView>());
        _game.Get<GameConfig>().BuildType = EBuildType.Debug;
        Open(Captain);
        _game.Press(popup.OfferView!.buttonBuy);
        _game.Wait(.6f);
        _game.Press(checkout.buttonCancel);
        _game.Wait(.6f);
        Assert.Null(_game.Loop.Scene.Find<UiNotificationOk>());
        _game.Press(popup.OfferView!.buttonBuy);
        _game.Wait(.6f);
        _game.Press(checkout.buttonFail);
        _game.Wait(.6f);
        _game.Press(_game.Loop.Scene.Find<UiNotificationOk>()!.buttonOk);
        _game.StepUntil(() => !popup.IsShow(), "the popup to close");
        Assert.Equal([Captain], ActiveIds);
        Assert.Equal(gems, purse.GetAmount("Gem"));

        // Only testers are asked. For any other player the first press takes what is free.
        _game.Get<GameConfig>().BuildType = EBuildType.Release;
        Open(Captain);
        _game.Press(Key.Enter);
        _game.StepUntil(() => !popup.IsShow(), "the end of the offer");
        Assert.Equal((gems + 2, swords + 1), (purse.GetAmount("Gem"), inventory.GetItemCountById("Sword_Rare")));
        Assert.Empty(Offers);

        Return(TimeSpan.Zero);
        CreateOffer(Captain);
        CreateOffer(Builder);
        Assert.Empty(Offers);
        Assert.Equal(gems + 2, _game.GetAmount("Gem"));
    }

    [Fact]
    public void AnOfferLeavesTheShopOnceItIsBought()
    {
        Raise("Castle", 3);
        var shop = _game.Get<UiShopView>();
        _game.Get<UiShopViewPresenter>().Open();
        _game.Wait(.6f);
        var card = Assert.Single(shop.offerShopIconCollection.GetItems());
        _game.Press(card.buttonBuy);
        _game.Wait(.6f);
        Assert.False(card.Object.IsActive);
        Assert.Equal([Harvest], _game.Get<IOffersState>().PurchasedOffers.Select(static offer => offer.Id));
    }

    [Fact]
    public void OffersAndAdvertsOpenByThemselvesOnlyAtSuitableTimes()
    {
        _game.Get<GameConfig>().GetAdConfigData().AdEventInactivityTime = 90;
        var (popup, icons) = (_game.Get<UiOfferPopupContainerView>(), _game.Get<UiOfferIconsView>().collection);
        var intrusions = new Intrusions(_game.Application.Project, _game.Loop.Clock);
        Observable.Interval(TimeSpan.FromSeconds(5), _game.Loop.Clock.RealTimers, TestContext.Current.CancellationToken)
            .Subscribe(_ => _game.Fire(new SignalShowInterstitial("ad_interstitial_attack")));
        // In the first hours, an offer has only its button, with a badge until the player has seen it. An advert comes only to a player who is away.
        Raise("Castle", 3);
        var button = Assert.Single(icons.GetItems());
        Assert.Equal((true, true), (button.button.IsAvailable, button.rootNewMark.IsActive));
        _game.StepUntil(() => intrusions.Seen.Count == 1, "an advert", timeout: 800);
        _game.Press(button.button);
        _game.StepUntil(popup.IsShow, "the offer", timeout: 2);
        _game.Wait(.6f);
        _game.Press(popup.buttonClose);
        _game.Wait(1);
        Assert.False(button.rootNewMark.IsActive);
        _game.Get<GameConfig>().GetAdConfigData().InterruptionFirstTime = 600;
        CreateOffer(Builder);
        _game.StepUntil(popup.IsShow, "an offer that opens by itself", timeout: 300);
        // An advert never covers a window.
        _game.Wait(300);
        Assert.Equal(2, intrusions.Seen.Count);
        _game.Press(popup.buttonClose);
        _game.StepUntil(() => intrusions.Seen.Count == 3, "another advert", timeout: 600);
        Assert.Equal(["advert", Builder, "advert"], intrusions.Seen.Select(static intrusion => intrusion.What));
        Assert.Empty(intrusions.FindFaults());

        _game.Sail();
        CreateOffer("offer_royal");
        _game.Wait(400);
        // At home, an offer from the save doesn't open by itself, and no advert appears once the player has paid for their removal.
        _game.Get<IPelorin>().IsPremium = true;
        _game.Get<ISceneController>().LoadGameLevel();
        _game.Arrive();
        _game.Wait(120);
        Assert.Equal(3, intrusions.Seen.Count);
    }

    /// <summary>Testers start offers, which then don't wait for a suitable time.</summary>
    [Fact]
    public void TestersOpenAnOfferAtOnce()
    {
        var popup = _game.Get<UiOfferPopupContainerView>();
        foreach (string id in (string[])[Harvest, Builder])
        {
            _game.Get<ICommandBuffer>().Add(new CreateOfferCmd(id, 0, IsNew: true, OpensAtOnce: true));
            _game.StepUntil(popup.IsShow, "the popup", timeout: 2);
            _game.Press(popup.buttonClose);
            _game.StepUntil(() => !popup.IsShow(), "its end");
        }
        string sent = Encoding.UTF8.GetString(_game.Files.Files[Pelorin.EventsFile]);
        Assert.Equal((2, 2), (sent.Split("offer_available").Length - 1, sent.Split("offer_shown").Length - 1));
        Assert.DoesNotContain("button", sent.Split('\n').Where(static line => line.Contains("offer_shown")).SelectMany(static line => line.Split('"', '\\')));
    }

    [Fact]
    public void NothingInterruptsThePlayerForAMinuteAfterAVictory()
    {
        var interruptions = _game.Get<Interruptions>();
        _game.Get<GameConfig>().GetAdConfigData().InterruptionDelayTime = 0;
        Assert.True(interruptions.TryBegin());
        _game.Fire(new SignalBattleComplete(IsWin: true));
        _game.Wait(58);
        Assert.False(interruptions.TryBegin());
        _game.Wait(3);
        Assert.True(interruptions.TryBegin());
    }

    [Fact]
    public void NothingInterruptsADefeatedPlayerBeforeHisNextSuccess()
    {
        var interruptions = _game.Get<Interruptions>();
        _game.Get<GameConfig>().GetAdConfigData().InterruptionDelayTime = 0;
        _game.Fire(new SignalBattleComplete(IsWin: false));
        _game.Wait(600);
        Assert.False(interruptions.TryBegin());
        _game.Fire(new SignalStartBuildingUpgrade(_game.Building("Castle").Entity));
        Assert.True(interruptions.TryBegin());
    }

    /// <summary>He walks, and stops for two seconds at a time.</summary>
    [Fact]
    public void NoOfferOpensBeforeThePlayerHasRested()
    {
        LetOffersOpen();
        var popup = _game.Get<UiOfferPopupContainerView>();
        CreateOffer(Builder);
        for (int i = 0; i < 8; i++)
        {
            _game.WalkTo(i % 2, -14);
            _game.Wait(2);
            Assert.False(popup.IsShow());
        }
        _game.StepUntil(popup.IsShow, "the offer", timeout: 10);
    }

    [Fact]
    public void NoAdvertAppearsInTheCornerWhileTheHeroPays()
    {
        const int SecondsBetweenAdverts = 600;
        LetOffersOpen();
        _game.Wait(SecondsBetweenAdverts);
        var (cards, price) = (_game.Get<AdvertCards>(), _game.Building("BuildingHouse1").Entity.BuildTrigger.Data.BuildTriggerZone);
        _game.Get<HeroStance>().Put(price.Transform.Position);
        _game.StepUntil(() => price.IsActive, "the hero at the price", timeout: 5);
        cards.ShowInterstitial();
        _game.Wait(2);
        Assert.True(cards.IsWaiting);
        _game.WalkTo(0, -14);
        _game.StepUntil(() => !cards.IsWaiting, "the advert", timeout: 10);
    }

    [Fact]
    public void NoOfferOpensWhileTheHandPointsAtSomething()
    {
        LetOffersOpen();
        var (popup, hand) = (_game.Get<UiOfferPopupContainerView>(), _game.Get<UiAccentHandView>());
        _game.Get<IUiAccentHandViewPresenter>().Open(_game.Get<UiSettingsOpenView>().buttonSettings.Rect, null);
        CreateOffer(Builder);
        _game.StepUntil(popup.IsShow, "the offer");
        Assert.False(hand.IsShow());
    }

    /// <summary>Only one that the player has opened himself is steered by the keys.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnOfferThatOpenedByItselfClosesWhenThePlayerWalksOn(bool opensByItself)
    {
        LetOffersOpen();
        CreateOffer(Builder);
        var popup = _game.Get<UiOfferPopupContainerView>();
        _game.StepUntil(popup.IsShow, "the offer");
        _game.Wait(1);
        if (!opensByItself)
        {
            _game.Press(popup.buttonClose);
            _game.Wait(1.5f);
            Open(Builder);
        }
        _game.Player.HoldKeys(.5f, Key.Down);
        _game.Wait(1);
        Assert.Equal(!opensByItself, popup.IsShow());
        Assert.Equal([Builder], ActiveIds);
    }

    [Fact]
    public void NoOfferInterruptsAPayment()
    {
        LetOffersOpen();
        var (house, popup) = (_game.Building("BuildingHouse1"), _game.Get<UiOfferPopupContainerView>());
        foreach (var price in house.BuildingData.PricesBuild)
            _game.Give(price.Id, price.Amount);
        _game.Player.StopIn(house.Entity.BuildTrigger.Data.BuildTriggerZone);
        CreateOffer(Builder);
        _game.StepUntil(popup.IsShow, "the offer");
        Assert.Equal(1, house.Level);
    }

    [Fact]
    public void TheRemovalOfAdvertsIsSoldOnlyOnce()
    {
        _game.SellRemovalOfAdverts();
        // The shop has the removal anyway, so the table doesn't offer it at the moment.
        _game.Get<IOffersDatabase>().GetById("offer_quiet")!.Enabled = true;
        Raise("BuildingGateEast", 1);
        Assert.Equal(["offer_quiet"], ActiveIds);
        _game.Get<IPurchaseController>().Purchase("noads_island");
        _game.Wait(1.5f);
        Assert.Empty(Offers);
        Assert.Empty(_game.Get<UiOfferIconsView>().collection.GetItems());
        CreateOffer("offer_quiet");
        Assert.Empty(Offers);
    }

    public void Dispose() => _game.Dispose();

    /// <summary>Lets adverts and offers open from the start, and after a short rest.</summary>
    private void LetOffersOpen()
    {
        var advertising = _game.Get<GameConfig>().GetAdConfigData();
        (advertising.InterruptionFirstTime, advertising.InterruptionDelayTime, advertising.AdEventInactivityTime) = (0, 0, 6);
    }

    private OfferEntity Find(string id) => _game.Get<OfferContext>().GetEntityWithGuid(id)!;

    /// <summary>Opens the offer as its button does.</summary>
    private void Open(string id)
    {
        (Find(id).IsNew, Find(id).IsWaitShow) = (false, true);
        _game.StepUntil(_game.Get<UiOfferPopupContainerView>().IsShow, "the popup");
        _game.Wait(.6f);
    }

    /// <summary>
    /// Gives the offers a time limit, which those in the table don't have, because they are free. The first two last half an hour, the third one an hour.
    /// </summary>
    private void LimitOffers()
    {
        foreach (var offer in _game.Application.Project.Get<GameConfig>().GetConfigOffersData().Offers)
            (offer.DurationType, offer.Duration) = (EOfferDurationType.Temporary, offer.Id == Harvest ? 3600 : 1800);
    }

    private void Raise(string building, int level)
    {
        _game.Building(building).LevelUp(level);
        _game.Wait(1.5f);
    }

    private void CreateOffer(string id)
    {
        _game.Get<ICommandBuffer>().Add(new CreateOfferCmd(id, 0, IsNew: true));
        _game.Wait(.1f);
    }

    /// <summary>Closes the program and starts it again after a while.</summary>
    private void Return(TimeSpan away)
    {
        var returnTime = _game.Loop.Clock.UtcNow + away;
        _game.Restart();
        LimitOffers();
        _game.Loop.Clock.SkipDate(returnTime - _game.Loop.Clock.UtcNow);
        _game.Arrive();
        _game.Wait(1.5f);
    }
}
