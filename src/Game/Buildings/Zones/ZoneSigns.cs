using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>The mark painted on the ground of a zone.</summary>
public class CanvasTriggerZone : Component
{
    /// <summary>Fills from the lower edge, for example with the paid part of a price or the goods in a pile.</summary>
    public Image? imageProgress { get; init; }

    /// <summary>Fills while the hero stands there, before the zone is activated.</summary>
    public Image? imagePause { get; init; }

    /// <summary>The canvas on the ground.</summary>
    internal Canvas? Mark => field ??= Object.Find<Canvas>(alsoInactive: true);

    public void SetProgress(float progress) => imageProgress?.FillAmount = progress;

    /// <param name="share">The elapsed share of the pause; 0 hides it.</param>
    public void ShowPause(float share) => imagePause?.FillAmount = share;
}

/// <summary>The mark of a zone with a price, and the board that shows what is left to pay.</summary>
public sealed class CanvasBuild(UiCollection<UiCurrencyView> collectionCurrencyView) : CanvasTriggerZone
{
    public UiCollection<UiCurrencyView> CollectionCurrencyView => collectionCurrencyView;

    public ZoneHelp? Help { get; init; }

    /// <summary>Shows the gain of the next level on a plate of its own.</summary>
    public Label? Gain { get; init; }

    /// <summary>The shown prices by currency id.</summary>
    public Dictionary<string, UiCurrencyView> Currencies { get; } = [];

    /// <param name="text">Empty to hide the plate.</param>
    public void ShowGain(string text)
    {
        if (Gain is null)
            return;
        Gain.Text = text;
        Gain.Object.Parent!.IsActive = text.Length > 0;
    }

    public void Draw(IReadOnlyList<CurrencyAccount> prices)
    {
        if (prices.Count != Currencies.Count || !prices.All(price => Currencies.ContainsKey(price.Currency.Id)))
        {
            Currencies.Clear();
            collectionCurrencyView.Clear();
        }
        foreach (var price in prices)
            Draw(price);
        SetProgress(prices.Count > 0 ? prices.Average(static price => price.Progress) : 0);
    }

    private void Draw(CurrencyAccount price)
    {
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
        // A fully paid currency is hidden.
        view.Object.IsActive = price.Remaining > 0;
        view.SetAmount(price.Remaining);
        view.Redraw(price.Remaining);
    }
}

/// <summary>Shows the unmet requirement of a locked building.</summary>
public sealed class CanvasRequiredLevel : Component
{
    public required Label textLevel { get; init; }

    public required Label textCaption { get; init; }

    public required SceneObject iconLevelStar { get; init; }
}
