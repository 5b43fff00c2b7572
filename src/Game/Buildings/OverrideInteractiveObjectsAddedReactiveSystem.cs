/*
 * Passes the regrow time for a building's level to the interactive objects under its look. Execute
 * handles an entity when it gains the times, and its subscription repeats Apply after each look
 * change, which can bring in new copies.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy;
using Keepshore.Game.Ecs;
using R3;

namespace Keepshore.Game.Buildings;

/// <summary>Tells things on a building how fast they grow back, whenever its look has changed.</summary>
public sealed class OverrideInteractiveObjectsAddedReactiveSystem(GameContext context) : ReactiveSystem<GameEntity>(context)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.OverrideInteractiveObjects.Added);

    protected override bool Filter(GameEntity entity) => entity is { HasOverrideInteractiveObjects: true, HasBuildingView: true, IsDestroyed: false };

    protected override void Execute(List<GameEntity> entities)
    {
        foreach (var entity in entities)
        {
            var (building, times) = (entity.BuildingView.BuildingView, entity.OverrideInteractiveObjects.Data);
            building.LevelView?.OnLevelUpdate.Subscribe(_ => Apply(building, times)).TiedTo(building);
            // The stream doesn't replay the current level, so the look already on show is handled
            // here.
            Apply(building, times);
        }
    }

    private static void Apply(BuildingView building, OcOverrideInteractiveObjects times)
    {
        // With times 30 and 20, level 3 gets 20, while level 0 changes nothing.
        if (!times.HasOverrideData(building.Level, out float repairTime))
            return;
        // Hidden objects are included because a later level may show them.
        foreach (var thing in building.LevelView?.Object.FindAll<InteractiveObject>(alsoInactive: true) ?? [])
            thing.OverrideInteractiveObjectData(repairTime);
    }
}
