/*
 * Keeps one view for each currency of a price and redraws only amounts that changed; a different
 * set of currencies rebuilds all views.
 */
using Keepshore.Game.Economy;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>Shows what is left to pay.</summary>
public sealed class CanvasBuild(UiCollection<UiCurrencyView> collectionCurrencyView) : CanvasTriggerZone
{
    public UiCollection<UiCurrencyView> CollectionCurrencyView => collectionCurrencyView;

    /// <summary>The prices by the ids of their currencies.</summary>
    public Dictionary<string, UiCurrencyView> Currencies { get; } = [];

    public void Draw(IReadOnlyList<CurrencyAccount> prices)
    {
        // With equal counts and known ids, the views can stay. Going from two currencies to one
        // fails the count; without clearing, the old view would linger.
        if (prices.Count != Currencies.Count || !prices.All(price => Currencies.ContainsKey(price.Currency.Id)))
        {
            Currencies.Clear();
            collectionCurrencyView.Clear();
        }
        foreach (var price in prices)
            Draw(price);
        // Mean of the shares, whatever the amounts: .5 and 1 give .75. Average throws on an empty
        // list, hence the 0.
        SetProgress(prices.Count > 0 ? prices.Average(static price => price.Progress) : 0);
    }

    private void Draw(CurrencyAccount price)
    {
        // A new view skips the comparison of amounts, so it is drawn even if nothing is left.
        if (!Currencies.TryGetValue(price.Currency.Id, out var view))
        {
            Currencies.Add(price.Currency.Id, view = collectionCurrencyView.AddItem());
            view.SetCurrencyId(price.Currency.Id);
            view.icon.Picture = price.Currency.icon;
        }
        else if (view.Amount == price.Remaining)
        {
            return;
        }
        view.SetAmount(price.Remaining);
        view.Redraw(price.Remaining);
    }
}
