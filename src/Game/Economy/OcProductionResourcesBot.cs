/*
 * Registers itself on its entity as a production resources bot once the base is initialised.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Brings workers who gather resources.</summary>
public sealed class OcProductionResourcesBot : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddProductionResourcesBot(this);
    }
}
