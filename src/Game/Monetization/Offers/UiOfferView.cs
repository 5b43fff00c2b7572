using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>
/// Appearance of an offer in its popup, on its card in the shop and on its button at the edge of the screen. The table names it. What is null, or belongs
/// to an unknown name, looks as in the default style.
/// </summary>
public sealed record OfferStyle(Template<UiOfferView>? Popup, Template<UiOfferView>? Card, Template<UiButtonOfferView>? Button)
{
    public const string Folder = "Offers", Default = "ItemWithName";

    public static TLook Of<TLook>(OfferEntity offer, AssetStore assets, Func<OfferStyle, TLook?> look) where TLook : class
    {
        return Find(offer.Settings.Value.Info.Style) ?? Find(Default)!;

        TLook? Find(string name) => assets.Load<OfferStyle>($"{Folder}/{name}") is { } style ? look(style) : null;
    }
}

/// <summary>Shows an offer and sells it, in its popup or in the shop.</summary>
public sealed class UiOfferView : LinkableUiView<OfferEntity>
{
    private readonly Lifetime _link = new();
    private readonly Subject<Unit> _onFail = new();
    private GameConfig _config = null!;
    private ILocalizationProvider _localization = null!;
    private IAccrueOfferService _goods = null!;
    private IPurchaseController _purchases = null!;
    private IModalWindowController _notices = null!;
    private Clock _clock = null!;

    /// <summary>Title on a card. A popup has it on its frame.</summary>
    public Label? textTitle { get; init; }

    /// <summary>The description. Most cards have no room for it.</summary>
    public required Label textDescription { get; init; }

    /// <summary>Picture of the whole offer.</summary>
    public Image? icon { get; init; }

    /// <summary>Shows the first product. The others are in the list.</summary>
    public UiProductItemView? largeItem { get; init; }

    public required UiCollection<UiProductItemView> productCollection { get; init; }

    /// <summary>Shown while the offer has a time limit.</summary>
    public required SceneObject rootTimer { get; init; }

    public required Label textTimer { get; init; }
    public ETimeFormat timeFormat { get; init; } = ETimeFormat.DH_HM_MS;
    public required Label textPriceReal { get; init; }

    /// <summary>Shown when the price is reduced.</summary>
    public required SceneObject rootDiscountMark { get; init; }

    public required Label textDiscount { get; init; }
    public required Button buttonBuy { get; init; }

    /// <summary>Whether the view is a card in the shop.</summary>
    public bool IsInShop { get; init; }

    /// <summary>The linked offer; null when there is none.</summary>
    public OfferEntity? Offer { get; private set; }

    /// <summary>Emits when the player has read that the purchase failed.</summary>
    public Observable<Unit> OnFail => _onFail;

    public void Construct(
        GameConfig config, ILocalizationProvider localization, IAccrueOfferService goods, IPurchaseController purchases, IModalWindowController notices,
        Clock clock)
    {
        _config = config;
        _localization = localization;
        _goods = goods;
        _purchases = purchases;
        _notices = notices;
        _clock = clock;
    }

    protected override void OnCreated()
    {
        _link.TiedTo(this);
        buttonBuy.Clicked.Subscribe(_ => Buy()).TiedTo(this);
    }

    protected override void Subscribe(OfferEntity offer)
    {
        Offer = offer;
        var settings = offer.Settings.Value;
        textTitle?.Text = _localization.Get(settings.Info.Title);
        textDescription.Text = _localization.Get(settings.Info.Description);
        icon?.Picture = _config.GetIcon(IsInShop ? settings.Info.ShopIcon : settings.Info.PopupIcon);
        var first = largeItem;
        foreach (var look in _goods.GetLooks(settings.Categories))
        {
            (first ?? productCollection.AddItem()).Draw(look, _localization.Get(look.CaptionKey));
            first = null;
        }
        rootTimer.IsActive = false;
        offer.SubscribeTimeReminder(ShowTime, invokeOnSubscribe: true).TiedTo(_link);
        rootDiscountMark.IsActive = settings.HasDiscount;
        textDiscount.Text = $"{settings.Info.Discount}%";
        ShowPrice();
        Observable.Interval(TimeSpan.FromSeconds(1), _clock.RealTimers).Subscribe(_ => ShowPrice()).TiedTo(_link);
    }

    /// <summary>Clears the offer. A popup stays visible while it fades out; a card disappears at once to make room for others.</summary>
    protected override void OnClear()
    {
        Object.IsActive = !IsInShop;
        Offer = null;
        _link.Clear();
    }

    private void ShowTime(OfferEntity offer, long seconds)
    {
        rootTimer.IsActive = true;
        textTimer.Text = TimeSpan.FromSeconds(seconds).ToTimeFormat(timeFormat);
    }

    /// <summary>Shows the price, or the time until the product is for sale again.</summary>
    private void ShowPrice()
    {
        if (Offer is not { Settings.Value: var settings })
            return;
        buttonBuy.IsInteractable = _purchases.GetProductById(settings.ProductId) is not null;
        textPriceReal.Text = buttonBuy.IsInteractable ? _localization.Get(StoreProduct.Price) : _localization.GetWait(_purchases.TimeToNextSale);
    }

    private void Buy()
    {
        if (Offer is not { } offer)
            return;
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
            AnalyticEvents.Iap.Result(product, openType, place,
                failure.PurchaseFailureReason == EPurchaseFailure.UserCancelled
                ? AnalyticEvents.Iap.EPurchaseResult.UserCanceled : AnalyticEvents.Iap.EPurchaseResult.Unknown);
            // A player who has the product already, or is buying another one, needs no message.
            if (failure.PurchaseFailureReason != EPurchaseFailure.DuplicateTransaction)
                _notices.UiNotificationOk(_localization.Get("ui_message_purchase_failed"), () => _onFail.OnNext(Unit.Default));
        });
    }
}

/// <summary>One product of an offer.</summary>
public sealed class UiProductItemView : UiView
{
    public required Image iconImage { get; init; }

    /// <summary>Hidden for a single piece.</summary>
    public required Label countText { get; init; }

    public required Label nameText { get; init; }

    public void Draw(OfferProductLook look, string name)
    {
        iconImage.Picture = look.Icon;
        countText.Text = look.Amount.ToFormatNumber();
        nameText.Text = name;
        countText.Object.IsActive = look.Amount > 1;
        if (look.Tint is { } tint)
            nameText.Tint = tint;
    }
}
