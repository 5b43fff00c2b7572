using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Exchange;

/// <summary>The place where the hero exchanges currencies.</summary>
public sealed class OcCurrenciesExchange : ObjectComponent<CurrenciesExchangeComponent>;

/// <summary>The zone where the hero exchanges currencies.</summary>
[Game(67)]
public sealed class CurrenciesExchangeComponent : IEntityComponent
{
    public TriggerZone triggerZone = null!;
}
