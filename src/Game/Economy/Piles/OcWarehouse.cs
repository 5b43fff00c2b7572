using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Economy.Piles;

/// <summary>Opens the window that empties all piles at once as long as the hero stands before the warehouse.</summary>
public sealed class WarehouseAddedReactiveSystem(GameContext context, IServices services) : BuildingRoleSystem<OcWarehouse, WarehouseComponent>(context)
{
    protected override void SetUp(BuildingView building, OcWarehouse warehouse)
    {
        var (zone, window) = (warehouse.ActivateTriggerZone, services.Get<IUiRewardedKeepsViewPresenter>());
        zone.OnActivate.Subscribe(_ => window.Open()).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => window.Close()).TiedTo(zone);
        zone.ShowAt(building, static level => level > 0);
    }
}

/// <summary>A warehouse: whoever stands before it reaches every pile of the island.</summary>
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

    public bool HasFullInCollectionZones() => CollectionZones.Any(static pile => pile.IsFull);
}

[Game(49)]
public sealed class WarehouseComponent : DataComponent<OcWarehouse>;

/// <summary>The window that empties all piles at once.</summary>
public interface IUiRewardedKeepsViewPresenter
{
    void Open();

    void Close();
}
