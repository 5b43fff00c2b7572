/*
 * Registers itself on its entity as a production counter trader bot once the base is initialised.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Brings customers to the counters.</summary>
public sealed class OcProductionCounterTraderBot : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionCounterTraderBot(this);
    }
}
