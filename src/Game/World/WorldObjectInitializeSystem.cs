using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.World;

/// <summary>Gives every object placed in the level its entity.</summary>
public sealed class WorldObjectInitializeSystem(GameContext context) : ISceneDataLoad
{
    public void SetSceneData(SceneLoadedDto sceneData)
    {
        foreach (var present in sceneData.entityPresents ?? [])
            present.Link(context.CreateEntity());
    }
}
