using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Keeps a building locked until the resources on its ground are gone.</summary>
public sealed class OcUnlockBuildingByDestroyResources : ObjectComponent
{
    protected override void Init()
    {
        base.Init();
        Entity.AddUnlockBuildingByDestroyResources(this);
    }
}
