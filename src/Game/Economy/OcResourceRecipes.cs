/*
 * Adds itself to its entity as the resource recipes once the base is initialised.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Makes goods by recipes.</summary>
public sealed class OcResourceRecipes : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddResourceRecipes(this);
    }
}
