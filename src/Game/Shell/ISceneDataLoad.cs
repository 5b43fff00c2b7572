namespace Keepshore.Game.Shell;

/// <summary>Gets the objects placed in a level before anything else of the level begins.</summary>
public interface ISceneDataLoad
{
    void SetSceneData(SceneLoadedDto sceneData);
}
