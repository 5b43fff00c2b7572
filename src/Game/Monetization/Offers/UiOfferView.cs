using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Utilities;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;
using R3;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Shows one offer and sells it, in its popup or in the shop.</summary>
public sealed class UiOfferView : LinkableUiView<OfferEntity>
{
    private readonly Lifetime _link = new();
    private readonly Subject<Unit> _onFail = new();
    private GameConfig _config = null!;
    private ILocalizationProvider _localization = null!;
    private IAccrueOfferService _goods = null!;
    private IPurchaseController _purchases = null!;
    private IModalWindowController _notices = null!;

    public required Label textTitle { get; init; }

    public required Label textDescription { get; init; }

    public required Image icon { get; init; }

    public required UiCollection<UiProductItemView> productCollection { get; init; }

    /// <summary>Seen while the offer's time runs.</summary>
    public required SceneObject rootTimer { get; init; }

    public required Label textTimer { get; init; }

    public required Label textPriceReal { get; init; }

    public required Button buttonBuy { get; init; }

    /// <summary>The player came here by himself.</summary>
    public bool IsInShop { get; init; }

    /// <summary>None when it has ended.</summary>
    public OfferEntity? Offer { get; private set; }

    /// <summary>The player knows that he has not bought it.</summary>
    public Observable<Unit> OnFail => _onFail;

    public void Construct(GameConfig config, ILocalizationProvider localization, IAccrueOfferService goods, IPurchaseController purchases, IModalWindowController notices)
        => (_config, _localization, _goods, _purchases, _notices) = (config, localization, goods, purchases, notices);

    protected override void OnCreated() => buttonBuy.Clicked.Subscribe(_ => Buy()).TiedTo(this);

    protected override void Subscribe(OfferEntity offer)
    {
        Offer = offer;
        var settings = offer.Settings.Value;
        (textTitle.Text, textDescription.Text) = (_localization.Get(settings.Info.Title), _localization.Get(settings.Info.Description));
        icon.Picture = _config.GetIcon(IsInShop ? settings.Info.ShopIcon : settings.Info.PopupIcon);
        productCollection.Clear();
        foreach (var look in _goods.GetLooks(settings.Categories))
            productCollection.AddItem().Draw(look.Icon, look.Amount, _localization.Get(look.CaptionKey));
        rootTimer.IsActive = false;
        offer.SubscribeTimeReminder(ShowTime, invokeOnSubscribe: true).TiedTo(_link);
        ShowPrice();
    }

    /// <summary>The popup still shows it while it fades; the shop has other goods for its place.</summary>
    protected override void OnClear()
    {
        Object.IsActive = !IsInShop;
        Offer = null;
        _link.Clear();
        buttonBuy.IsInteractable = false;
    }

    private void ShowTime(OfferEntity offer, long seconds)
    {
        rootTimer.IsActive = true;
        textTimer.Text = TimeUtils.ToHmsString(seconds);
    }

    /// <summary>The store may not sell it now.</summary>
    private void ShowPrice()
    {
        var product = Offer is { } offer ? _purchases.GetProductById(offer.Settings.Value.ProductId) : null;
        textPriceReal.Text = product?.PriceText ?? "";
        buttonBuy.IsInteractable = product is not null;
    }

    private void Buy()
    {
        if (Offer is not { } offer)
            return;
        buttonBuy.IsInteractable = false;
        string product = offer.Settings.Value.ProductId;
        var (from, openType, place) = IsInShop
            ? (AnalyticEvents.Offers.EPurchaseSource.shop, AnalyticEvents.Iap.EOpenType.Self, AnalyticEvents.Iap.EPurchaseSource.shop)
            : offer.IsNew
                ? (AnalyticEvents.Offers.EPurchaseSource.force_popup, AnalyticEvents.Iap.EOpenType.Force, AnalyticEvents.Iap.EPurchaseSource.offer_popup)
                : (AnalyticEvents.Offers.EPurchaseSource.button_popup, AnalyticEvents.Iap.EOpenType.Self, AnalyticEvents.Iap.EPurchaseSource.offer_popup);
        AnalyticEvents.Iap.Attempt(product, openType, place);
        AnalyticEvents.Offers.PurchaseAttempt(from, offer);
        _purchases.Purchase(product, _ =>
        {
            AnalyticEvents.Offers.PurchaseSuccess(from, Offer);
            AnalyticEvents.Iap.Result(product, openType, place, AnalyticEvents.Iap.EPurchaseResult.Success);
        }, failure =>
        {
            AnalyticEvents.Offers.PurchaseFail(from, Offer);
            AnalyticEvents.Iap.Result(product, openType, place, failure.PurchaseFailureReason == EPurchaseFailure.UserCancelled ? AnalyticEvents.Iap.EPurchaseResult.UserCanceled : AnalyticEvents.Iap.EPurchaseResult.Unknown);
            ShowPrice();
            if (failure.PurchaseFailureReason != EPurchaseFailure.DuplicateTransaction)
                _notices.UiNotificationOk(_localization.Get("ui_message_purchase_failed"), () => _onFail.OnNext(Unit.Default));
        });
    }
}

/// <summary>One thing of an offer.</summary>
public sealed class UiProductItemView : UiView
{
    public required Image iconImage { get; init; }

    /// <summary>Hidden for a single one.</summary>
    public required Label countText { get; init; }

    public required Label nameText { get; init; }

    public void Draw(Picture? picture, int count, string name)
    {
        (iconImage.Picture, countText.Text, nameText.Text) = (picture, count.ToFormatNumber(), name);
        countText.Object.IsActive = count > 1;
    }
}
