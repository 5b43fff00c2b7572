using Keepshore.Game.Economy;
using Keepshore.Game.Shell.Signals;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Takes a price from the hero while he stands in a zone. What has landed is charged, kept in the save and drawn on the ground;
/// what has not was never given.
/// </summary>
public sealed class ZonePayment(BuildingView building, TriggerZone zone, ZoneServices services)
{
    private bool _isOpen;

    public required Func<IReadOnlyList<CurrencyAmount>> Prices { get; init; }

    /// <summary>Where the save keeps what was paid, by the guids of buildings.</summary>
    public required Func<Dictionary<string, Dictionary<string, long>>> Saved { get; init; }

    /// <summary>The last piece has landed.</summary>
    public required Action Complete { get; init; }

    /// <summary>A number on the ground has changed.</summary>
    public required Action Redrawn { get; init; }

    public bool IsFull => Prices().All(price => GetCurrencyView(price).IsFull);

    private CanvasBuild Canvas => (CanvasBuild)zone.CanvasTriggerZone!;

    /// <summary>The hero stands here. Pays as long as there is something to pay with.</summary>
    /// <param name="waits">Begins only with what the purse gets from now on.</param>
    public void Open(bool waits = false)
    {
        _isOpen = true;
        if (waits)
            return;
        if (IsFull)
        {
            Complete();
            return;
        }
        foreach (var price in Prices())
            Pay(price);
    }

    /// <summary>The purse has more of a currency now.</summary>
    public void Refill(string currencyId)
    {
        if (!_isOpen)
            return;
        foreach (var price in Prices())
        {
            if (price.Id == currencyId)
                Pay(price);
        }
    }

    /// <summary>Takes what still flies out of the air.</summary>
    public void Close()
    {
        _isOpen = false;
        foreach (var view in Canvas.Currencies.Values)
            view.SpendCurrencyTween?.Cancel();
    }

    /// <summary>What was paid before, read from the save.</summary>
    public void Restore()
    {
        if (!Saved().TryGetValue(building.Guid, out var paid))
            return;
        foreach (var price in Prices())
            GetCurrencyView(price).SetAccumulatedProgressAmount(paid.GetValueOrDefault(price.Id));
    }

    public void Draw()
    {
        foreach (var price in Prices())
            GetCurrencyView(price).Redraw(GetCurrencyView(price).Remaining);
        DrawProgress();
    }

    public List<CurrencyAmount> GetLeft() => [.. Prices().Select(price => new CurrencyAmount(price.Currency, GetCurrencyView(price).Remaining))];

    /// <summary>Begins anew, for the same price or the next one.</summary>
    public void Clear()
    {
        Close();
        Canvas.Currencies.Clear();
        Canvas.CollectionCurrencyView.Clear();
        Canvas.SetProgress(0);
        if (Saved().Remove(building.Guid))
            services.Signals.Fire(new SignalSaveGame());
    }

    private UiCurrencyView GetCurrencyView(CurrencyAmount price)
    {
        if (Canvas.Currencies.TryGetValue(price.Id, out var view))
            return view;
        view = Canvas.CollectionCurrencyView.AddItem();
        view.icon.Picture = price.Currency!.icon;
        view.SetCurrencyId(price.Id);
        view.SetMaxProgress(price.Amount);
        Canvas.Currencies.Add(price.Id, view);
        return view;
    }

    private void Pay(CurrencyAmount price)
    {
        var view = GetCurrencyView(price);
        long amount = Math.Min(services.Purse.GetAmount(price.Id), view.Remaining);
        if (amount <= 0 || !view.IsCompleted || services.Characters.PlayerMain is not { } hero)
            return;
        view.SpendCurrencyTween = services.Purse.SpendGradualResources(view, new CurrencyAmount(price.Currency, amount), zone.Transform.Position, hero, Land, _ => End(price));
    }

    private void Land(UiCurrencyView view, CurrencyAmount piece)
    {
        view.IncrementProgress(piece.Amount);
        services.Purse.SpendCurrency(piece);
        if (!Saved().TryGetValue(building.Guid, out var paid))
            Saved().Add(building.Guid, paid = []);
        paid[view.CurrencyId] = view.AccumulatedProgressAmount;
        services.Signals.Fire(new SignalSaveGame());
        view.Redraw(view.Remaining);
        DrawProgress();
    }

    /// <summary>All that was launched has landed; there may be more by now.</summary>
    private void End(CurrencyAmount price)
    {
        if (!_isOpen)
            return;
        if (IsFull)
            Complete();
        else
            Pay(price);
    }

    private void DrawProgress()
    {
        if (Prices().Count > 0)
            Canvas.SetProgress(Prices().Average(price => GetCurrencyView(price).Progress));
        Redrawn();
    }
}
