using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Opens the market's window when the hero stops in its zone, once the market's level is high enough.</summary>
public sealed class CurrenciesExchangeSystem(GameContext context, GameConfig gameConfig, UIExchangePresenter window)
    : ReactiveSystem<GameEntity>(context)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.CurrenciesExchange.Added);

    protected override bool Filter(GameEntity entity) => entity is { HasCurrenciesExchange: true, HasBuildingView: true, IsDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var zone = entity.CurrenciesExchange.triggerZone;
            zone.ShowAt(entity.Building, level => level > 0 && level >= gameConfig.GetConvertersTableData().FullUIFromLevel);
            zone.OnActivate.Subscribe(_ => window.Open(entity)).TiedTo(zone);
        }
    }
}

/// <summary>Lets the hero open the market's window at the building.</summary>
public sealed class OcCurrenciesExchange : ObjectComponent<CurrenciesExchangeComponent>;

[Game(67)]
public sealed class CurrenciesExchangeComponent : IEntityComponent
{
    public TriggerZone triggerZone = null!;
}
