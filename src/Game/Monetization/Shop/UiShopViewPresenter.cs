/*
 * Runs the shop's window. Opening it draws the offers, lets each section build its cards and
 * resets the scroll position; from then on the sections only update the cards they have. Updates
 * follow once a second, after each claim and after each completed store purchase, so countdowns
 * and prices stay current without rebuilding the shelves. When a player lacks gems for a card,
 * ShopDeals signals this and the window scrolls to the packs of gems.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The window of the shop.</summary>
public sealed class UiShopViewPresenter(
    IReadOnlyList<IShopSection> sections, ShopDeals deals, IPurchaseController purchases, OfferContext offers, AssetStore assets, TweenSystem tweens,
    Clock clock)
    : UiPresenter<UiShopView>
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTimers).Where(_ => IsShow()).Subscribe(_ => UpdateUi()).TiedTo(Disposables);
        deals.OnSale.Subscribe(_ => UpdateUi()).TiedTo(Disposables);
        deals.OnGemsMissing.Subscribe(_ => ScrollToGems()).TiedTo(Disposables);
        purchases.OnPurchaseComplete.Where(_ => IsShow()).Subscribe(_ => UpdateUi()).TiedTo(Disposables);
        offers.GetStaticEntity().SubscribeAnyActive(_ =>
        {
            // A hidden window can skip this, because Open draws the offers anew.
            if (IsShow())
                ShowOffers();
        }).TiedTo(Disposables);
    }

    public void Open()
    {
        View.OpenInFront(this);
        ShowOffers();
        foreach (var section in sections)
            section.Fill(View);
        // Fill only registers the updates. Without this call, new cards would show no price or
        // time until the next tick, up to a second later.
        UpdateUi();
        // OpenGems starts its scrolling after this line, which would otherwise override it.
        View.scrollRect.Position = 1;
        SignalBus.SendAnalytics("shop_ui_open");
    }

    /// <summary>Opens the shop at the section with gems.</summary>
    public void OpenGems()
    {
        Open();
        ScrollToGems();
    }

    private void Close() => View.HideAnimation(this);

    private void ScrollToGems() => View.scrollRect.ScrollToCenter(View.collectionShopItemGems.CollectionRoot.Require<Rect>(), tweens, View.scrollDuration);

    /// <summary>Fills the section of offers. Each card disappears with its offer.</summary>
    private void ShowOffers()
    {
        // The offers are drawn at each opening and again when they change, so the old cards must
        // go first or they would appear twice.
        View.offerShopIconCollection.Clear();
        foreach (var offer in offers.GetOffers())
        {
            if (offer.IsShownAt(EOfferShowElements.Shop))
                View.offerShopIconCollection.AddItem(OfferStyle.Of(offer, assets, static style => style.Card)).Link(offer);
        }
    }

    private void UpdateUi()
    {
        foreach (var section in sections)
            section.Update();
    }
}

public sealed class UiShopView : UiWindowView
{
    public required Scroll scrollRect { get; init; }

    /// <summary>Duration of scrolling to a section, in seconds.</summary>
    public float scrollDuration { get; init; } = .3f;

    /// <summary>Shown once the adverts were removed.</summary>
    public required SceneObject rootPurchasedNoAds { get; init; }

    public required UiCollectionCustomView<UiOfferView> offerShopIconCollection { get; init; }
    public required UiCollection<UiShopItemsView> collectionShopChest { get; init; }
    public required UiCollection<UiShopItemsView> collectionShopGifts { get; init; }
    public required UiCollection<UiShopItemsView> collectionShopCoins { get; init; }
    public required UiCollection<UiShopItemsView> collectionShopItemGems { get; init; }
    public required UiCollection<UiShopItemsView> collectionShopItemTickets { get; init; }
}
