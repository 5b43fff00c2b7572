/*
 * Keeps destroyed objects from coming back, using the guids in DestroyedWoGuids of the current
 * level's save data. During play, one system adds the guid of each entity that has
 * SaveDestroyedMapGuid and is marked as destroyed; when a scene loads, the other destroys the
 * objects whose guid is listed. An object is recognised only if its guid is the same at every
 * load.
 */
using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Ecs;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Inventory.Finds;

/// <summary>Records destroyed objects in the save, so that they don't return.</summary>
public sealed class SaveDestroyedMapGuidSystem(GameContext context, IGameDataController data) : CleanupReactiveSystem<GameEntity>(context)
{
    protected override Collector<GameEntity> GetTrigger(Context<GameEntity> context) => context.Collect(GameMatcher.Destroyed.Added);

    protected override bool Filter(GameEntity entity) => entity.HasSaveDestroyedMapGuid && entity.IsDestroyed;

    protected override void Execute(List<GameEntity> entities)
    {
        var gone = data.CurrentGameData.LevelVo.DestroyedWoGuids;
        // The count only grows when a guid is new, so a batch of known guids causes no save.
        int known = gone.Count;
        foreach (var entity in entities)
        {
            string guid = entity.SaveDestroyedMapGuid.Values.mapGuid.Guid;
            if (!gone.Contains(guid))
                gone.Add(guid);
        }
        if (gone.Count > known)
            data.Save();
    }
}

[Game(66)]
public sealed class SaveDestroyedMapGuidComponent : EpComponent<SaveDestroyedMapGuidValues>
{
    public override string ToString() => $"SaveWhenDestroy: {Values.mapGuid.Guid}";
}

/// <summary>The key that identifies the object in the save.</summary>
public sealed class SaveDestroyedMapGuidValues
{
    public MapGuid mapGuid = null!;
}

/// <summary>Removes the objects that the save lists as destroyed, before they get an entity.</summary>
public sealed class ClearSaveDestroyedMapGuidSystem(IGameDataController data) : ISceneDataLoad
{
    public void SetSceneData(SceneLoadedDto sceneData)
    {
        var (presents, gone) = (sceneData.entityPresents, data.CurrentGameData.LevelVo.DestroyedWoGuids);
        int index = 0;
        while (index < presents.Count)
        {
            if (!presents[index].TryGetComponentValue(out SaveDestroyedMapGuidValues? values) || !gone.Contains(values.mapGuid.Guid))
            {
                index++;
                continue;
            }
            // The last entry fills the gap and index stays, because that entry is still unchecked.
            // With [A, B, C] and A gone, the list becomes [C, B] and C is tested next. The list
            // therefore loses its order.
            presents[index].Object.Destroy();
            presents[index] = presents[^1];
            presents.RemoveAt(presents.Count - 1);
        }
        data.Save();
    }
}
