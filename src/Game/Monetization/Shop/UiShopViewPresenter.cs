using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Progression.Rewards;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Remote;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;
using static Keepshore.Game.Shell.Analytics.AnalyticEvents.Iap;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The window of the shop.</summary>
public interface IUiShopViewPresenter
{
    Observable<IUiPresenter> OnShow { get; }

    void Open();

    /// <summary>Opens the shop at the section with gems.</summary>
    void OpenGems();
}

/// <inheritdoc cref="IUiShopViewPresenter"/>
public sealed class UiShopViewPresenter(
    GameConfig config, IPurchaseController purchases, IShopChestController chests, ICurrencyController purse, IRewardProvider amounts, IRewardController rewards, Claims claims,
    IUiCharItemReceivedInfoViewPresenter received, IModalWindowController modals, IPelorin pelorin, OfferContext offers, AssetStore assets, TweenSystem tweens, Clock clock) : UiPresenter<UiShopView>, IUiShopViewPresenter
{
    private const string Gem = "Gem", Tickets = "Tickets";

    /// <summary>Updates of all cards.</summary>
    private readonly List<Action> _updates = [];

    private ConfigIAP Goods => config.GetConfigIAPData();

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        Observable.Interval(TimeSpan.FromSeconds(1), clock.RealTime).Where(_ => IsShow()).Subscribe(_ => UpdateUi()).TiedTo(Disposables);
        // The removal of adverts may have been bought in an offer.
        purchases.OnPurchaseComplete.Where(_ => IsShow()).Subscribe(_ => ShowGoods()).TiedTo(Disposables);
        offers.GetStaticEntity().SubscribeAnyActive(_ =>
        {
            if (IsShow())
                ShowOffers();
        }).TiedTo(Disposables);
    }

    public void Open()
    {
        View.OpenInFront(this);
        ShowOffers();
        ShowGoods();
        View.scrollRect.Position = 1;
        SignalBus.Fire(new SignalAnalyticsCustomSend("shop_ui_open"));
    }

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
        View.offerShopIconCollection.Clear();
        foreach (var offer in offers.GetOffers())
        {
            if (offer.IsShownAt(EOfferShowElements.Shop))
                View.offerShopIconCollection.AddItem(OfferStyle.Of(offer, assets).Card).Link(offer);
        }
    }

    private void ShowGoods()
    {
        _updates.Clear();
        foreach (var section in (UiCollection<UiShopItemsView>[])[View.collectionShopChest, View.collectionShopGifts, View.collectionShopCoins, View.collectionShopNoAds, View.collectionShopItemGems, View.collectionShopItemTickets])
            section.Clear();
        View.rootPurchasedNoAds.IsActive = pelorin.IsPremium;
        View.collectionShopNoAds.CollectionRoot.IsActive = pelorin.IsPremium || Goods.NoAdsEnabled;
        foreach (var chest in Goods.GetChestsData().Values)
            AddChest(chest);
        foreach (var row in Goods.ConfigIAPTableData)
        {
            if (row.GoldItemId.Length > 0)
                AddCoins(row);
            if (row.ShopItemProductId.Length > 0 && !(pelorin.IsPremium && IapNoAdsController.IsNoAds(row.ShopItemProductId)))
                AddPack(row);
        }
        UpdateUi();
    }

    private void UpdateUi()
    {
        foreach (var update in _updates)
            update();
    }

    private void AddChest(ConfigIAPScheme chest)
    {
        string id = chest.ChestItemId;
        // Drawn in advance, so that the gift contains exactly what its card shows.
        var gift = chest.IsGift ? chests.GetRewards(id) : null;
        string caption = Translate(chest.ChestItemTitle) + (gift?.Currencies is [var coins] ? $": {coins.Amount.ToFormatNumber()}" : "");
        var card = AddCard(chest.IsGift ? View.collectionShopGifts : View.collectionShopChest, chest.ChestItemIcon, caption);
        var (give, show) = Deal(() =>
        {
            chests.Claim(id);
            return gift ?? chests.GetRewards(id);
        });
        if (chest.RwPlacement.Length > 0)
            new RewardedOffer(claims, card.buttonReward, card.buttonTickets, give, show).Present(chest.RwPlacement);
        card.button.Clicked.Subscribe(_ =>
        {
            var terms = chests.GetTerms(id);
            if (terms.Payment == EShopPayment.Free)
                claims.Free(give, show);
            else if (terms.Payment == EShopPayment.Reward)
                (card.buttonTickets.IsAvailable ? card.buttonTickets : card.buttonReward.Button).Click();
            else if (terms.Price is { } price)
                Pay(price, give, show);
        }).TiedTo(card);
        _updates.Add(() => Show(card, chests.GetTerms(id)));
    }

    private void AddCoins(ConfigIAPScheme row)
    {
        if (purse.GetCurrencyDataById(row.GoldItemPriceCurrency) is not { } priceCurrency || purse.GetCurrencyDataById(row.GoldItemCurrency) is not { } currency)
            return;
        var price = new CurrencyAmount(priceCurrency, row.GoldItemPriceAmount);
        var coins = new CurrencyAmount(currency, amounts.GetForGems(config, currency.Id, row.GoldItemBaseValue, row.GoldItemPriceAmount));
        var card = AddCard(View.collectionShopCoins, row.GoldItemIcon, coins.Amount.ToFormatNumber());
        var (give, show) = Deal(() => new RewardsListItem { Currencies = [coins] });
        card.button.Clicked.Subscribe(_ => Pay(price, give, show)).TiedTo(card);
        _updates.Add(() => Show(card, new ShopTerms(EShopPayment.Price, price)));
    }

    private void AddPack(ConfigIAPScheme row)
    {
        var section = row.ShopItemCurrency switch { Gem => View.collectionShopItemGems, Tickets => View.collectionShopItemTickets, _ => View.collectionShopNoAds };
        string id = row.ShopItemProductId;
        var card = AddCard(section, row.ShopItemIcon, row.ShopItemAmount > 0 ? row.ShopItemAmount.ToFormatNumber() : "");
        card.button.Clicked.Subscribe(_ => BuyItemCurrency(id)).TiedTo(card);
        _updates.Add(() =>
        {
            if (purchases.GetProductById(id) is { } product)
                card.ShowPrice(null, product.PriceText);
            else
                card.ShowTimer(purchases.TimeToNextSale);
        });
    }

    private UiShopItemsView AddCard(UiCollection<UiShopItemsView> section, string icon, string caption)
    {
        var card = section.AddItem();
        (card.icon.Picture, card.textCaption.Text) = (config.GetIcon(icon), caption);
        return card;
    }

    private void Show(UiShopItemsView card, ShopTerms terms)
    {
        if (terms.Price is { Currency: { } currency } price)
            card.ShowPrice(currency.icon, currency.isKey ? purse.GetAmount(price.Id).OutOf(price.Amount) : price.Amount.ToFormatNumber(), price.Id == Gem || purse.HasCurrency(price));
        else if (terms.Payment == EShopPayment.Free)
            card.ShowPrice(null, Translate("general_free"));
        else if (terms.Payment == EShopPayment.Reward)
            card.ShowReward();
        else
            card.ShowTimer(terms.Left);
    }

    /// <param name="draw">Called once for each payment.</param>
    private (Action Give, Action Show) Deal(Func<RewardsListItem> draw)
    {
        var reward = new RewardsListItem();
        return (() => rewards.ApplyRewards(reward = draw()), () =>
        {
            UpdateUi();
            received.OpenRewardsListItem(reward, null);
        });
    }

    /// <summary>Pays for a product. A player who lacks gems is led to the section where they are sold.</summary>
    private void Pay(CurrencyAmount price, Action give, Action show)
    {
        if (!claims.ForPrice(price, give, show) && price.Id == Gem)
            ScrollToGems();
    }

    private void BuyItemCurrency(string productId)
    {
        Attempt(productId, EOpenType.Self, EPurchaseSource.shop);
        purchases.Purchase(productId, _ => Result(productId, EOpenType.Self, EPurchaseSource.shop, EPurchaseResult.Success), failure =>
        {
            if (failure.PurchaseFailureReason == EPurchaseFailure.DuplicateTransaction)
                return;
            bool isCancelled = failure.PurchaseFailureReason == EPurchaseFailure.UserCancelled;
            Result(productId, EOpenType.Self, EPurchaseSource.shop, isCancelled ? EPurchaseResult.UserCanceled : EPurchaseResult.Unknown);
            if (!isCancelled)
                modals.UiNotificationOk(Translate("ui_message_purchase_failed"));
        });
    }
}

public sealed class UiShopView : UiWindowView
{
    public required Scroll scrollRect { get; init; }

    /// <summary>Duration of scrolling to a section, in seconds.</summary>
    public float scrollDuration { get; init; } = .3f;

    /// <summary>Shown instead of the removal of adverts once that was bought.</summary>
    public required SceneObject rootPurchasedNoAds { get; init; }

    public required UiCollectionCustomView<UiOfferView> offerShopIconCollection { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopChest { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopGifts { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopCoins { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopNoAds { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopItemGems { get; init; }

    public required UiCollection<UiShopItemsView> collectionShopItemTickets { get; init; }
}
