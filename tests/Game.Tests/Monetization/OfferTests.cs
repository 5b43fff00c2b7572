/*
 * Plays special offers through a running game: a building is upgraded or a CreateOfferCmd is
 * queued, game time passes, and the outcome is read from the offer entities, the saved
 * IOffersState and the widgets. Raise and CreateOffer end in CloseOffer, because a new offer opens
 * its popup by itself and would otherwise stay in front of the next step. Time passes by moving
 * the game's clock, within a session with SkipDate or across a restart with Return.
 */
using System.Text;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Entities.Commands;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Ui;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Monetization;

/// <summary>The special offers, from their trigger to their end.</summary>
public sealed class OfferTests : IDisposable
{
    /// <summary>Offers for a level of the woodcutter, a goal, and a level of the quarry. The first two last half an hour, the third one an hour.</summary>
    private const string Builder = "offer_builder", Captain = "offer_captain", Harvest = "offer_harvest";

    private readonly GameFixture _game = new() { ClosesPages = false };

    public OfferTests()
    {
        _game.Arrive();
        // Lets a purchase take time, or fail.
        _game.Get<GameConfig>().BuildType = EBuildType.Debug;
    }

    /// <summary>
    /// An offer entity may exist without being active, so Assert.Empty(Offers) demands more than
    /// Assert.Empty(ActiveIds). Comparing with a single id also shows that no second offer is
    /// active.
    /// </summary>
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
        Raise("BuildingWoodcutter", 2);
        Assert.Empty(ActiveIds);
        Raise("BuildingWoodcutter", 3);
        Assert.Equal([Builder], ActiveIds);
        // Half an hour is 1800 seconds. The lower bound leaves 30 seconds for the game time that
        // Raise uses to wait and to close the popup.
        Assert.InRange(Find(Builder).TimeReminder.Seconds, 1770, 1800);

        Return(TimeSpan.FromMinutes(20));
        Assert.Equal([Builder], ActiveIds);
        // Of the 1800 seconds, 1200 passed while the game was closed, which leaves 600 at most.
        // Another ten minutes away use up the rest.
        Assert.InRange(Find(Builder).TimeReminder.Seconds, 550, 600);
        // Loading the building doesn't count as an upgrade.
        Return(TimeSpan.FromMinutes(10));
        Assert.Empty(ActiveIds);
        Assert.Empty(_game.Get<IOffersState>().Offers);

        Raise("BuildingQuarry", 2);
        Assert.Equal([Harvest], ActiveIds);
        // When the clock is set back, the offer starts again instead of lasting until the old date.
        _game.Loop.Clock.SkipDate(-TimeSpan.FromDays(30));
        _game.Wait(1.5f);
        Assert.InRange(Find(Harvest).TimeReminder.Seconds, 3590, 3600);
        // A restart doesn't start its time again.
        Return(TimeSpan.FromMinutes(30));
        Assert.InRange(Find(Harvest).TimeReminder.Seconds, 1700, 1800);
        // At most 1800 seconds are left, so this hour ends the offer in the running game. Entity,
        // saved record and icon must all go.
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(1));
        _game.Wait(1.5f);
        Assert.Empty(ActiveIds);
        Assert.Empty(_game.Get<IOffersState>().Offers);
        Assert.Empty(_game.Get<UiOfferIconsView>().collection.GetItems());
    }

    [Fact]
    public void WhenAnOfferExpiresTheNextOfItsCategoryAppears()
    {
        CreateOffer(Captain);
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(20));
        Raise("BuildingWoodcutter", 3);
        Assert.Equal([Captain], ActiveIds);
        // This completes the captain's half hour. The builder's offer was triggered ten minutes
        // ago, so it would have time left even if its own half hour ran while it waited.
        _game.Loop.Clock.SkipDate(TimeSpan.FromMinutes(10));
        _game.Wait(1.5f);
        Assert.Equal([Builder], ActiveIds);
    }

    [Fact]
    public void ABuildingOnAnIslandStartsNoOffer()
    {
        _game.Sail();
        var keep = _game.Loop.Scene.FindAll<BuildingView>().First(static building => building.IsEnemy);
        // Points the builder's trigger at an enemy keep, which then reaches the level that starts
        // this offer at home. Otherwise the keep might match no trigger, and the empty result
        // would prove nothing.
        _game.Get<IOffersDatabase>().GetById(Builder)!.Trigger.Value1 = keep.BuildingData.Id;
        keep.LevelUp(3);
        _game.Wait(1);
        Assert.Empty(Offers);
    }

    [Fact]
    public void AnOfferDoesNotExpireWhileItIsOpenAndOneThatExpiresDuringThePaymentIsStillGiven()
    {
        _game.Get<IOffersDatabase>().GetById(Builder)!.Info.Discount = 30;
        Raise("BuildingWoodcutter", 3);
        Open(Builder);
        // Twice the offer's half hour passes with the popup open. The timer stops at 00:00, the
        // offer can still be bought, and it goes only after the popup is closed.
        _game.Loop.Clock.SkipDate(TimeSpan.FromHours(1));
        _game.Wait(1.5f);
        var popup = _game.Get<UiOfferPopupContainerView>();
        Assert.Equal((true, "30%"), (popup.OfferView!.rootDiscountMark.IsActiveInScene, popup.OfferView.textDiscount.Text));
        Assert.Equal((true, "00:00", true), (popup.IsShow(), popup.OfferView.textTimer.Text, popup.OfferView.buttonBuy.IsInteractable));
        _game.Press(popup.buttonClose);
        _game.Wait(1.5f);
        Assert.Empty(Offers);

        Raise("BuildingQuarry", 2);
        int axes = _game.Get<IInventoryItemsProvider>().GetItemCountById("Axe_Rare");
        _game.Get<UiShopViewPresenter>().Open();
        _game.Wait(.6f);
        _game.Press(_game.Get<UiShopView>().offerShopIconCollection.GetItems()[0].buttonBuy);
        _game.Wait(.6f);
        // The checkout is already open when the quarry's hour runs out, so the offer's entity is
        // gone before the payment is confirmed. The axe must be given without it.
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
        Raise("BuildingWoodcutter", 3);
        CreateOffer(Captain);
        // The captain's chest has a higher priority than the builder's basket.
        Assert.Equal([Captain], ActiveIds);
        var (purse, inventory) = (_game.Get<ICurrencyController>(), _game.Get<IInventoryItemsProvider>());
        long gems = purse.GetAmount("Gem");
        int swords = inventory.GetItemCountById("Sword_Rare");
        var (popup, checkout) = (_game.Get<UiOfferPopupContainerView>(), _game.Get<UiTestStoreView>());
        Open(Captain);
        // It holds a sword as well, which stands beside the gems and not in their place.
        Assert.Equal("10", Assert.Single(popup.OfferView!.productCollection.GetItems()).countText.Text);
        _game.Press(popup.OfferView!.buttonBuy);
        _game.Wait(.6f);
        // The first attempt is cancelled in the store's window. The test confirms the message
        // about it before it waits for the popup to close, and the offer stays active because
        // nothing was paid.
        _game.Press(checkout.buttonCancel);
        _game.Wait(.6f);
        _game.Press(_game.Loop.Scene.Find<UiNotificationOk>()!.buttonOk);
        _game.StepUntil(() => !popup.IsShow(), "the popup to close");
        Assert.Equal([Captain], ActiveIds);
        Assert.Equal(gems, purse.GetAmount("Gem"));

        Open(Captain);
        _game.Press(popup.OfferView!.buttonBuy);
        _game.Wait(.6f);
        _game.Press(checkout.buttonBuy);
        _game.StepUntil(() => !popup.IsShow(), "the end of the offer");
        Assert.Equal((gems + 10, swords + 1), (purse.GetAmount("Gem"), inventory.GetItemCountById("Sword_Rare")));
        Assert.Empty(Offers);

        // No time passes during this restart, so the saved purchase and not an expiry has to keep
        // both offers from being created again.
        Return(TimeSpan.Zero);
        CreateOffer(Captain);
        CreateOffer(Builder);
        Assert.Empty(Offers);
        Assert.Equal(gems + 10, _game.GetAmount("Gem"));
    }

    [Fact]
    public void AnOfferLeavesTheShopOnceItIsBought()
    {
        Raise("BuildingQuarry", 2);
        var shop = _game.Get<UiShopView>();
        _game.Get<UiShopViewPresenter>().Open();
        _game.Wait(.6f);
        var card = Assert.Single(shop.offerShopIconCollection.GetItems());
        _game.Press(card.buttonBuy);
        _game.Wait(.6f);
        _game.Press(_game.Get<UiTestStoreView>().buttonBuy);
        _game.Wait(.6f);
        Assert.False(card.Object.IsActive);
        Assert.Equal([Harvest], _game.Get<IOffersState>().PurchasedOffers.Select(static offer => offer.Id));
    }

    [Fact]
    public void ANewOfferOpensByItselfBeforeItsButtonAppearsAndSoDoesAnAdvert()
    {
        var popup = _game.Get<UiOfferPopupContainerView>();
        // Calls LevelUp directly, because Raise would close the popup before the hidden button
        // could be examined.
        _game.Building("BuildingWoodcutter").LevelUp(3);
        _game.StepUntil(popup.IsShow, "the offer");
        var icon = Assert.Single(_game.Get<UiOfferIconsView>().collection.GetItems());
        Assert.False(icon.button.Object.IsActive);
        _game.Wait(1);
        // The news about a feature may lie in front of it.
        popup.buttonClose.Click();
        _game.StepUntil(() => icon.button.Object.IsActive, "its button", timeout: 1);
        Assert.NotEqual(icon.button.Rect.Centre, icon.face.Require<Rect>().Centre);
        // The button flies to its place, and shows its time there.
        Assert.False(icon.rootTimer.IsActive);
        _game.Wait(1.1f);
        Assert.Equal((icon.button.Rect.Centre, true), (icon.face.Require<Rect>().Centre, icon.rootTimer.IsActive));
        string sent = Encoding.UTF8.GetString(_game.Files.Files[Pelorin.EventsFile]);
        // Split returns one part more than there are matches, so a name that occurs once gives 2 -
        // 1 = 1.
        Assert.Equal((1, 1), (sent.Split("offer_available").Length - 1, sent.Split("offer_shown").Length - 1));
        // Cutting at quotes and backslashes leaves whole strings of the event, so this rejects a
        // value that is exactly "button", but not a longer one that contains the word.
        Assert.DoesNotContain("button", sent.Split('\n').Where(static line => line.Contains("offer_shown")).SelectMany(static line => line.Split('"', '\\')));
        // Only a new offer waits before it opens.
        icon.button.Click();
        _game.StepUntil(popup.IsShow, "the offer again", timeout: 1);
        _game.Wait(1);
        popup.buttonClose.Click();
        // Some requests are left from the time without adverts.
        _game.StepUntil(_game.Get<ProjectObjects>().uiAdvertCorner.IsShow, "an advert", timeout: 1300);
    }

    [Fact]
    public void TheRemovalOfAdvertsIsSoldOnlyOnce()
    {
        Raise("BuildingSquad1", 8);
        Assert.Equal(["offer_quiet"], ActiveIds);
        _game.Get<IPurchaseController>().Purchase("noads_island");
        _game.Wait(.6f);
        _game.Press(_game.Get<UiTestStoreView>().buttonBuy);
        _game.Wait(1.5f);
        Assert.Empty(Offers);
        Assert.Empty(_game.Get<UiOfferIconsView>().collection.GetItems());
        CreateOffer("offer_quiet");
        Assert.Empty(Offers);
        _game.Get<UiShopViewPresenter>().Open();
        Assert.True(_game.Get<UiShopView>().rootPurchasedNoAds.IsActive);
    }

    public void Dispose() => _game.Dispose();

    private OfferEntity Find(string id) => _game.Get<OfferContext>().GetEntityWithGuid(id)!;

    /// <summary>Opens the offer as its button does.</summary>
    private void Open(string id)
    {
        (Find(id).IsNew, Find(id).IsWaitShow) = (false, true);
        _game.StepUntil(_game.Get<UiOfferPopupContainerView>().IsShow, "the popup");
        _game.Wait(.6f);
    }

    private void Raise(string building, int level)
    {
        _game.Building(building).LevelUp(level);
        // The game needs this time to create the offer, since CloseOffer decides at once whether
        // there is one.
        _game.Wait(1.5f);
        CloseOffer();
    }

    /// <summary>Closes a new offer once it has opened by itself.</summary>
    private void CloseOffer()
    {
        // Without a new offer no popup opens by itself, and StepUntil would wait for it in vain.
        // This happens at a level below the trigger, or when a command for a purchased offer has
        // no effect.
        if (!Offers.Any(static offer => offer is { IsActive: true, IsNew: true }))
            return;
        var popup = _game.Get<UiOfferPopupContainerView>();
        _game.StepUntil(popup.IsShow, "the offer");
        _game.Wait(1);
        // The news about a feature may lie in front of it.
        popup.buttonClose.Click();
        _game.Wait(1);
    }

    private void CreateOffer(string id)
    {
        // Needs no trigger. The command lies in the buffer until the game runs on, so its effect
        // can be checked only after the wait.
        _game.Get<ICommandBuffer>().Add(new CreateOfferCmd(id, 0, IsNew: true));
        _game.Wait(1);
        CloseOffer();
    }

    /// <summary>Closes the program and starts it again after a while.</summary>
    private void Return(TimeSpan away)
    {
        // The target time is fixed before the restart, and the clock is then moved by whatever is
        // missing, so the restart itself can't lengthen or shorten the absence. With away = 0, the
        // game goes on at the moment of closing.
        var returnTime = _game.Loop.Clock.UtcNow + away;
        _game.Restart();
        _game.Loop.Clock.SkipDate(returnTime - _game.Loop.Clock.UtcNow);
        _game.Arrive();
        _game.Wait(1.5f);
    }
}
