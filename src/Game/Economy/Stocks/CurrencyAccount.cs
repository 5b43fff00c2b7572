using Keepshore.Engine.Flights;
using Keepshore.Game.Data;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>One currency or good of a stock, as the target of payments.</summary>
public sealed class CurrencyAccount
{
    private readonly Stock _stock;

    internal CurrencyAccount(CurrencyData currency, Stock stock) => (Currency, _stock) = (currency, stock);

    public CurrencyData Currency { get; }
    public long MaxProgress => _stock.Capacity(Currency.Id);
    public long AccumulatedProgressAmount => _stock[Currency.Id];
    public long Remaining => _stock.Room(Currency.Id);
    public bool IsFull => Remaining <= 0;

    /// <summary>Filled part of the capacity, from 0 to 1.</summary>
    public float Progress => MaxProgress >= 1 ? (float)AccumulatedProgressAmount / MaxProgress : 0;

    /// <summary>The last payment, even if it has ended; null after it was recalled, and after <see cref="Stock.StopPayments"/>.</summary>
    public Flight? Incoming { get; set; }

    /// <summary>Whether the next payment can begin.</summary>
    public bool IsCompleted => Incoming is not { IsRunning: true };

    internal void StopIncoming()
    {
        Incoming?.Stop();
        Incoming = null;
    }

    /// <summary>Ends the current payment. What is in the air flies back to the payer, who keeps it.</summary>
    public void RecallIncoming()
    {
        Incoming?.Recall();
        Incoming = null;
    }

    public void Add(long units) => _stock.Add(Currency.Id, units);

    public override string ToString() => $"{Currency.Id}: {AccumulatedProgressAmount} of {MaxProgress}";
}
