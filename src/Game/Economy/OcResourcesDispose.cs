using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Economy;

/// <summary>The building where goods are sold off.</summary>
public sealed class OcResourcesDispose : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddResourcesDispose(this);
    }
}
