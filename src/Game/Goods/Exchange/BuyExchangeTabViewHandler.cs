/*
 * Fills the market's buy tab with one item for each row of the price table, locked or with a
 * price, depending on the market's level. Initialize connects the view once, and SetEntity
 * supplies the building whose level counts. The list is rebuilt from scratch when the tab is shown
 * and when the trade popup closes over it. Clicking an item's button opens that popup for the
 * good.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Lists the goods that the market sells, and those it will sell at a higher level.</summary>
public sealed class BuyExchangeTabViewHandler(IExchangeService exchange, ICurrencyController purse, GameConfig gameConfig, UiExchangePopupPresenter popup)
{
    private BuyExchangeTabView _view = null!;
    private BuildingView? _market;

    /// <summary>
    /// Without a building the level is 0, so goods with a BuyFromLevel of 1 or more are locked.
    /// </summary>
    private int Level => _market?.Level ?? 0;

    public void Initialize(BuyExchangeTabView view)
    {
        _view = view;
        view.OnShow.Subscribe(_ => ListGoods()).TiedTo(view);
        // A trade in the popup may change what the player can afford, so the prices are coloured
        // anew. A hidden tab is skipped, because showing it rebuilds the list anyway.
        popup.OnHide.Where(_ => view.Object.IsActiveInScene).Subscribe(_ => ListGoods()).TiedTo(view);
    }

    /// <summary>
    /// Doesn't refresh the list, so call it before the tab is shown; otherwise the items keep the
    /// state of the previous building's level.
    /// </summary>
    public void SetEntity(GameEntity entity) => _market = entity.Building;

    private void ListGoods()
    {
        _view.itemCollection.Clear();
        foreach (var row in gameConfig.GetConvertersTableData().ConvertersTableData)
        {
            var item = _view.itemCollection.AddItem();
            item.desiredCurrencyIconImg.Picture = purse.GetCurrencyDataById(row.ResourceDisposeCur)?.icon;
            // BuyFromLevel is the first level that sells the good: with 3, it is locked at level 2
            // and open at level 3.
            bool isLocked = Level < row.BuyFromLevel;
            item.SetLocked(isLocked);
            // A locked item gets only its icon; its price isn't set and its button has no handler.
            if (isLocked)
                continue;
            // For a purchase, the source is the currency paid and its rate is the price of one
            // unit. The id comes from the same table that GetInfo searches, so the row is found.
            var info = exchange.GetInfo(EExchangeType.Buy, row.ResourceDisposeCur);
            item.sourceCurrencyIconImg.Picture = purse.GetCurrencyDataById(info.SourceCurrency)?.icon;
            item.sourceCurrencyRateText.Text = info.SourceCurrencyRate.ToFormatNumber();
            item.SetAvailable(purse.HasCurrency(info.SourceCurrency, info.SourceCurrencyRate));
            // Tied to the item rather than the view, since every rebuild adds items and subscribes
            // again.
            item.buyBtn.Clicked.Subscribe(_ => popup.Open(EExchangeType.Buy, row.ResourceDisposeCur)).TiedTo(item);
        }
    }
}

/// <summary>The tab with what the market sells.</summary>
public sealed class BuyExchangeTabView : UiView
{
    public required UiCollection<BuyCurrencyItemView> itemCollection { get; init; }
}

/// <summary>A good and the price of one unit.</summary>
public sealed class BuyCurrencyItemView : UiView
{
    public required Colour availableColor { get; init; }
    public required Colour unavailableColor { get; init; }
    public required Image desiredCurrencyIconImg { get; init; }
    public required Image sourceCurrencyIconImg { get; init; }
    public required Label sourceCurrencyRateText { get; init; }
    public required Button buyBtn { get; init; }
    public required SceneObject activeView { get; init; }
    public required SceneObject lockedView { get; init; }

    /// <summary>
    /// Exactly one of the two views is active, and the button can be pressed only when the good
    /// isn't locked.
    /// </summary>
    public void SetLocked(bool value)
    {
        lockedView.IsActive = value;
        activeView.IsActive = buyBtn.IsInteractable = !value;
    }

    /// <summary>
    /// Changes only the colour of the price: with a price of 5 and 4 in the purse it turns
    /// unavailable, but the button still opens the popup.
    /// </summary>
    public void SetAvailable(bool value) => sourceCurrencyRateText.Tint = value ? availableColor : unavailableColor;
}
