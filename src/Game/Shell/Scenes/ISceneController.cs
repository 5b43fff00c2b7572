namespace Keepshore.Game.Shell.Scenes;

/// <summary>Knows which scene is played, leads to the next one, and remembers what happens once in a run.</summary>
public interface ISceneController
{
    /// <summary>Remote settings were taken over in this run.</summary>
    bool IsApplyRemoteData { get; set; }

    /// <summary>True until the first level of the run has started.</summary>
    bool IsFirstGameInit { get; set; }

    /// <summary>The place of the latest journey in the order of travel.</summary>
    int LastLevelIndex { get; }

    /// <summary>The journey that is due next.</summary>
    int CurrentLevelIndex { get; }

    int CurrentLevelIndexForAnalytics { get; }

    /// <summary>The name of the scene that is played.</summary>
    string GetLastLevelName { get; }

    bool IsTravelLevel { get; }

    void Restart();

    void LoadTravelLevel(int index);

    IReadOnlyList<string> GetAllGameScenesInBuild();

    void LoadLevel(string name);

    void LoadGameLevel();

    void SetCurrentLevelIndex(int index);

    IReadOnlyList<string> GetSceneOrder();
}
