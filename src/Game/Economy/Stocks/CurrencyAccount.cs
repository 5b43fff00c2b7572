using Keepshore.Engine.Flights;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>One good of a stock, as payments into it see it: a price that is being paid, a shelf that fills.</summary>
public sealed class CurrencyAccount
{
    private readonly Stock _stock;

    internal CurrencyAccount(CurrencyData currency, Stock stock) => (Currency, _stock) = (currency, stock);

    public CurrencyData Currency { get; }

    public long MaxProgress => _stock.Capacity(Currency.Id);

    public long AccumulatedProgressAmount => _stock[Currency.Id];

    public long Remaining => _stock.Room(Currency.Id);

    public bool IsFull => Remaining <= 0;

    /// <summary>The part of the most that is reached.</summary>
    public float Progress => MaxProgress >= 1 ? (float)AccumulatedProgressAmount / MaxProgress : 0;

    /// <summary>What flies in now, or flew last.</summary>
    public Flight? Incoming { get; set; }

    /// <summary>Nothing is on its way here.</summary>
    public bool IsCompleted => Incoming is not { IsRunning: true };

    internal void StopIncoming()
    {
        Incoming?.Stop();
        Incoming = null;
    }

    public void Receive(long units) => _stock.Add(Currency.Id, units);

    public override string ToString() => $"{Currency.Id}: {AccumulatedProgressAmount} of {MaxProgress}";
}
