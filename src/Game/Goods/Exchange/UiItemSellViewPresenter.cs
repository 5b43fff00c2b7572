using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>The window where the player's whole stock of a currency is converted into another.</summary>
public interface IUiItemSellViewPresenter
{
    Observable<CurrencyExchangeData> OnExchange { get; }

    /// <param name="entity">Entity of the building that exchanges.</param>
    void Open(GameEntity entity);
}

/// <inheritdoc cref="IUiItemSellViewPresenter"/>
public sealed class UiItemSellViewPresenter(
    IResourceExchangerAddedReactiveSystem exchangers, ICurrencyController purse, Claims claims, UiFxViewPresenter effects)
    : UiPresenter<UiItemSellView>, IUiItemSellViewPresenter
{
    private const string AdPlacement = "ad_rewarded_exchange";

    /// <summary>Maximum that a ticket or an advert adds to an exchange: for a hoard, it would be worth more than anywhere else.</summary>
    private const long MaxGift = 3;

    private readonly Subject<CurrencyExchangeData> _onExchange = new();

    public Observable<CurrencyExchangeData> OnExchange => _onExchange;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        exchangers.OnActivateZone.Subscribe(Open).TiedTo(Disposables);
        exchangers.OnDeactivateZone.Subscribe(_ => Close()).TiedTo(Disposables);
        purse.OnCurrencyChange.Where(_ => IsShow()).Subscribe(_ => UpdateRows()).TiedTo(Disposables);
    }

    public void Open(GameEntity entity)
    {
        View.collectionUiItemSellItems.Clear();
        foreach (var exchange in entity.ResourceExchanger.Data.ResourceExchangeData)
        {
            var row = View.collectionUiItemSellItems.AddItem();
            row.resourceExchange = exchange;
            row.buttonExchange.Clicked.Subscribe(_ => Exchange(row)).TiedTo(row);
            OfferGift(row);
        }
        UpdateRows();
        View.OpenInFront(this);
    }

    public override void Hide()
    {
        base.Hide();
        SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_market_close"));
    }

    private void Close()
    {
        if (IsShow())
            View.HideAnimation(this);
    }

    private void UpdateRows()
    {
        foreach (var row in View.collectionUiItemSellItems.GetItems())
        {
            string source = row.resourceExchange!.SourceCurrency;
            var target = AmountsOf(row).Target;
            row.sourceCurrency.SetCurrencyAmount(purse.MakeAmount(source, purse.GetAmount(source)));
            row.targetCurrency.SetCurrencyAmount(target);
            row.targetCurrencyReward.SetCurrencyAmount(WithGift(target));
            row.buttonExchange.IsInteractable = row.buttonExchangeReward.Button.IsInteractable = row.buttonExchangeTicket.IsInteractable = target.Amount > 0;
        }
    }

    /// <summary>Returns what the player gives and gets when he exchanges his whole stock. He keeps a remainder that would bring nothing.</summary>
    private (CurrencyAmount Source, CurrencyAmount Target) AmountsOf(UiItemSellItemView row)
    {
        var exchange = row.resourceExchange!;
        long gain = CurrencyAmount.Exchange(purse.GetAmount(exchange.SourceCurrency), exchange.Rate);
        return (purse.MakeAmount(exchange.SourceCurrency, (long)Math.Ceiling(gain / exchange.Rate)), purse.MakeAmount(exchange.TargetCurrency, gain));
    }

    private static CurrencyAmount WithGift(CurrencyAmount target) => new(target.Currency, target.Amount + Math.Min(target.Amount, MaxGift));

    private void Exchange(UiItemSellItemView row)
    {
        var (source, target) = AmountsOf(row);
        claims.ForTrade(() => Trade(source, target), () => Show(target, row.targetCurrency));
    }

    /// <summary>Lets a ticket or an advert double the gain of an exchange, up to a limit.</summary>
    private void OfferGift(UiItemSellItemView row)
    {
        var (source, target) = AmountsOf(row);
        var offer = new RewardedOffer(claims, row.buttonExchangeReward, row.buttonExchangeTicket, () =>
        {
            (source, target) = AmountsOf(row);
            target = WithGift(target);
            return target.Amount > 0 ? () => Trade(source, target) : null;
        }, () => Show(target, row.targetCurrencyReward));
        offer.Present(AdPlacement, target.Id);
    }

    private bool Trade(CurrencyAmount source, CurrencyAmount target)
    {
        if (!purse.HasCurrency(source))
            return false;
        purse.SpendCurrency(source);
        purse.AddCurrency(target);
        _onExchange.OnNext(new CurrencyExchangeData(target, source));
        return true;
    }

    private void Show(CurrencyAmount gain, UiCurrencyView place) => effects.ShowCollectAdvanceAnimation(gain.Amount, gain.Currency!, place.icon.Rect);
}

public sealed record CurrencyExchangeData(CurrencyAmount AddCurrency, CurrencyAmount SpendCurrency);

/// <summary>The exchanges of a building, one per row.</summary>
public sealed class UiItemSellView : UiWindowView
{
    public required UiCollection<UiItemSellItemView> collectionUiItemSellItems { get; init; }
}

/// <summary>The player's stock of a currency, and what it would become.</summary>
public sealed class UiItemSellItemView : UiView
{
    public ResourceExchangeData? resourceExchange;

    public required UiCurrencyView sourceCurrency { get; init; }
    public required UiCurrencyView targetCurrency { get; init; }

    /// <summary>What it would become for a ticket or an advert.</summary>
    public required UiCurrencyView targetCurrencyReward { get; init; }

    public required Button buttonExchange { get; init; }
    public required ButtonRewardSmart buttonExchangeReward { get; init; }
    public required Button buttonExchangeTicket { get; init; }
}
