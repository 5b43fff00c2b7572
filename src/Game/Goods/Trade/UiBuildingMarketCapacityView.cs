using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Trade;

/// <summary>Sign over a stall with the goods in stock, and with those that the player has and could sell here from the next level on.</summary>
public sealed class UiBuildingMarketCapacityView : UiView
{
    private readonly Dictionary<string, UiCurrencyView> _currencies = [];

    public required UiCollection<UiCurrencyView> collectionCurrencyView { get; init; }
    public required UiCollection<UiCurrencyView> collectionNeedUpgradeCurrencyView { get; init; }

    /// <summary>Maximum number of goods that are listed as in stock.</summary>
    public int MaxResourcesShow { get; init; } = 5;

    /// <summary>Updates the amounts. The sign is hidden when there is nothing to show.</summary>
    public void Draw(IReadOnlyList<TradeTentResourceLevelData> goods, Stock stock)
    {
        int inStock = 0;
        for (int i = 0; i < goods.Count; i++)
        {
            long units = stock[goods[i].Currency.Id];
            var view = GetOrAddView(goods[i].Currency);
            view.Show(units > 0 && ++inStock <= MaxResourcesShow);
            if (view.Amount == units)
                continue;
            view.SetAmount(units);
            view.Redraw(units);
        }
        collectionCurrencyView.CollectionRoot.IsActive = inStock > 0;
        Object.IsActive = inStock > 0 || collectionNeedUpgradeCurrencyView.Count() > 0;
    }

    public void DrawNextLevel(IEnumerable<CurrencyData> goods)
    {
        collectionNeedUpgradeCurrencyView.Clear();
        foreach (var good in goods)
            collectionNeedUpgradeCurrencyView.AddItem().icon.Picture = good.icon;
        collectionNeedUpgradeCurrencyView.CollectionRoot.IsActive = collectionNeedUpgradeCurrencyView.Count() > 0;
    }

    private UiCurrencyView GetOrAddView(CurrencyData good)
    {
        if (_currencies.TryGetValue(good.Id, out var view))
            return view;
        _currencies.Add(good.Id, view = collectionCurrencyView.AddItem());
        view.SetCurrencyId(good.Id);
        view.icon.Picture = good.icon;
        return view;
    }
}
