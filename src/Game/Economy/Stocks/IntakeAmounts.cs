using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Purse;
using Keepshore.Game.Economy.Trade;

namespace Keepshore.Game.Economy.Stocks;

/// <summary>Tells how many units of each good a stock takes from the player's purse during a visit. <see cref="StockIntake"/> takes them.</summary>
/// <remarks>
/// <list type="bullet">
/// <item>It takes what the player can spare (<see cref="SpareGoods"/>). Where the hero doesn't serve, it would sell all at once, so it takes only half of what
/// he brings, or receives while he is there.</item>
/// <item>Where nobody else serves the customers, he stays to serve them. It then takes only as much as one of them may ask for, or as the mission tells
/// the player to sell.</item>
/// <item>A waiting customer gets what he asks for. From what the mission requires, he gets only as much as brings the coins that it still lacks, so he may
/// have to be content with less. A clerk serves him from what the player keeps only while the mission lacks coins.</item>
/// <item>The rest of a good it takes when the player agrees, in the steps of <see cref="SpareGoods.FindNext"/>.</item>
/// </list>
/// </remarks>
/// <param name="user">The building that uses the goods: a stall, a machine, or null for any other.</param>
internal sealed class IntakeAmounts(Stock stock, IGoodsUser? user, ICurrencyController purse, SpareGoods spare)
{
    /// <summary>What the player had of each good when he came, and what he has received since then, until he leaves.</summary>
    private readonly Dictionary<string, long> _brought = [];

    /// <summary>
    /// The good of which the player has agreed to hand over the rest, the units that he keeps of it, and whether he was serving the customers himself. A clerk
    /// who takes over would sell far more at once than he has agreed to.
    /// </summary>
    private (string? Good, long Kept, bool WasServing) _agreed;

    /// <summary>Whether nobody but the hero serves the customers.</summary>
    public bool IsServing => Stall is { NeedsHero: true };

    private CurrencyGroupBuilding? Stall => user as CurrencyGroupBuilding;

    /// <summary>Returns the units that it takes unasked.</summary>
    public long GetUnasked(string good)
    {
        long held = purse.GetAmount(good), units = spare.GetSpare(user, good);
        if (Stall is not null && !IsServing)
            units = Math.Min(units, Math.Max(held - _brought.GetValueOrDefault(good, held) / 2, spare.GetSold(good)));
        return Limit(good, units, isAgreed: false);
    }

    /// <summary>Returns the units that it would take if the player agreed.</summary>
    public long GetRest(string good) => Limit(good, spare.FindNext(good).Units, isAgreed: true);

    /// <summary>Returns the units to which the player has agreed and that it hasn't taken yet.</summary>
    public long GetAgreed(string good)
        => good == _agreed.Good && IsServing == _agreed.WasServing ? Limit(good, purse.GetAmount(good) - _agreed.Kept, isAgreed: true) : 0;

    /// <summary>Returns the units for a waiting customer, which it takes although the player keeps the good.</summary>
    public long GetWish(string good)
    {
        if (Stall is null)
            return 0;
        if (IsServing)
            return Limit(good, 0, isAgreed: false);
        long wish = Math.Min(spare.GetForCustomer(Stall, good, stock.GetShortage(good)), stock.Room(good));
        return wish > 0 && spare.HelpsMission(Stall, good, wish) ? wish : 0;
    }

    /// <summary>Whether the mission lacks what the building makes of a good.</summary>
    public bool HelpsMission(string good) => user is not null && spare.HelpsMission(user, good, units: 1);

    /// <summary>Whether the player needs a good more than the coins for it.</summary>
    public bool IsBetterKept(string good) => spare.IsBetterKept(user!, good);

    /// <summary>Whether the player could spare more of a good, of which a stall takes only half unasked.</summary>
    public bool HasMore(string good) => Stall is not null && !IsServing && spare.GetSpare(Stall, good) > 0;

    public void BeginVisit(IReadOnlyList<string> goods)
    {
        foreach (string good in goods)
            _brought.TryAdd(good, purse.GetAmount(good));
    }

    public void EndVisit() => _brought.Clear();

    /// <summary>Called when the player agrees to hand over the rest of a good. He keeps what the button didn't name.</summary>
    public void Agree(string good) => _agreed = (good, IsServing ? 0 : purse.GetAmount(good) - GetRest(good), IsServing);

    /// <summary>Counts goods that reach the player during his visit, such as those of a pile that are still flying to him.</summary>
    public void Receive(CurrencyAmount gain)
    {
        if (_brought.TryGetValue(gain.Id, out long brought))
            _brought[gain.Id] = CurrencyAmount.Sum(brought, gain.Amount);
        if (gain.Id == _agreed.Good && !IsServing)
            _agreed.Kept = CurrencyAmount.Sum(_agreed.Kept, gain.Amount);
    }

    /// <summary>Limits units to the room in the stock and, where the hero serves, to what the next customers may ask for.</summary>
    private long Limit(string good, long units, bool isAgreed) => Math.Min(IsServing ? FitToCustomers(good, units, isAgreed) : units, stock.Room(good));

    private long FitToCustomers(string good, long units, bool isAgreed)
    {
        long largestOrder = Stall!.Find(good) is { } sold ? sold.MinMaxOrder.Max - 1 : 0;
        long fitting = Math.Min(units, Math.Max(largestOrder - stock[good], spare.GetSold(good)));
        long asked = Math.Min(stock.GetShortage(good), purse.GetAmount(good));
        return Math.Max(fitting, isAgreed ? asked : spare.GetForCustomer(Stall, good, asked));
    }
}
