using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Adverts;

/// <summary>Offers a missing part of a building's price for an advert, a ticket or gems.</summary>
public interface IUiPopupNotEnoughRwViewPresenter
{
    /// <param name="currencyAmounts">The amounts that are still to be paid.</param>
    /// <param name="offerCurrencyAmount">The one of them for which help is offered.</param>
    void Open(List<CurrencyAmount> currencyAmounts, CurrencyAmount offerCurrencyAmount);

    /// <summary>
    /// Returns what an advert or a ticket would give for each amount, in the same order; null for a currency that <see cref="CurrenciesData"/> lacks.
    /// </summary>
    List<CurrencyAmount?> GetRewardCurrencies(List<CurrencyAmount> currencyAmounts);

    /// <summary>Shows on a sign what the help costs.</summary>
    void ShowPayment(UiPaymentView sign);
}

/// <summary>Shows how much is needed to skip a wait, and leads to the shop.</summary>
public interface IUiOfferNotEnoughViewPresenter
{
    void Open(CurrencyAmount amount);
}

/// <inheritdoc cref="IUiPopupNotEnoughRwViewPresenter"/>
/// <remarks>A ticket or an advert gives an amount that depends on the player's level; gems give the whole amount.</remarks>
public sealed class UiPopupNotEnoughRwViewPresenter(
    Claims claims, GameConfig config, ICurrencyController purse, IRewardProvider rewards, UiShopViewPresenter shop)
    : UiPresenter<UiPopupNotEnoughRwView>, IUiPopupNotEnoughRwViewPresenter
{
    private const string AdPlacement = "ad_rewarded_context_get_offer", ShopIcon = "shop";

    private RewardedOffer _offer = null!;
    private CurrencyAmount _ticketAmount = null!, _wholeAmount = null!, _gemPrice = null!;

    private AdConfig Settings => config.GetAdConfigData();

    /// <summary>Whether gems are what the player lacks. They aren't sold for gems, so the shop takes the place of their price.</summary>
    private bool NeedsGems => _wholeAmount.Id == _gemPrice.Id;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        _offer = new RewardedOffer(claims, View.buttonRewardSmart, View.buttonTickets, () => purse.AddCurrency(_ticketAmount), Close, otherwise: Close);
        View.buttonGems.Clicked.Subscribe(_ => Buy()).TiedTo(Disposables);
    }

    public void Open(List<CurrencyAmount> currencyAmounts, CurrencyAmount offerCurrencyAmount)
    {
        if (GetRewardCurrency(offerCurrencyAmount) is not { Amount: > 0 } ticketAmount)
            return;
        (_ticketAmount, _wholeAmount) = (ticketAmount, offerCurrencyAmount.Copy());
        _gemPrice = new CurrencyAmount(config.GetCurrencyData(Settings.SkipTimeCurrency),
            (long)MathF.Ceiling((float)_wholeAmount.Amount / ticketAmount.Amount * Settings.RwContextGetOfferGemRatio));
        View.uiCurrencyViewForRewards.SetCurrencyAmount(_ticketAmount, addPlus: true);
        View.uiCurrencyViewForGems.SetCurrencyAmount(_wholeAmount, addPlus: true);
        if (NeedsGems)
            View.gemPrice.ShowPicture(config.GetIcon(ShopIcon));
        else
            View.gemPrice.SetCurrencyAmount(_gemPrice);
        View.collectionUiItemNotEnoughPrice.Clear();
        foreach (var price in currencyAmounts.Where(price => price.Id != Settings.RwContextGetOfferCurrencySkip || price.Id == _wholeAmount.Id))
            View.collectionUiItemNotEnoughPrice.AddItem().Draw(price, purse.HasCurrency(price));
        View.OpenInFront(this);
        _offer.Prepare(AdPlacement);
        if (!_offer.IsForAdvert)
            return;
        claims.ReportSeen(AdPlacement);
        claims.Report(AdPlacement, EUiOfferAction.click);
    }

    public List<CurrencyAmount?> GetRewardCurrencies(List<CurrencyAmount> currencyAmounts) => [.. currencyAmounts.Select(GetRewardCurrency)];

    public void ShowPayment(UiPaymentView sign) => sign.Show(claims, AdPlacement);

    /// <summary>Returns the amount for a ticket or an advert, which doesn't depend on how much is missing. It is 0 if nothing is missing.</summary>
    private CurrencyAmount? GetRewardCurrency(CurrencyAmount price)
    {
        if (config.GetCurrenciesData().GetDataById(price.Id) is null)
            return null;
        return price.Amount == 0 ? price : new CurrencyAmount(price.Currency, rewards.GetMultiple(price.Id, Settings.RwContextGetOfferMultiplier));
    }

    private void Buy()
    {
        if (!NeedsGems && claims.ForPrice(_gemPrice, () => purse.AddCurrency(_wholeAmount), Close))
            return;
        Close();
        shop.OpenGems();
    }

    private void Close()
    {
        if (IsShow())
            View.HideAnimation(this);
    }
}

public sealed class UiPopupNotEnoughRwView : UiWindowView
{
    public required Button buttonGems { get; init; }
    public required Button buttonTickets { get; init; }
    public required ButtonRewardSmart buttonRewardSmart { get; init; }
    public required UiCurrencyView uiCurrencyViewForRewards { get; init; }
    public required UiCurrencyView uiCurrencyViewForGems { get; init; }
    public required UiCurrencyView gemPrice { get; init; }
    public required UiCollection<UiItemNotEnoughPrice> collectionUiItemNotEnoughPrice { get; init; }
}

/// <summary>One part of a price, and whether the player has it.</summary>
public sealed class UiItemNotEnoughPrice : UiView
{
    public required SceneObject rootIconCheck { get; init; }
    public required Label textAmount { get; init; }
    public required Image icon { get; init; }

    public void Draw(CurrencyAmount price, bool hasIt)
    {
        icon.Picture = price.Currency?.icon;
        textAmount.Text = price.Amount.ToFormatNumber();
        rootIconCheck.IsActive = hasIt;
        textAmount.Object.IsActive = !hasIt;
    }
}

/// <inheritdoc cref="IUiOfferNotEnoughViewPresenter"/>
public sealed class UiOfferNotEnoughViewPresenter(UiShopViewPresenter shop) : UiPresenter<UiOfferNotEnoughView>, IUiOfferNotEnoughViewPresenter
{
    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonGetCurrency.Clicked.Subscribe(_ =>
        {
            Close();
            shop.OpenGems();
        }).TiedTo(Disposables);
    }

    public void Open(CurrencyAmount amount)
    {
        View.currencyNeed.SetCurrencyAmount(amount);
        View.OpenInFront(this);
    }

    private void Close() => View.HideAnimation(this);
}

public sealed class UiOfferNotEnoughView : UiWindowView
{
    public required UiCurrencyView currencyNeed { get; init; }

    /// <summary>Opens the shop.</summary>
    public required Button buttonGetCurrency { get; init; }
}
