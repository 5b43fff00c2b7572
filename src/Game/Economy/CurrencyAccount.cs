using Keepshore.Engine.Flights;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Economy;

/// <summary>
/// How much of a currency has come in where so much is wanted: a price that is being paid, goods that fill a stock. The amount
/// has no other owner; whatever shows it asks here.
/// </summary>
public sealed class CurrencyAccount(CurrencyData currency, long maxProgress, long accumulated = 0)
{
    public CurrencyData Currency => currency;

    public long MaxProgress { get; set; } = maxProgress;

    public long AccumulatedProgressAmount { get; set; } = accumulated;

    /// <summary>Below zero when more than the most came in.</summary>
    public long Remaining => MaxProgress - AccumulatedProgressAmount;

    public bool IsFull => Remaining <= 0;

    /// <summary>The part of the most that is reached.</summary>
    public float Progress => MaxProgress >= 1 ? (float)AccumulatedProgressAmount / MaxProgress : 0;

    /// <summary>What flies in now, or flew last.</summary>
    public Flight? Incoming { get; set; }

    /// <summary>Nothing is on its way here.</summary>
    public bool IsCompleted => Incoming is not { IsRunning: true };

    /// <summary>What customers have set aside. They themselves are the keys, since their entities are used again for others.</summary>
    public Dictionary<CharacterView, long> Reserved { get; } = [];

    /// <summary>What customers are buying right now.</summary>
    public Dictionary<CharacterView, long> InPurchaseProcess { get; } = [];

    public override string ToString() => $"{currency.Id}: {AccumulatedProgressAmount} of {MaxProgress}";
}
