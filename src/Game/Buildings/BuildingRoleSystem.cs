/*
 * Collects entities that gain the role's component and passes the building and role of each to
 * SetUp, which a subclass supplies.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Buildings;

/// <summary>Sets up each building with a certain role when it is added to the level.</summary>
public abstract class BuildingRoleSystem<TRole, TComponent>(GameContext context)
    : ReactiveSystem<GameEntity>(context.Collect(Matcher<GameEntity>.AllOf(GameLookup<TComponent>.Index).Added)) where TRole : class where TComponent
    : DataComponent<TRole>
{
    /// <summary>
    /// Execute reads view and component unchecked, so both must still be there. Only adding the
    /// component triggers collection; a view that comes after this check doesn't bring the entity
    /// back.
    /// </summary>
    protected sealed override bool Filter(GameEntity entity)
        => entity is { HasBuildingView: true, IsDestroyed: false } && entity.Has(GameLookup<TComponent>.Index);

    protected sealed override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
            SetUp(entity.Building, entity.Get<TComponent>(GameLookup<TComponent>.Index).Data);
    }

    protected abstract void SetUp(BuildingView building, TRole role);
}
