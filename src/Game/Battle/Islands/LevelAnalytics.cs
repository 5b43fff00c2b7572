/*
 * Sends analytics events when a level starts, is completed or is lost on a journey. Initialize
 * ties one handler to each of these. BeginLevel starts the stopwatch whose seconds CompleteLevel
 * reports, and raises the saved LevelPlayerVirtual that the later events carry. Levels at home
 * send only the general events and leave that counter alone.
 */
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Reports the start and end of levels to the analytics.</summary>
public sealed class LevelAnalytics(
    SignalBus signals, GameConfig config, ISceneController scenes, IBattleController battle, IGameDataController data, StoryPosition story,
    LevelStopwatch stopwatch, Lifetime lifetime)
    : IInitializable
{
    /// <summary>
    /// Null until Level is first read, then fixed for the lifetime of this object: an island that
    /// starts as 3 is still reported as 3 on completion.
    /// </summary>
    private int? _level;

    /// <summary>Number of the island of this journey, or at home of the next one. It is kept because a victory changes the current level index.</summary>
    public (string, object) Level => ("level_num", _level ??= scenes.CurrentLevelIndexForAnalytics);

    private GameDataVo Save => data.CurrentGameData;

    private (string, object) Name => ("level_name", scenes.GetLastLevelName);

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => BeginLevel()).TiedTo(lifetime);
        signals.GetStream<SignalLevelComplete>().Subscribe(_ => CompleteLevel()).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => LoseLevel()).TiedTo(lifetime);
    }

    private void BeginLevel()
    {
        stopwatch.Start();
        if (scenes.IsFirstGameInit)
        {
            // Sent before the counter rises below: with 5 in the save, this event carries 5, and
            // the end of the same island reports 6.
            signals.SendAnalytics("level_start_advance", ("level_player_virtual", Save.LevelPlayerVirtual));
            signals.SendAnalytics("application_loaded");
        }
        if (!scenes.IsTravelLevel)
            return;
        // Counts starts of islands, whether won or not, so repeating an island raises it again.
        Save.LevelPlayerVirtual++;
        signals.SendAnalytics("LevelStarted", Level, Name);
        signals.Fire(new SignalSaveGame());
    }

    private void CompleteLevel()
    {
        stopwatch.Stop();
        signals.SendAnalytics("level_complete", Level, ("time_spent", stopwatch.Seconds));
        if (!scenes.IsTravelLevel)
            return;
        signals.SendAnalytics("LevelComplete", Level, Name);
        signals.SendAnalytics(
            "level_complete_advance", ("tag", "IslandComplete"), ("level_player_virtual", Save.LevelPlayerVirtual),
                ("extra", "Level complete:" + scenes.GetLastLevelName));
    }

    private void LoseLevel()
    {
        // With missions enabled but no current story row, only LevelFailed is sent. The mission
        // number is reported from 1, so index 0 becomes 1.
        if (!config.missionsEnable)
            signals.SendAnalytics("fail_advanced", ("level_player_virtual", Save.LevelPlayerVirtual), ("extra", "Failed " + scenes.GetLastLevelName));
        else if (story.Row is { } mission)
            signals.SendAnalytics("fail_advanced", ("mission_type", mission.GetAnalyticsParams()), ("mission_number", Save.MissionIndex + 1), Level);
        signals.SendAnalytics("LevelFailed", Level, Name, ("cause", "ArmyDeathTimeout"));
    }
}
