using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Orders;

/// <summary>The board with the orders, beside the trade tent.</summary>
public sealed class OcMarketOrders : ObjectComponent
{
    private UiTradeOffersView _view = null!;

    /// <summary>Zone in front of the board.</summary>
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>Shows the tent and the hero while the orders are open.</summary>
    public required VirtualCamera VirtualCamera { get; init; }

    /// <summary>Shown while the player could fill an order.</summary>
    public required SceneObject HasResourcesSign { get; init; }

    public void Construct(UiTradeOffersView view) => _view = view;

    protected override void Init() => AddUiView(_view);
}
