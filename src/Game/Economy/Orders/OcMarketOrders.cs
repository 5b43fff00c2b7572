using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Orders;

/// <summary>The board beside the trade tent on which orders hang.</summary>
public sealed class OcMarketOrders : ObjectComponent
{
    private UiTradeOffersView _view = null!;

    /// <summary>Before the board.</summary>
    public required TriggerZone ActivateTriggerZone { get; init; }

    /// <summary>Shows the tent and the hero while he reads.</summary>
    public required VirtualCamera VirtualCamera { get; init; }

    /// <summary>Seen while the player could fill an order.</summary>
    public required SceneObject HasResourcesSign { get; init; }

    public void Construct(UiTradeOffersView view) => _view = view;

    protected override void Init() => AddUiView(_view);
}
