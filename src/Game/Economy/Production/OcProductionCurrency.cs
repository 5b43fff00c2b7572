using Keepshore.Engine.Triggers;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy.Production;

/// <summary>Makes goods as time goes by.</summary>
public sealed class OcProductionCurrency : Role<OcProductionCurrency, ProductionCurrencyComponent>;

[Game(25)]
public sealed class ProductionCurrencyComponent : DataComponent<OcProductionCurrency>
{
    /// <summary>Seconds gathered towards the next piece.</summary>
    public float AccumulatedTime;
    public Collider? Collider;
}
