using Keepshore.Engine.Assets;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Services.Scenes;

/// <summary>Knows the current scene, opens others, and remembers what happens once per run.</summary>
public interface ISceneController
{
    /// <summary>Whether <c>RemoteTables</c> has applied the remote settings in this run.</summary>
    bool IsApplyRemoteData { get; set; }

    /// <summary>True from the loading of the save until the first level of the run has started.</summary>
    bool IsFirstGameInit { get; set; }

    /// <summary>Index of the island to which the player sailed last in this run.</summary>
    int LastLevelIndex { get; }

    /// <summary>Index of the island to capture next. It changes when the player wins there, before the journey ends.</summary>
    int CurrentLevelIndex { get; }

    int CurrentLevelIndexForAnalytics { get; }

    /// <summary>Name of the current scene.</summary>
    string GetLastLevelName { get; }

    bool IsTravelLevel { get; }

    /// <summary>Whether another scene is about to replace the current one, in which the game still runs.</summary>
    bool IsLeaving { get; }

    /// <summary>Opens the home level, like <see cref="LoadGameLevel"/>.</summary>
    void Restart();

    void LoadTravelLevel(int index);

    IReadOnlyList<string> GetAllGameScenesInBuild();

    void LoadLevel(string name);

    void LoadGameLevel();

    /// <summary>Opens any level by its name. The player comes to an island as from the map.</summary>
    void Visit(string name);

    /// <summary>Changes the save. After the last island, the first one follows.</summary>
    void SetCurrentLevelIndex(int index);

    /// <summary>Returns the scenes of the islands, in the order of travel.</summary>
    IReadOnlyList<string> GetSceneOrder();
}

/// <inheritdoc cref="ISceneController"/>
public sealed class SceneController(
    GameConfig config, IGameDataLoadController save, LevelTransition transition, LevelSwitch levels, AssetStore assets, TweenSystem tweens, Clock clock,
    Lifetime lifetime, Log log)
    : ISceneController, IReset
{
    /// <summary>Nothing is drawn while a level is built. The window may run six steps before it draws the clouds, so the change waits for seven.</summary>
    private const float CoverDelay = 7 * Clock.StepLength;

    /// <summary>Name of the scene that is being opened; null when there is none.</summary>
    private string? _next;

    public bool IsApplyRemoteData { get; set; }
    public bool IsFirstGameInit { get; set; }
    public int LastLevelIndex { get; private set; }
    public int CurrentLevelIndex => InOrder(save.CurrentGameData?.GameDataVo.LastLevelIndex ?? 0);
    public int CurrentLevelIndexForAnalytics => CurrentLevelIndex + 1;
    public string GetLastLevelName => levels.Active;
    public bool IsTravelLevel => SceneNames.IsTravel(levels.Active);
    public bool IsLeaving => _next is not null;
    public bool IsMainLevel => SceneNames.IsHome(levels.Active);

    public void Restart() => LoadGameLevel();

    public void LoadGameLevel() => Travel(SceneNames.Home);

    public void LoadTravelLevel(int index)
    {
        var order = GetSceneOrder();
        if (order.Count > 0)
        {
            LastLevelIndex = InOrder(index);
            Travel(SceneNames.NameOf(order[LastLevelIndex]));
            return;
        }
        log.Warning($"{nameof(SceneController)} error : scenesOrder in GameConfig empty");
        var all = GetAllGameScenesInBuild();
        Travel(all[(all.ToList().IndexOf(levels.Active) + 1) % all.Count]);
    }

    /// <summary>Opens one scene at a time. A request during a change replaces its destination.</summary>
    public void LoadLevel(string name)
    {
        log.Info($"<color=cyan>[LoadingTimeMonitor]</color> start LoadLevel {name} : {clock.Realtime} : {clock.Frame}");
        bool isChanging = _next is not null;
        _next = name;
        if (isChanging)
            return;
        tweens.RealDelay(CoverDelay + transition.Close(IsMainLevel || IsTravelLevel, SceneNames.IsHome(name)), Arrive).TiedTo(lifetime);
    }

    public void Visit(string name)
    {
        int island = GetSceneOrder().Select(SceneNames.NameOf).ToList().IndexOf(name);
        if (island < 0)
            LoadLevel(name);
        else
            LoadTravelLevel(island);
    }

    public IReadOnlyList<string> GetSceneOrder() => config.GetIslandsTableData().SceneOrder;

    public IReadOnlyList<string> GetAllGameScenesInBuild()
        => [.. assets.NamesIn(LevelSwitch.Folder).Where(static name => name is not (SceneNames.Start or SceneNames.Loading))];

    public void SetCurrentLevelIndex(int index) => save.CurrentGameData?.GameDataVo.LastLevelIndex = InOrder(index);

    public void Reset() => LoadGameLevel();

    /// <summary>The save or the caller may name an island that is not in the order of travel.</summary>
    private int InOrder(int index) => index >= 0 && index < GetSceneOrder().Count ? index : 0;

    private void Travel(string name)
    {
        LoadLevel(name);
        transition.PlayStartSound();
    }

    private void Arrive()
    {
        log.Info($"<color=cyan>[LoadingTimeMonitor]</color> start SceneActivation {_next} : {clock.Realtime} : {clock.Frame}");
        levels.Load(_next!);
        _next = null;
    }
}
