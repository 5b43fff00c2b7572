/*
 * Destroys the scene objects listed for a building's level once the building reaches it. The
 * system reacts when the role's component is added to an entity, subscribes to the building's
 * later level-ups and then clears the lists of the levels it already has.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Objects;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;
using R3;

namespace Keepshore.Game.Buildings.Castle;

/// <summary>Clears the way of buildings that grow.</summary>
public sealed class ResourcesDestroyByLevelUpAddedReactiveSystem(GameContext context) : ReactiveSystem<GameEntity>(context)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.ResourcesDestroyByLevelUp.Added);

    /// <summary>
    /// Execute reads both the role and the building view, so an entity lacking either is passed
    /// over.
    /// </summary>
    protected override bool Filter(GameEntity entity) => entity is { HasResourcesDestroyByLevelUp: true, HasBuildingView: true, IsDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var (building, lists) = (entity.BuildingView.BuildingView, entity.ResourcesDestroyByLevelUp.Data.ResourcesDestroyByLevel);
            building.OnLevelUp.Subscribe(level => Clear(lists, level)).TiedTo(building);
            // Catches up on levels reached before the subscription: a building at level 3 clears
            // lists 1, 2 and 3, one at level 0 none.
            for (int level = 1; level <= building.Level; level++)
                Clear(lists, level);
        }
    }

    private static void Clear(IReadOnlyDictionary<int, IReadOnlyList<SceneObject>> lists, int level)
    {
        // A level without a list clears nothing.
        foreach (var item in lists.GetValueOrDefault(level) ?? [])
            item.Destroy();
    }
}

/// <summary>Clears away what lies in the building's way when it reaches a level.</summary>
public sealed class OcResourcesDestroyByLevelUp : Role<OcResourcesDestroyByLevelUp, ResourcesDestroyByLevelUpComponent>
{
    public IReadOnlyDictionary<int, IReadOnlyList<SceneObject>> ResourcesDestroyByLevel { get; init; } = new Dictionary<int, IReadOnlyList<SceneObject>>();
}

[Game(33)]
public sealed class ResourcesDestroyByLevelUpComponent : DataComponent<OcResourcesDestroyByLevelUp>;
