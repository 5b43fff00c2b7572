using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Reports when the hero stops at an <see cref="OcResourceExchanger"/>, and when he leaves.</summary>
public interface IResourceExchangerAddedReactiveSystem
{
    Observable<GameEntity> OnActivateZone { get; }

    Observable<GameEntity> OnDeactivateZone { get; }
}

/// <inheritdoc cref="IResourceExchangerAddedReactiveSystem"/>
public sealed class ResourceExchangerAddedReactiveSystem(GameContext context, IGameDataController data)
    : BuildingRoleSystem<OcResourceExchanger, ResourceExchangerComponent>(context), IResourceExchangerAddedReactiveSystem
{
    private readonly Subject<GameEntity> _onActivateZone = new();
    private readonly Subject<GameEntity> _onDeactivateZone = new();

    public Observable<GameEntity> OnActivateZone => _onActivateZone;
    public Observable<GameEntity> OnDeactivateZone => _onDeactivateZone;

    protected override void SetUp(BuildingView building, OcResourceExchanger exchanger)
    {
        var zone = exchanger.ActivateTriggerZone;
        zone.ShowAt(building, static level => level > 0);
        zone.OnActivate.Subscribe(_ => _onActivateZone.OnNext(building.Entity)).TiedTo(zone);
        zone.OnDeactivate.Subscribe(_ => _onDeactivateZone.OnNext(building.Entity)).TiedTo(zone);
        building.OnLevelUp.Subscribe(level => data.CurrentGameData.LastMarketLevel = level).TiedTo(building);
    }
}

/// <summary>A building where the player exchanges all that he has of a currency for another one, such as the market.</summary>
public sealed class OcResourceExchanger : Role<OcResourceExchanger, ResourceExchangerComponent>
{
    public required TriggerZone ActivateTriggerZone { get; init; }
    public IReadOnlyList<ResourceExchangeData> ResourceExchangeData { get; init; } = [];
}

[Game(31)]
public sealed class ResourceExchangerComponent : DataComponent<OcResourceExchanger>;

/// <param name="Rate">Units of the target currency for one unit of the source.</param>
public sealed record ResourceExchangeData(string SourceCurrency, string TargetCurrency, decimal Rate);
