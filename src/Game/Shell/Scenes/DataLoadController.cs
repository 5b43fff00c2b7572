using Keepshore.Engine.Composition;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs.Views;
using Keepshore.Game.Progression.Tutorial;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Sounds;
using R3;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Starts the work of each scene.</summary>
public interface IDataLoadController
{
    Observable<SceneLoadedDto> OnSceneLoad { get; }

    /// <summary>The objects of the level; null until they have been handed out.</summary>
    SceneLoadedDto? SceneLoadedData { get; }

    void CompleteSceneLoad(Action? complete);
}

/// <summary>
/// Initializes last. In the start scene it loads the save and opens the home level. In a level it hands out the objects, injects their services and has the save
/// applied, in this order.
/// </summary>
public sealed class DataLoadController(
    SignalBus signals,
    IServices services,
    IGameDataController data,
    Lazy<IReadOnlyList<ISceneDataLoad>> receivers,
    ISceneController scenes,
    ISoundController sounds,
    GameConfig config,
    Scene scene,
    Clock clock,
    Log log) : IDataLoadController, IInitializable
{
    private readonly Subject<SceneLoadedDto> _onSceneLoad = new();

    public Observable<SceneLoadedDto> OnSceneLoad => _onSceneLoad;

    public SceneLoadedDto? SceneLoadedData { get; private set; }

    private bool IsStart => scenes.GetLastLevelName == SceneNames.Start;

    public void Initialize()
    {
        log.Info($"<color=cyan>[LoadingTimeMonitor]</color> {nameof(DataLoadController)} Initialize {clock.Realtime} : {clock.Frame}");
        if (IsStart)
            data.LoadLocalData(_ => StartGame());
        else if (data.CurrentGameData is null)
            data.LoadLocalData(_ => CompleteSceneLoad(data.ApplyGameData));
        else
            CompleteSceneLoad(data.ApplyGameData);
    }

    public void CompleteSceneLoad(Action? complete)
    {
        services.Get<IInputProvider>().ShowInput(false);
        sounds.PlayMusicTrack(scenes.IsTravelLevel ? config.battleTheme : config.mainTheme);
        foreach (var island in scene.FindAll<OcOpenIsland>(alsoInactive: true))
            island.Activate(false);
        var level = scene.Find<LevelSceneConfig>() ?? throw new InvalidOperationException($"{scenes.GetLastLevelName} has no {nameof(LevelSceneConfig)}");
        SceneLoadedData = level.SceneLoadedData;
        foreach (var receiver in receivers.Value)
            receiver.SetSceneData(SceneLoadedData);
        InjectScene(SceneLoadedData);
        _onSceneLoad.OnNext(SceneLoadedData);
        complete?.Invoke();
        signals.Fire(new SignalSaveGame());
    }

    private void StartGame()
    {
        int count = ++data.CurrentGameData.LaunchCount;
        signals.Fire(new SignalAnalyticsCustomSend("game_start", new Dictionary<string, object> { ["count"] = count }));
        scenes.LoadGameLevel();
        scenes.IsFirstGameInit = true;
    }

    private void InjectScene(SceneLoadedDto level)
    {
        foreach (var component in scene.FindAll<InjectedSceneComponent>(alsoInactive: true))
            services.Inject(component);
        foreach (var building in level.buildings)
            services.Inject(building);
        foreach (var alone in scene.FindAll<ObjectComponentInjector>(alsoInactive: true))
            services.Inject(alone);
        if (scene.Find<TutorialSceneController>() is { } tutorial)
            services.Inject(tutorial);
    }
}
