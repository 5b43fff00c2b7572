using Keepshore.Game.Buildings;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Construction.Castle;

/// <summary>Removes the objects that are in the way of a building's new level.</summary>
public sealed class ResourcesDestroyByLevelUpAddedReactiveSystem(GameContext context)
    : BuildingRoleSystem<OcResourcesDestroyByLevelUp, ResourcesDestroyByLevelUpComponent>(context)
{
    protected override void SetUp(BuildingView building, OcResourcesDestroyByLevelUp role)
    {
        building.OnLevelUp.Subscribe(Clear).TiedTo(building);
        for (int level = 1; level <= building.Level; level++)
            Clear(level);

        void Clear(int level)
        {
            foreach (var item in role.ResourcesDestroyByLevel.GetValueOrDefault(level) ?? [])
                item.Destroy();
        }
    }
}

/// <summary>Lists the objects to remove when the building reaches a level.</summary>
public sealed class OcResourcesDestroyByLevelUp : Role<OcResourcesDestroyByLevelUp, ResourcesDestroyByLevelUpComponent>
{
    public IReadOnlyDictionary<int, IReadOnlyList<SceneObject>> ResourcesDestroyByLevel { get; init; } = new Dictionary<int, IReadOnlyList<SceneObject>>();
}

[Game(33)]
public sealed class ResourcesDestroyByLevelUpComponent : DataComponent<OcResourcesDestroyByLevelUp>;
