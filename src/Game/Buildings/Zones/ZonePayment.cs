using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Stocks;

namespace Keepshore.Game.Buildings.Zones;

/// <summary>
/// Takes a price from the hero while he stands in a zone, and owns the paid amount. Each piece is charged and saved when it lands. It takes nothing until he
/// can pay all that is left. If he leaves before the end, the price of the current goal keeps what he has paid, and any other gives it back. What the goal
/// requires, another price takes only when the player presses the button on the sign that says so, or has bought there what was missing.
/// </summary>
/// <param name="guid">Key of the building in the save.</param>
public sealed class ZonePayment(string guid, ISceneItem zone, ZoneServices services)
{
    private Stock? _paid;
    private List<CurrencyAccount> _accounts = [];
    private bool _isOpen, _isEnding, _hasReportedMissing;

    /// <summary>What had been paid of each currency when the hero came.</summary>
    private List<long> _paidBefore = [];

    public required Func<IReadOnlyList<CurrencyAmount>> Prices { get; init; }

    /// <summary>The saved payments by the guids of the buildings.</summary>
    public required Func<Dictionary<string, Dictionary<string, long>>> Saved { get; init; }

    /// <summary>Called when nothing is left to pay.</summary>
    public required Action Complete { get; init; }

    /// <summary>Called after each piece that lands.</summary>
    public required Action Changed { get; init; }

    /// <summary>Says what the money is kept for.</summary>
    public KeptSign? Sign { get; init; }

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

    /// <summary>Whether the price takes something from the hero now without being told to, or nothing is left to pay.</summary>
    public bool CanContinue => IsPaying || CanComplete && !IsKept();

    /// <summary>Whether the current goal is to pay this price, and the purse holds all that is left of it.</summary>
    public bool CanReachGoal => IsGoal && CanComplete;

    /// <summary>Whether the hero stands there although nothing more is on its way.</summary>
    public bool IsWaiting => _isOpen && _accounts.TrueForAll(static account => account.IsCompleted);

    private bool IsPaying => _isOpen && !IsWaiting;

    /// <summary>Whether the purse holds all that is left to pay.</summary>
    private bool CanComplete => IsCovered(countsFlying: false);

    /// <summary>Whether the player has bought a missing part of this price while the hero stands there. So he wants to pay it.</summary>
    private bool IsWanted => services.Hints.HasHelpedWith(this);

    /// <summary>Whether the current goal is to pay this price.</summary>
    private bool IsGoal => services.Missions.Value.PaidMark == zone;

    /// <summary>Pays from the purse until nothing is left to pay or <see cref="Close"/> is called.</summary>
    public void Open()
    {
        (_isOpen, _isEnding, _hasReportedMissing) = (true, false, false);
        _paidBefore = [.. Accounts.Select(static account => account.AccumulatedProgressAmount)];
        if (IsFull)
        {
            Complete();
            return;
        }
        if (!TryAsk())
            PayAll();
    }

    /// <summary>Pays although the goal requires the money, since the player says so.</summary>
    public void Confirm()
    {
        Sign?.Clear();
        if (_isOpen)
            PayAll();
    }

    /// <summary>
    /// Called when the purse has received something. Continues a payment that is under way, and begins one for which the player has bought something.
    /// </summary>
    public void Refill()
    {
        // With only some of the currencies, the payment would end and be given back.
        if (IsPaying || IsWaiting && IsWanted)
            PayAll();
        else if (IsWaiting)
            TryAsk();
    }

    /// <summary>Ends the payment because the hero leaves. What is still in the air flies back to him, unless it is all that was missing.</summary>
    public void Close()
    {
        bool wasOpen = _isOpen;
        _isOpen = false;
        Sign?.Clear();
        // If he closes the game, nothing lands any more.
        if (!services.Application.IsApplicationQuit && _accounts.TrueForAll(static account => account.Remaining <= (account.Incoming?.InAir ?? 0)))
        {
            _isEnding = wasOpen;
            return;
        }
        foreach (var account in _accounts)
            account.RecallIncoming();
        if ((wasOpen || _isEnding) && !IsGoal)
            GiveBack();
        _isEnding = false;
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

    /// <summary>Gives back what the hero has paid since he came.</summary>
    private void GiveBack()
    {
        for (int i = 0; i < _accounts.Count; i++)
        {
            var (currency, paid) = (_accounts[i].Currency, _accounts[i].AccumulatedProgressAmount - _paidBefore[i]);
            if (paid <= 0)
                continue;
            _paid!.Take(currency.Id, paid);
            services.Purse.Refund(new CurrencyAmount(currency, paid));
        }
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

    private static long GetPrice(IReadOnlyList<CurrencyAmount> prices, string good)
    {
        // Like the loops below, without an enumerator: the hero's mark is asked in each step.
        for (int i = 0; i < prices.Count; i++)
        {
            if (prices[i].Id == good)
                return prices[i].Amount;
        }
        return 0;
    }

    /// <param name="countsFlying">Whether what flies to the player counts as his.</param>
    private bool IsCovered(bool countsFlying)
    {
        for (int i = 0; i < Accounts.Count; i++)
        {
            string good = Accounts[i].Currency.Id;
            if (services.Purse.GetAmount(good) + (countsFlying ? services.Purse.GetFlying(good) : 0) < Accounts[i].Remaining)
                return false;
        }
        return true;
    }

    /// <summary>Whether the price would take from the hero what the current goal requires, although the player hasn't agreed to that.</summary>
    private bool IsKept()
    {
        if (IsGoal || IsWanted || services.Missions.Value.CurrentMission is not { } mission)
            return false;
        for (int i = 0; i < Accounts.Count; i++)
        {
            var (good, left) = (Accounts[i].Currency.Id, Accounts[i].Remaining);
            if (left > 0 && services.Purse.GetAmount(good) - left < mission.GetKept(good))
                return true;
        }
        return false;
    }

    /// <summary>Asks the player before the price takes what the current goal requires. Returns false if there is nothing to ask.</summary>
    private bool TryAsk()
    {
        if (!CanComplete || !IsKept())
            return false;
        string words = services.Words.Get("intake_kept", services.Missions.Value.CurrentMission!.GetPurpose());
        // The button pays all that is left. Several amounts stand only on the mark.
        if (Accounts.Where(static account => !account.IsFull).ToArray() is [var only])
            Sign?.Explain(words, only.Currency.icon, only.Remaining);
        else
            Sign?.Explain(words, good: null);
        return true;
    }

    private void PayAll()
    {
        foreach (var account in Accounts)
            Pay(account);
        ReportMissing();
    }

    private void Pay(CurrencyAccount account)
    {
        if (account.IsFull || !account.IsCompleted || !services.Purse.HasCurrency(account.Currency.Id) || !IsCovered(countsFlying: IsWanted))
            return;
        // What is still flying to him follows in the same payment, since each one starts slowly.
        if (services.Characters.PlayerMain is { } hero)
            services.Purse.SpendGradualResources(account, account.Remaining, zone, hero, complete: () => End(account));
    }

    private void SavePaid()
    {
        if (!Saved().TryGetValue(guid, out var paid))
            Saved().Add(guid, paid = []);
        _paid!.Save(paid);
        services.Signals.Fire(new SignalSaveGame());
        Changed();
    }

    /// <summary>
    /// Called when all pieces of a currency have landed, even if the hero has left. Continues if the purse has received more in the meantime.
    /// </summary>
    private void End(CurrencyAccount account)
    {
        if (IsFull)
        {
            Complete();
        }
        else if (_isOpen)
        {
            Pay(account);
            ReportMissing();
        }
        else if (!IsGoal && _accounts.TrueForAll(static other => other.IsCompleted))
        {
            // The player has spent the rest elsewhere while it was in the air.
            GiveBack();
        }
    }

    /// <summary>Tells the player what is missing, once per visit, when no piece is flying any more.</summary>
    private void ReportMissing()
    {
        if (_hasReportedMissing || !IsWaiting)
            return;
        var lacks = GetLeft().ConvertAll(left => new CurrencyAmount(left.Currency, services.Purse.GetMissing(left))).FindAll(static lack => lack.Amount > 0);
        // The rest may be flying to him.
        if (lacks.Count == 0)
            return;
        _hasReportedMissing = true;
        services.Shortage.Show(lacks);
    }
}
