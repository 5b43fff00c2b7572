using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Orders;
using Keepshore.Game.Economy.Stocks;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Tells what the player can spare: all that neither the current mission nor an open order requires. A stall takes only that, and what the
/// next customer asks for: a player who needs coins can always sell. A price that takes more gives him time to walk on.
/// </summary>
public sealed class SpareGoods(ICurrencyController purse, IMissionsController missions, IMarketOrdersService orders)
{
    /// <summary>Returns the units that nothing but a sale requires. What the mission wants to be sold counts as such, even if an order requires it too.</summary>
    public long GetSpare(string good)
    {
        var mission = missions.CurrentMission;
        long held = purse.GetAmount(good), forMission = mission?.GetRequired(good) ?? 0;
        long spare = held - orders.GetRequired(good) - (mission?.Goods == MissionGoods.Kept ? forMission : 0);
        return Math.Max(spare, mission?.Goods == MissionGoods.Sold ? Math.Min(held, forMission) : 0);
    }

    /// <summary>Returns the units that a stall may take now.</summary>
    public long GetUnitsFor(Stock stall, string good)
    {
        long held = purse.GetAmount(good), spare = GetSpare(good), asked = stall.GetShortage(good);
        // Less than the customer asks for would be lost to the player without a sale.
        return asked <= held ? Math.Max(spare, asked) : spare;
    }
}
