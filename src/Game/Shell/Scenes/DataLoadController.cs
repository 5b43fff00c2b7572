using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Services.Sounds;

namespace Keepshore.Game.Shell.Scenes;

/// <summary>Loads the save, and starts the work of each scene.</summary>
public interface IDataLoadController
{
    Observable<SceneLoadedDto> OnSceneLoad { get; }

    /// <summary>The objects of the level; null until it has loaded.</summary>
    SceneLoadedDto? SceneLoadedData { get; }

    /// <param name="complete">Called when the services have the level's objects, before a save is requested.</param>
    void CompleteSceneLoad(Action? complete);
}

/// <summary>Opens another level than the home island when the game begins, for whoever works on it.</summary>
public interface IFirstLevel
{
    /// <summary>Called when the save is loaded.</summary>
    void Open();
}

/// <summary>
/// In the start scene it loads the save and opens the home level. In a level it is initialized last: it hands out the level's objects and then
/// applies the save.
/// </summary>
public sealed class DataLoadController(
    SignalBus signals, LevelObjects objects, IGameDataController data, IGameDataLoadController loaded, ISceneController scenes, ISoundController sounds,
    GameConfig config, Clock clock, Log log, IFirstLevel? first = null) : IDataLoadController, IInitializable
{
    private readonly Subject<SceneLoadedDto> _onSceneLoad = new();

    public Observable<SceneLoadedDto> OnSceneLoad => _onSceneLoad;
    public SceneLoadedDto? SceneLoadedData { get; private set; }

    public void Initialize()
    {
        log.Info($"<color=cyan>[LoadingTimeMonitor]</color> {nameof(DataLoadController)} Initialize {clock.Realtime} : {clock.Frame}");
        if (loaded.CurrentGameData is null)
            data.LoadLocalData(null);
        if (scenes.GetLastLevelName == SceneNames.Start)
            StartGame();
        else
            CompleteSceneLoad(data.ApplyGameData);
    }

    public void CompleteSceneLoad(Action? complete)
    {
        sounds.PlayMusicTrack(scenes.IsTravelLevel ? config.battleTheme : config.mainTheme);
        SceneLoadedData = objects.Find();
        objects.HandOut(SceneLoadedData);
        _onSceneLoad.OnNext(SceneLoadedData);
        complete?.Invoke();
        signals.Fire(new SignalSaveGame());
    }

    private void StartGame()
    {
        int count = ++data.CurrentGameData.LaunchCount;
        signals.SendAnalytics("game_start", ("count", count));
        if (first is null)
            scenes.LoadGameLevel();
        else
            first.Open();
        scenes.IsFirstGameInit = true;
    }
}
