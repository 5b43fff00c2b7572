using Keepshore.Engine.Entities;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Ecs.Components.Buildings;

/// <summary>The building is unlocked when the resources on its ground are gone.</summary>
[Game(45)]
public sealed class UnlockBuildingByDestroyResourcesComponent : IEntityComponent
{
    public OcUnlockBuildingByDestroyResources Value = null!;
}
