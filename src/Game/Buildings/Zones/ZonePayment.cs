using Keepshore.Engine.Objects;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;
using R3;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Takes a price from the hero while he stands in a zone, and owns what was paid. A piece is charged and kept in the save when it lands.
/// </summary>
/// <param name="guid">Of the building, by which the save knows what was paid.</param>
public sealed class ZonePayment(string guid, ISceneItem zone, ZoneServices services)
{
    private Stock? _paid;
    private List<CurrencyAccount> _accounts = [];
    private bool _isOpen, _hasToldMissing;

    public required Func<IReadOnlyList<CurrencyAmount>> Prices { get; init; }

    /// <summary>Where the save keeps what was paid, by the guids of buildings.</summary>
    public required Func<Dictionary<string, Dictionary<string, long>>> Saved { get; init; }

    /// <summary>The last piece has landed.</summary>
    public required Action Complete { get; init; }

    /// <summary>Something was paid.</summary>
    public required Action Changed { get; init; }

    /// <summary>One for each currency of the price.</summary>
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

    /// <summary>The hero stands here. Pays as long as there is something to pay with.</summary>
    public void Open()
    {
        (_isOpen, _hasToldMissing) = (true, false);
        if (IsFull)
        {
            Complete();
            return;
        }
        foreach (var account in Accounts)
            Pay(account);
        TellMissing();
    }

    /// <summary>The purse has more of a currency now.</summary>
    public void Refill(string currencyId)
    {
        if (_isOpen && Accounts.FirstOrDefault(account => account.Currency.Id == currencyId) is { } account)
            Pay(account);
    }

    /// <summary>The hero pays no more. What has left him still arrives.</summary>
    public void Close()
    {
        _isOpen = false;
        foreach (var account in _accounts)
            account.Incoming?.Stop();
    }

    /// <summary>Reads from the save what was paid before. What still flies was meant for another price and stays in the purse.</summary>
    public void Restore()
    {
        _isOpen = false;
        foreach (var account in _accounts)
            account.Incoming?.Cancel();
        _paid = null;
    }

    public List<CurrencyAmount> GetLeft() => [.. Accounts.Select(static account => new CurrencyAmount(account.Currency, account.Remaining))];

    /// <summary>Begins anew, for the same price or the next one.</summary>
    public void Clear()
    {
        if (Saved().Remove(guid))
            services.Signals.Fire(new SignalSaveGame());
        Restore();
    }

    /// <summary>What was to be bought came by another way.</summary>
    public void GiveBack()
    {
        var paid = Accounts;
        Clear();
        foreach (var account in paid)
            services.Purse.AddCurrency(new CurrencyAmount(account.Currency, account.AccumulatedProgressAmount), playSound: false, skipConverted: true);
    }

    private void ReadAccounts()
    {
        var (prices, saved) = (Prices(), Saved().GetValueOrDefault(guid) ?? []);
        var paid = _paid = new Stock { Capacity = good => prices.FirstOrDefault(price => price.Id == good)?.Amount ?? 0 };
        var rest = paid.Restore(saved);
        paid.OnChange.Subscribe(_ => Keep());
        _accounts = [.. prices.Select(price => paid.AccountOf(price.Currency!))];
        if (rest.Count == 0)
            return;
        paid.Save(saved);
        services.Purse.TakeBack(rest);
    }

    private void Pay(CurrencyAccount account)
    {
        long amount = Math.Min(services.Purse.GetAmount(account.Currency.Id), account.Remaining);
        if (amount > 0 && account.IsCompleted && services.Characters.PlayerMain is { } hero)
            services.Purse.SpendGradualResources(account, amount, zone, hero, complete: () => End(account));
    }

    private void Keep()
    {
        if (!Saved().TryGetValue(guid, out var paid))
            Saved().Add(guid, paid = []);
        _paid!.Save(paid);
        services.Signals.Fire(new SignalSaveGame());
        Changed();
    }

    /// <summary>All that was launched has landed: the last piece of the price, also when he has left meanwhile, or there is more to pay with by now.</summary>
    private void End(CurrencyAccount account)
    {
        if (IsFull)
        {
            Complete();
        }
        else if (_isOpen)
        {
            Pay(account);
            TellMissing();
        }
    }

    /// <summary>Once for each visit, as soon as nothing more flies.</summary>
    private void TellMissing()
    {
        if (_hasToldMissing || !Accounts.All(static account => account.IsCompleted))
            return;
        _hasToldMissing = true;
        services.Shortage.Tell(GetLeft().Where(static left => left.Amount > 0));
    }
}
