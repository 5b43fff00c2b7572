using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.World;

/// <summary>The zone where the hero exchanges currencies.</summary>
[Game(67)]
public sealed class CurrenciesExchangeComponent : IEntityComponent
{
    public TriggerZone triggerZone = null!;
}
