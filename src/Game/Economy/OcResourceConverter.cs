/*
 * Registers itself on its entity as a resource converter once the base is initialised.
 */
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>Makes one good from others.</summary>
public sealed class OcResourceConverter : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddResourceConverter(this);
    }
}
