/*
 * Fills the sell tab with a row for each good in the converter table that the player owns, split
 * by whether the market's level has outgrown it. Initialize must run first, since both lists are
 * reached through the view that it stores, and SetEntity must come before the tab is shown,
 * because the split reads the market's level. Showing the tab rebuilds both lists; while it stays
 * visible, currency changes only adjust or remove existing rows. A row's button opens the popup
 * for its good, and the sell-all button trades the whole unused list in one claim.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Flying;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Lists what the player can sell. Goods that the town no longer needs can be sold all at once.</summary>
public sealed class SellExchangeTabViewHandler(
    IExchangeService exchange, ICurrencyController purse, GameConfig gameConfig, UiExchangePopupPresenter popup, Claims claims, UiFxViewPresenter effects,
    ILocalizationProvider localization)
{
    private SellExchangeTabView _view = null!;
    /// <summary>
    /// Null until SetEntity runs. The level then counts as 0, so goods with an UnusedFromLevel of 0
    /// or more are listed as used.
    /// </summary>
    private BuildingView? _market;

    private UiCollection<SellCurrencyItemView> Unused => _view.unusedItemsCollection;
    private UiCollection<SellCurrencyItemView> Used => _view.usedItemsCollection;
    private int Level => _market?.Level ?? 0;

    public void Initialize(SellExchangeTabView view)
    {
        _view = view;
        view.OnShow.Subscribe(_ => ListGoods()).TiedTo(view);
        view.sellAllUnusedBtn.Clicked.Subscribe(_ => SellUnused()).TiedTo(view);
        // Changes are ignored while the tab is inactive, because ListGoods reads the amounts anew
        // at the next show.
        purse.OnCurrencyChange.Where(_ => view.Object.IsActiveInScene).Subscribe(Update).TiedTo(view);
    }

    public void SetEntity(GameEntity entity) => _market = entity.Building;

    private void ListGoods()
    {
        Unused.Clear();
        Used.Clear();
        // The comparison is strict: a good with UnusedFromLevel 5 is still used in a level 5
        // market and becomes unused at level 6.
        foreach (var row in gameConfig.GetConvertersTableData().ConvertersTableData.Where(row => purse.HasCurrency(row.ResourceDisposeCur)))
            Add((row.UnusedFromLevel < Level ? Unused : Used).AddItem(), purse.GetCurrencyDataById(row.ResourceDisposeCur)!);
        ShowRevenue();
    }

    private void Add(SellCurrencyItemView item, CurrencyData currency)
    {
        var info = exchange.GetInfo(EExchangeType.Sell, currency.Id);
        item.CurrencyId = currency.Id;
        item.currencySrcBigImg.Picture = currency.icon;
        item.currencySrcName.Text = localization.Get(currency.GetCaptionForLocalize);
        item.currencySrcAmount.Text = purse.GetAmount(currency.Id).ToFormatNumber();
        item.currencyDsrSmallImg.Picture = purse.GetCurrencyDataById(info.DesiredCurrency)?.icon;
        item.currencyDsrAmount.Text = $"{info.DesiredCurrencyRate}";
        item.sellBtn.Clicked.Subscribe(_ => popup.Open(EExchangeType.Sell, currency.Id)).TiedTo(item);
    }

    private void Update(string currencyId)
    {
        foreach (var items in (UiCollection<SellCurrencyItemView>[])[Unused, Used])
        {
            // A good without a row is skipped here and has to wait for the next ListGoods. The
            // search is over before RemoveItem alters the collection.
            if (items.GetItems().FirstOrDefault(item => item.CurrencyId == currencyId) is not { } item)
                continue;
            if (purse.HasCurrency(currencyId))
                item.currencySrcAmount.Text = purse.GetAmount(currencyId).ToFormatNumber();
            else
                items.RemoveItem(item);
        }
        ShowRevenue();
    }

    private void ShowRevenue()
    {
        long revenue = Unused.GetItems().Aggregate(0L, (sum, item) => CurrencyAmount.Sum(sum, EvaluateSaleOfAll(item.CurrencyId).DesiredCurrencyAmount));
        _view.unusedItemsRoot.IsActive = revenue > 0;
        _view.totalSoldRevenueText.Text = revenue.ToFormatNumber();
        // Counts rows, not revenue: unused goods that would bring 0 hide their section, but they
        // still keep this notice away.
        _view.itemExchangeNothingRoot.IsActive = Unused.Count() + Used.Count() == 0;
    }

    /// <summary>
    /// The 1 is the share of the stock, on the same scale as the popup's slider, which starts a
    /// sale at 1.
    /// </summary>
    private ExchangeOperation EvaluateSaleOfAll(string currencyId) => exchange.Evaluate(EExchangeType.Sell, currencyId, 1);

    /// <summary>
    /// Makes one trade of all listed unused goods, which counts as successful if at least one sale
    /// returns true. The animations take their amounts from the prepared sales, since the rows may
    /// be gone by then.
    /// </summary>
    private void SellUnused()
    {
        // Calculated before the first sale, since sold goods leave the list.
        ExchangeOperation[] sales = [.. Unused.GetItems().Select(item => EvaluateSaleOfAll(item.CurrencyId))];
        // Unlike Any, FindAll carries out every sale.
        claims.ForTrade(() => Array.FindAll(sales, static sale => sale.Invoke()).Length > 0, () =>
        {
            foreach (var sale in sales)
                effects.ShowCollectAdvanceAnimation(sale.DesiredCurrencyAmount, purse.GetCurrencyDataById(sale.Info.DesiredCurrency)!,
                    _view.sellAllUnusedBtn.Rect);
        });
    }
}

/// <summary>The tab with what the player can sell.</summary>
public sealed class SellExchangeTabView : UiView
{
    /// <summary>Section for goods that are no longer needed, with the total they bring.</summary>
    public required SceneObject unusedItemsRoot { get; init; }

    public required SceneObject itemExchangeNothingRoot { get; init; }
    public required UiCollection<SellCurrencyItemView> usedItemsCollection { get; init; }
    public required UiCollection<SellCurrencyItemView> unusedItemsCollection { get; init; }
    public required Label totalSoldRevenueText { get; init; }
    public required Button sellAllUnusedBtn { get; init; }
}

/// <summary>A good (<c>Src</c>, the source currency), the amount that the player has, and the price of one unit (<c>Dsr</c>, the desired currency).</summary>
public sealed class SellCurrencyItemView : UiView
{
    public required Image currencySrcBigImg { get; init; }
    public required Image currencyDsrSmallImg { get; init; }
    public required Label currencySrcName { get; init; }
    public required Label currencySrcAmount { get; init; }
    public required Label currencyDsrAmount { get; init; }
    public required Button sellBtn { get; init; }
    /// <summary>
    /// Key by which Update finds the row of a changed currency. Add sets it.
    /// </summary>
    public string CurrencyId { get; set; } = "";
}
