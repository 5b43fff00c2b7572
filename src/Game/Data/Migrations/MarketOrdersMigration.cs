/*
 * Marks the first orders as done for a profile whose trade tent is built.
 */
using Keepshore.Engine.Composition;
using Keepshore.Game.Buildings;
using Keepshore.Game.Economy.Orders;

namespace Keepshore.Game.Data.Migrations;

/// <summary>Who has a trade tent already needs no first orders.</summary>
public sealed class MarketOrdersMigration : ABalanceMigrationStrategy
{
    [Inject]
    private readonly IBuildingsProvider _buildings = null!;

    [Inject]
    private readonly IMarketOrdersState _orders = null!;

    public override void Migrate()
    {
        // The pattern also fails when the tent or its view is null, so only a tent at level 1 or
        // higher sets the flag.
        if (_buildings.GetTradeTent() is { BuildingView.BuildingView.Level: > 0 } && !_orders.HasFirstInitOrder)
            _orders.HasFirstInitOrder = true;
    }
}
