using Keepshore.Engine.Cameras;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Characters;

/// <summary>The objects placed in a level. All receivers share the same lists.</summary>
public sealed class SceneLoadedDto
{
    public List<Ground> navigationSurfaces = [];
    public List<CharacterView> characters = [];

    /// <summary>The buildings on active objects, whether built or not. Those that appear during play are added.</summary>
    public List<BuildingView> buildings = [];

    public List<CollectedResource> collectedResources = [];
    public List<VirtualCamera> virtualCameras = [];
    public List<EntityPresent> entityPresents = [];
    public LevelSceneConfig? LevelSceneConfig;

    /// <summary>Lists the objects of a level, in the order of its tree.</summary>
    public static SceneLoadedDto Of(SceneObject level) => new()
    {
        navigationSurfaces = level.FindAll<Ground>(),
        characters = level.FindAll<CharacterView>(),
        buildings = level.FindAll<BuildingView>(),
        collectedResources = level.FindAll<CollectedResource>(alsoInactive: true),
        virtualCameras = level.FindAll<VirtualCamera>(alsoInactive: true),
        entityPresents = level.FindAll<EntityPresent>(alsoInactive: true),
    };
}

/// <summary>Receives the objects placed in a level, after the services were initialized and before the save is applied.</summary>
public interface ISceneDataLoad
{
    void SetSceneData(SceneLoadedDto sceneData);
}

/// <summary>A component that exists in a level from the start, and gets its services before the save is applied.</summary>
public abstract class InjectedSceneComponent : Component;
