/*
 * Destroys the scene objects whose guid the save lists as gone, takes them out of the scene data's
 * list, and then saves.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Shell;

namespace Keepshore.Game.Ecs.World;

/// <summary>Removes the objects that the save remembers as gone, before they get an entity.</summary>
public sealed class ClearSaveDestroyedMapGuidSystem(IGameDataController data) : ISceneDataLoad
{
    public void SetSceneData(SceneLoadedDto sceneData)
    {
        if (sceneData.entityPresents is not { } presents)
            return;
        var gone = data.CurrentGameData.LevelVo.DestroyedWoGuids ?? [];
        int at = 0;
        while (at < presents.Count)
        {
            if (!presents[at].TryGetComponentValue(out SaveDestroyedMapGuidValues? values) || !gone.Contains(values.mapGuid.Guid))
            {
                at++;
                continue;
            }
            presents[at].Object.Destroy();
            // The last element fills the gap, which changes the order. The index stays where it
            // is, because the moved element hasn't been checked yet.
            presents[at] = presents[^1];
            presents.RemoveAt(presents.Count - 1);
        }
        data.Save();
    }
}
