/*
 * Links the objects of a level scene with the services. Find reads the level's data from its
 * LevelSceneConfig; HandOut takes such data, switches off the island gates, passes the data to the
 * receivers and last injects services into the scene's own objects.
 */
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Ecs.Views;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Hands out the objects of a level to the services, and the services to the objects.</summary>
public sealed class LevelObjects(IServices services, Lazy<IReadOnlyList<ISceneDataLoad>> receivers, Scene scene, LevelSwitch levels)
{
    /// <exception cref="InvalidOperationException">The scene is not a level.</exception>
    public SceneLoadedDto Find()
        => scene.Find<LevelSceneConfig>()?.SceneLoadedData ?? throw new InvalidOperationException($"{levels.Active} has no {nameof(LevelSceneConfig)}");

    public void HandOut(SceneLoadedDto level)
    {
        foreach (var gate in scene.FindAll<OcOpenIsland>(alsoInactive: true))
            gate.Activate(false);
        // The list is lazy, so the receivers are first asked for here. They hold the level data
        // before Inject gives any object its services.
        foreach (var receiver in receivers.Value)
            receiver.SetSceneData(level);
        Inject(level);
    }

    private void Inject(SceneLoadedDto level)
    {
        foreach (var component in scene.FindAll<InjectedSceneComponent>(alsoInactive: true))
            services.Inject(component);
        // Buildings come from the level data, not from a search of the scene.
        foreach (var building in level.buildings)
            services.Inject(building);
        foreach (var injector in scene.FindAll<ObjectComponentInjector>(alsoInactive: true))
            services.Inject(injector);
    }
}
