using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Tells what a stall may take from the player: all that the current mission, the open orders and any building that he can begin don't require, and what the next customer
/// asks for. So a player who needs coins can always sell.
/// </summary>
public sealed class SpareGoods(ICurrencyController purse, IMissionsController missions, IMarketOrdersService orders, IBuildTriggerZoneAddedReactiveSystem sites)
{
    /// <summary>Returns the units that nothing but a sale requires. What the mission wants to be sold counts as such, even if something else requires it too.</summary>
    public long GetSpare(string good)
    {
        var mission = missions.CurrentMission;
        long held = purse.GetAmount(good);
        long spare = held - orders.GetRequired(good) - Math.Max(sites.GetLargestShortage(good), mission?.GetKept(good) ?? 0);
        return Math.Max(spare, mission?.Goods == MissionGoods.Sold ? Math.Min(held, mission.GetRequired(good)) : 0);
    }

    /// <summary>Returns the units that a stall may take now.</summary>
    public long GetUnitsFor(Stock stall, string good)
    {
        long held = purse.GetAmount(good), spare = GetSpare(good), asked = stall.GetShortage(good);
        // Less than the customer asks for would be lost to the player without a sale.
        return asked <= held ? Math.Max(spare, asked) : spare;
    }
}
