/*
 * Adds the guid of each newly destroyed entity to the list in the save.
 * ClearSaveDestroyedMapGuidSystem reads that list when scene data arrives and removes the same
 * objects again.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Data;

namespace Keepshore.Game.Ecs.World;

/// <summary>Lets the save remember which objects are gone.</summary>
public sealed class SaveDestroyedMapGuidSystem(GameContext context, IGameDataController data) : ReactiveSystem<GameEntity>(context)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

    protected override bool Filter(GameEntity entity) => entity.HasSaveDestroyedMapGuid && entity.IsDestroyed;

    protected override void Execute(List<GameEntity> entities)
    {
        var gone = data.CurrentGameData.LevelVo.DestroyedWoGuids ??= [];
        int known = gone.Count;
        foreach (var entity in entities)
        {
            string guid = entity.SaveDestroyedMapGuid.Values.mapGuid.Guid;
            if (!gone.Contains(guid))
                gone.Add(guid);
        }
        // The list only grows here, so a higher count means a new guid. A batch of known ones
        // causes no save.
        if (gone.Count > known)
            data.Save();
    }
}
