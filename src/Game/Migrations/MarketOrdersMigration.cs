/*
 * Marks the first order as present once a trade tent is built, using the services that Construct
 * receives.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Goods.Orders;

namespace Keepshore.Game.Migrations;

/// <summary>Skips the first orders for players who already have a trade tent.</summary>
public sealed class MarketOrdersMigration : ABalanceMigrationStrategy
{
    private IBuildingsProvider _buildings = null!;
    private IMarketOrdersState _orders = null!;

    public void Construct(IBuildingsProvider buildings, IMarketOrdersState orders) => (_buildings, _orders) = (buildings, orders);

    public override void Migrate()
    {
        // Without a tent, or with one at level 0, the flag stays as it is.
        if (_buildings.GetTradeTent() is { Building.Level: > 0 } && !_orders.HasFirstInitOrder)
            _orders.HasFirstInitOrder = true;
    }
}
