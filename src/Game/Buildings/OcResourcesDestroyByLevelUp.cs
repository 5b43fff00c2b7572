using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Clears resource objects away when the building grows.</summary>
public sealed class OcResourcesDestroyByLevelUp : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddResourcesDestroyByLevelUp(this);
    }
}
