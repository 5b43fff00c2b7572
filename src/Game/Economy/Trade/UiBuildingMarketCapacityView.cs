using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Economy.Trade;

/// <summary>Shows how much of each good is in stock while the hero is near, and which of his goods could be sold here at the next level.</summary>
public sealed class UiBuildingMarketCapacityView : UiView
{
    private readonly Dictionary<string, UiCurrencyView> _currencies = [];

    public required UiCollection<UiCurrencyView> collectionCurrencyView { get; init; }

    public required UiCollection<UiCurrencyView> collectionNeedUpgradeCurrencyView { get; init; }

    /// <summary>Maximum number of listed goods.</summary>
    public int MaxResourcesShow { get; init; } = 5;

    /// <summary>Updates the amounts. The sign is hidden when there is nothing to show.</summary>
    public void Draw(IReadOnlyList<TradeTentResourceLevelData> goods, Stock stock)
    {
        int shown = 0;
        for (int i = 0; i < goods.Count; i++)
        {
            long units = stock[goods[i].Currency.Id];
            var view = GetOrAddView(goods[i].Currency);
            view.Show(units > 0 && ++shown <= MaxResourcesShow);
            if (view.Amount == units)
                continue;
            view.SetAmount(units);
            view.Redraw(units);
        }
        collectionCurrencyView.CollectionRoot.IsActive = shown > 0;
        Object.IsActive = shown > 0 || collectionNeedUpgradeCurrencyView.Count() > 0;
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
