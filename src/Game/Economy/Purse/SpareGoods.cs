using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Tells what the player can spare: all that neither the current mission nor an open order requires. A price that takes more gives him time to
/// walk on. A stall also leaves him what any one new building still costs, but takes what the next customer asks for: a player who needs
/// coins can always sell.
/// </summary>
public sealed class SpareGoods(ICurrencyController purse, IMissionsController missions, IMarketOrdersService orders, IBuildTriggerZoneAddedReactiveSystem sites)
{
    /// <summary>Returns the units that neither the current mission nor an open order requires.</summary>
    public long GetSpare(string good) => GetSpare(good, forBuilding: 0);

    /// <summary>Returns the units that a stall may take even if no customer asks for them.</summary>
    public long GetSurplus(string good) => GetSpare(good, sites.GetLargestShortage(good));

    /// <summary>Returns the units that a stall may take now.</summary>
    public long GetUnitsFor(Stock stall, string good)
    {
        long held = purse.GetAmount(good), surplus = GetSurplus(good), asked = stall.GetShortage(good);
        // Less than the customer asks for would be lost to the player without a sale.
        return asked <= held ? Math.Max(surplus, asked) : surplus;
    }

    /// <summary>What the mission wants to be sold can always be spared, even if something else requires it too.</summary>
    private long GetSpare(string good, long forBuilding)
    {
        var mission = missions.CurrentMission;
        long held = purse.GetAmount(good), forMission = mission?.GetRequired(good) ?? 0;
        long spare = held - orders.GetRequired(good) - Math.Max(forBuilding, mission?.Goods == MissionGoods.Kept ? forMission : 0);
        return Math.Max(spare, mission?.Goods == MissionGoods.Sold ? Math.Min(held, forMission) : 0);
    }
}
