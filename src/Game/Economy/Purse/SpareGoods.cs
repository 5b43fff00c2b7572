using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Trade;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Ui.Localization;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Tells how much of his goods the player can spare: what the current mission doesn't require, and what it tells him to sell. A machine may also take the
/// units that bring the product that the mission still lacks, and customers whom he serves himself those that bring its coins. A clerk would sell far
/// more at once than the player can watch. Stalls also leave him all materials for buildings. The goods that he has gathered for orders are left to him
/// by machines, and by stalls where he doesn't serve himself, since orders pay more.
/// </summary>
public sealed class SpareGoods(ICurrencyController purse, IMissionsController missions, IMarketOrdersService orders, ILocalizationProvider words)
{
    /// <param name="user">The stall or the machine that would take the goods; null for the market, which only takes what is left over.</param>
    public long GetSpare(IGoodsUser? user, string good)
    {
        long held = purse.GetAmount(good), reserved = GetReserved(user, good), spare = held - Add(GetKept(good), reserved);
        long forMission = GetLacking(user, good);
        // Only a machine may use the goods of orders for the mission.
        if (user is CurrencyGroupBuilding)
            forMission = Math.Min(forMission, held - reserved);
        return Math.Clamp(Math.Max(Math.Max(spare, forMission), GetSold(good)), 0, held);
    }

    /// <summary>Returns the units that neither the mission nor an order requires.</summary>
    public long GetUnneeded(string good) => Math.Max(purse.GetAmount(good) - Add(GetKept(good), orders.GetRequired(good)), 0);

    /// <summary>Whether the mission requires a good itself, while all that a stall or a machine could make from it for the mission lies ready.</summary>
    public bool IsBetterKept(IGoodsUser user, string good) => GetKept(good) > 0 && GetUnitsForMission(user, good) <= 0;

    /// <summary>Returns how many of the units that a customer asks for he may get although the player keeps the good.</summary>
    /// <remarks>From what the mission requires, he gets only as many as bring the coins that it still lacks.</remarks>
    public long GetForCustomer(CurrencyGroupBuilding stall, string good, long asked)
        => GetKept(good) > 0 ? Math.Clamp(GetUnitsForMission(stall, good), 0, asked) : asked;

    /// <summary>Whether a sale would bring what the mission still lacks, and leave enough for the orders.</summary>
    public bool HelpsMission(IGoodsUser user, string good, long units)
        => GetUnitsForMission(user, good) > 0 && purse.GetAmount(good) - units >= orders.GetRequired(good);

    /// <summary>
    /// Returns the units of a good that the player would hand over next, and what they are kept for: first those that nothing requires now, such as materials
    /// for later buildings, then those for orders, and last all, with those for the mission.
    /// </summary>
    public (long Units, GoodsUse Use) FindNext(string good)
    {
        long held = purse.GetAmount(good), kept = GetKept(good), unneeded = GetUnneeded(good);
        if (unneeded > 0 && IsMaterial(good))
            return (unneeded, new GoodsUse(Mission: null));
        bool isForOrders = kept == 0 || held > kept && orders.GetRequired(good) > 0;
        return (unneeded > 0 ? unneeded : held > kept ? held - kept : held,
            isForOrders ? new GoodsUse(Mission: null, IsForOrders: true) : new GoodsUse(missions.CurrentMission));
    }

    /// <summary>Says what a good is kept for, in the player's language.</summary>
    public string Explain(GoodsUse use)
    {
        if (use.IsForOrders)
            return words.Get("intake_orders_pay");
        return words.Get("intake_kept", use.Mission?.GetPurpose() ?? words.Get("intake_buildings"));
    }

    /// <summary>
    /// Returns the name of what the mission needs the goods for that the player would hand over for an order now, or null if he can spare them.
    /// </summary>
    public string? FindOtherUse(OrderFromBoard order)
    {
        if (missions.CurrentMission is not { Goods: not MissionGoods.Ordered } mission)
            return null;
        return order.Requires?.Any(line => line.Amount > GetSpare(user: null, line.Id!)) == true ? mission.GetPurpose() : null;
    }

    /// <summary>Returns the most coins that an order pays now for goods that the player can spare; 0 if he can fill none with them.</summary>
    public long GetOrderPay()
    {
        long most = 0;
        foreach (var order in orders.ActiveOrders)
        {
            if (!order.IsClaim && orders.HasResources(order) && FindOtherUse(order) is null)
                most = Math.Max(most, orders.GetCoins(order));
        }
        return most;
    }

    /// <summary>Returns the units that the mission tells the player to sell.</summary>
    public long GetSold(string good) => missions.CurrentMission is { Goods: MissionGoods.Sold } mission ? mission.GetRequired(good) : 0;

    /// <summary>Adds what is kept for the mission and for orders. The mission to fill orders keeps the same goods as the orders themselves.</summary>
    private long Add(long kept, long reserved)
        => missions.CurrentMission is { Goods: MissionGoods.Ordered } ? Math.Max(kept, reserved) : kept + reserved;

    private long GetKept(string good) => missions.CurrentMission?.GetKept(good) ?? 0;

    private bool IsMaterial(string good) => purse.GetCurrencyDataById(good) is { isMaterial: true };

    /// <summary>Returns the units that stalls and machines leave to the player, whatever his mission is.</summary>
    private long GetReserved(IGoodsUser? user, string good) => user switch
    {
        null => 0,
        CurrencyGroupBuilding when IsMaterial(good) => purse.GetAmount(good),
        _ => orders.GetRequired(good),
    };

    /// <summary>Returns the units that bring what the mission lacks.</summary>
    private long GetLacking(IGoodsUser? user, string good)
    {
        // Nobody sells what he is still gathering for the mission, or while he has something else to sell.
        bool isKept = user is CurrencyGroupBuilding stall && (!stall.NeedsHero || purse.GetAmount(good) < GetKept(good) || HasOther(stall, good));
        return user is null || isKept ? 0 : GetUnitsForMission(user, good);
    }

    private long GetUnitsForMission(IGoodsUser user, string good)
    {
        if (user.GetProduct(good) is not { } product)
            return 0;
        long lacking = GetKept(product) - purse.GetAmount(product);
        return lacking > 0 ? user.GetUnitsFor(good, lacking) : 0;
    }

    /// <summary>Whether the player can spare another good that a stall buys and has room for.</summary>
    private bool HasOther(CurrencyGroupBuilding stall, string good)
    {
        for (int i = 0; i < stall.Goods.Count; i++)
        {
            string other = stall.Goods[i].Currency.Id;
            if (other != good && stall.Stock.Room(other) > 0 && purse.GetAmount(other) > Math.Max(GetKept(other), GetReserved(stall, other)))
                return true;
        }
        return false;
    }
}

/// <summary>What a good is kept for: the mission, orders, or else buildings.</summary>
public readonly record struct GoodsUse(Mission? Mission, bool IsForOrders = false);

/// <summary>A building that turns goods of the player into something else: a stall into coins, a machine into its product.</summary>
public interface IGoodsUser
{
    /// <summary>Returns the id of what it makes from a good, or null if it makes nothing from it.</summary>
    string? GetProduct(string good);

    /// <summary>Returns how many units of a good it still needs until this amount of the product lies ready.</summary>
    long GetUnitsFor(string good, long amount);
}
