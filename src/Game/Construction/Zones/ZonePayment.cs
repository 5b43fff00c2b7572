using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;

namespace Keepshore.Game.Construction.Zones;

/// <summary>
/// Takes a price from the hero bit by bit while he stands in a zone, and owns the paid amount. Each piece is charged and saved when it lands, and what he has
/// paid stays paid when he leaves.
/// </summary>
/// <param name="guid">Key of the building in the save.</param>
public sealed class ZonePayment(string guid, ISceneItem zone, ZoneServices services)
{
    private Stock? _paid;
    private List<CurrencyAccount> _accounts = [];
    private bool _isOpen;

    public required Func<IReadOnlyList<CurrencyAmount>> Prices { get; init; }

    /// <summary>The saved payments by the guids of the buildings.</summary>
    public required Func<Dictionary<string, Dictionary<string, long>>> Saved { get; init; }

    /// <summary>Called when nothing is left to pay.</summary>
    public required Action Complete { get; init; }

    /// <summary>Called after each piece that lands.</summary>
    public required Action Changed { get; init; }

    /// <summary>One account per currency of the price.</summary>
    public IReadOnlyList<CurrencyAccount> Accounts
    {
        get
        {
            if (_paid is null)
                ReadAccounts();
            return _accounts;
        }
    }

    public bool IsFull => Accounts.All(static account => account.IsFull);

    /// <summary>Pays from the purse until nothing is left to pay or <see cref="Close"/> is called.</summary>
    public void Open()
    {
        _isOpen = true;
        if (IsFull)
        {
            Complete();
            return;
        }
        foreach (var account in Accounts)
            Pay(account);
    }

    /// <summary>Continues the payment when the purse has received more of a currency.</summary>
    public void Refill(string currencyId)
    {
        if (_isOpen && Accounts.FirstOrDefault(account => account.Currency.Id == currencyId) is { } account)
            Pay(account);
    }

    /// <summary>Ends the payment because the hero leaves. What is still in the air flies back to him, unless it is all that was missing.</summary>
    public void Close()
    {
        _isOpen = false;
        if (_accounts.TrueForAll(static account => account.Remaining <= (account.Incoming?.InAir ?? 0)))
            return;
        foreach (var account in _accounts)
            account.RecallIncoming();
    }

    /// <summary>
    /// Forgets the price and what was paid, which are read again when needed. Pieces that are still flying were meant for the previous price, so they stay
    /// in the purse.
    /// </summary>
    public void Forget()
    {
        _isOpen = false;
        foreach (var account in _accounts)
            account.Incoming?.Cancel();
        _paid = null;
    }

    public List<CurrencyAmount> GetLeft() => [.. Accounts.Select(static account => new CurrencyAmount(account.Currency, account.Remaining))];

    /// <summary>Starts again from zero, for the same price or the next one.</summary>
    public void Clear()
    {
        if (Saved().Remove(guid))
            services.Signals.Fire(new SignalSaveGame());
        Forget();
    }

    /// <summary>Refunds partial payments, for a purchase that was completed in another way.</summary>
    public void Refund()
    {
        var paid = Accounts;
        Clear();
        foreach (var account in paid)
            services.Purse.Refund(new CurrencyAmount(account.Currency, account.AccumulatedProgressAmount));
    }

    private void ReadAccounts()
    {
        var (prices, saved) = (Prices(), Saved().GetValueOrDefault(guid) ?? []);
        var paid = _paid = new Stock { Capacity = good => GetPrice(prices, good) };
        var surplus = paid.Restore(saved);
        paid.OnChange.Subscribe(_ => SavePaid());
        _accounts = [.. prices.Select(price => paid.AccountOf(price.Currency!))];
        if (surplus.Count == 0)
            return;
        // The price has become lower since the payment.
        paid.Save(saved);
        services.Purse.TakeBack(surplus);
    }

    private static long GetPrice(IReadOnlyList<CurrencyAmount> prices, string good) => prices.FirstOrDefault(price => price.Id == good)?.Amount ?? 0;

    private void Pay(CurrencyAccount account)
    {
        long amount = Math.Min(services.Purse.GetAmount(account.Currency.Id), account.Remaining);
        if (amount > 0 && account.IsCompleted && services.Characters.PlayerMain is { } hero)
            services.Purse.SpendGradualResources(account, amount, zone, hero, complete: () => End(account));
    }

    private void SavePaid()
    {
        _paid!.Save(Saved().GetOrAdd(guid, static _ => []));
        services.Signals.Fire(new SignalSaveGame());
        Changed();
    }

    /// <summary>
    /// Called when all pieces of a currency have landed, even if the hero has left. Continues if the purse has received more in the meantime.
    /// </summary>
    private void End(CurrencyAccount account)
    {
        if (IsFull)
            Complete();
        else if (_isOpen)
            Pay(account);
    }
}
