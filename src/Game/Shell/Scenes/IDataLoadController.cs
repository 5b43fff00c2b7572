using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Starts what a scene is there for.</summary>
public interface IDataLoadController
{
    Observable<SceneLoadedDto> OnSceneLoad { get; }

    /// <summary>The objects of the level; none before they were handed out.</summary>
    SceneLoadedDto? SceneLoadedData { get; }

    void CompleteSceneLoad(Action? complete);
}
