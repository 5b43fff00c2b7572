/*
 * Joins an entity's OcProductionCurrency with its running production time and an optional
 * collider.
 */
using Keepshore.Engine.Triggers;
using Keepshore.Game.Economy;

namespace Keepshore.Game.Ecs.Components.Buildings;

[Game(25)]
public sealed class ProductionCurrencyComponent : DataComponent<OcProductionCurrency>
{
    /// <summary>Seconds gathered towards the next piece.</summary>
    public float AccumulatedTime;
    /// <summary>
    /// Stays null when no collider was assigned, so check before use.
    /// </summary>
    public Collider? Collider;
}
