using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Keeps a building locked until the resources on its ground are gone.</summary>
public sealed class OcUnlockBuildingByDestroyResources(params IReadOnlyList<CollectedResource> resources) : ObjectComponent
{
    /// <summary>Those that are still there.</summary>
    public IEnumerable<CollectedResource> Resources => resources.Where(static resource => !resource.IsGone);

    /// <summary>Covers the plot until the building is unlocked.</summary>
    public Link<SceneObject> HiddenDuringConstructionRoot { get; init; }

    public bool IsAllResourcesCollected => !Resources.Any(static resource => resource.CanCollect);

    protected override void Init()
    {
        base.Init();
        Entity.AddUnlockBuildingByDestroyResources(this);
    }
}
