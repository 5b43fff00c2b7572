using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Goods.Workers;

namespace Keepshore.Game.Goods.Piles;

/// <summary>When the hero stops at the warehouse, opens the window in which the player can empty several piles at once. Closes it when he leaves.</summary>
public sealed class WarehouseAddedReactiveSystem(GameContext context, Lazy<UiRewardedKeepsViewPresenter> window)
    : BuildingRoleSystem<OcWarehouse, WarehouseComponent>(context)
{
    protected override void SetUp(BuildingView building, OcWarehouse warehouse)
    {
        var zone = warehouse.ActivateTriggerZone;
        zone.OnActivate.Subscribe(_ => window.Value.Open()).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => window.Value.Close()).TiedTo(zone);
        zone.ShowAt(building, static level => level > 0);
    }
}

/// <summary>A warehouse, where the hero can empty piles all over the island.</summary>
public sealed class OcWarehouse : Role<OcWarehouse, WarehouseComponent>
{
    private IBuildingsProvider _buildings = null!;

    public required TriggerZone ActivateTriggerZone { get; init; }

    public IEnumerable<OcCollectionZone> CollectionZones
    {
        get
        {
            foreach (var entity in _buildings.GetCollectionZones())
                yield return entity.BuildingCollectionZone.Data;
        }
    }

    public void Construct(IBuildingsProvider buildings) => _buildings = buildings;

    public bool HasFullInCollectionZones() => CollectionZones.Any(static pile => pile is { IsFull: true, HoldsCarriedGood: false });
}

[Game(49)]
public sealed class WarehouseComponent : DataComponent<OcWarehouse>;
