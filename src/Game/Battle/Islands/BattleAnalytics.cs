/*
 * Turns game signals and mission events into named analytics events with key-value parameters.
 * Initialize wires the handlers once, and they all end with the lifetime; every event leaves
 * through Send, which fires it on the signal bus for others to deliver. Handlers share the level
 * timer, the cached island number and the save, where they also keep the virtual level counter and
 * the counts for the current mission. BeginLevel has to run before the other level handlers, since
 * it starts the timer and, on islands, fixes the number that later events repeat.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Lessons;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Analytics;
using Keepshore.Game.Shell.Scenes;
using Newtonsoft.Json;
using R3;

namespace Keepshore.Game.Battle.Islands;

/// <summary>Reports the start and end of levels and missions to the analytics.</summary>
public sealed class BattleAnalytics(
    SignalBus signals, GameConfig config, ISceneController scenes, IApplicationState state, IBattleController battle, IGameDataController data, IMissionsController missions,
    IBuildingsProvider buildings, ICharactersController characters, IPlayerService players, IInventoryItemsProvider inventory, ISkinsController skins, TweenSystem tweens, Lifetime lifetime) : IInitializable
{
    /// <summary>Buildings whose levels show how far the town has developed.</summary>
    private static readonly string[] Landmarks = ["Castle", "BuildingTradeTent", "BuildingWoodcutter", "BuildingSquad1", "BuildingSquad2", "BuildingSquad3", "BuildingBallista"];

    private Tween _levelTimer;
    /// <summary>
    /// Whole seconds only: a level that ends after 3.7 seconds reports 3.
    /// </summary>
    private int _seconds;

    /// <summary>The island of this journey. After a victory, the current level index already names the next one.</summary>
    private int? _level;

    /// <summary>
    /// Looked up on each access, so a handler writes to whichever save is current at that moment.
    /// </summary>
    private GameDataVo Save => data.CurrentGameData;

    /// <summary>
    /// The first read fixes the number for the life of this object. On an island that read is in
    /// BeginLevel, before BattleResult can advance the index.
    /// </summary>
    private (string, object) Level => ("level_num", _level ??= scenes.CurrentLevelIndexForAnalytics);

    private (string, object) Name => ("level_name", scenes.GetLastLevelName);

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => BeginLevel()).TiedTo(lifetime);
        signals.GetStream<SignalLevelComplete>().Subscribe(_ => CompleteLevel()).TiedTo(lifetime);
        // A lost island doesn't come this way: BattleController.Lose raises OnTravelLose instead,
        // which LoseLevel handles.
        signals.GetStream<SignalBattleComplete>().Subscribe(signal => CountBattle(signal.IsWin)).TiedTo(lifetime);
        battle.OnTravelLose.Subscribe(_ => LoseLevel()).TiedTo(lifetime);
        state.OnPause.Subscribe(Pause).TiedTo(lifetime);
        missions.OnCurrentMissionChange.Subscribe(BeginMission).TiedTo(lifetime);
        missions.OnCurrentMissionComplete.Where(static mission => !mission.IsMockMission).Subscribe(mission
            => Send("mission_Failed", [.. Describe(mission), ("mission_params", GetMissionCompleteAnalyticsParams())])).TiedTo(lifetime);
        missions.OnCurrentMissionSkipped.Subscribe(mission => Send("mission_skipped", Describe(mission))).TiedTo(lifetime);
    }

    private void BeginLevel()
    {
        _levelTimer = tweens.Sequence().InRealTime().TiedTo(lifetime).Wait(1).Call(() => _seconds++).Loop();
        // Stands before the island check, so a first start at home is reported too.
        if (scenes.IsFirstGameInit)
        {
            Send("level_start_advance", ("level_player_virtual", Save.LevelPlayerVirtual));
            Send("application_loaded");
        }
        if (!scenes.IsTravelLevel)
            return;
        // Counts islands started, whether won or lost. With 4 in the save, level_start_advance
        // above reports 4, while the events at the end of this island report 5. The save is
        // requested afterwards, so that it includes the new number.
        Save.LevelPlayerVirtual++;
        Send("LevelStarted", Level, Name);
        signals.Fire(new SignalSaveGame());
    }

    private void CompleteLevel()
    {
        _levelTimer.Kill();
        Send("level_complete", Level, ("time_spent", _seconds));
        if (!scenes.IsTravelLevel)
            return;
        Send("LevelComplete", Level, Name);
        Send("level_complete_advance", ("tag", "IslandComplete"), ("level_player_virtual", Save.LevelPlayerVirtual), ("extra", "Level complete:" + scenes.GetLastLevelName));
    }

    private void CountBattle(bool isWin)
    {
        if (Save.MissionAnalyticsData is not { } counts)
            return;
        if (isWin)
            counts.CastleCount++;
        else
            counts.HeroDeathCount++;
    }

    private void LoseLevel()
    {
        Save.MissionAnalyticsData?.DeathCount += 1;
        // With missions off, the event names the island. With missions on, it describes the
        // current mission, and is left out if there is no data for the saved index. LevelFailed
        // follows in all three cases.
        if (!config.missionsEnable)
            Send("fail_advanced", ("level_player_virtual", Save.LevelPlayerVirtual), ("extra", "Failed " + scenes.GetLastLevelName));
        else if (missions.HasMissionData(config.GetMissionsData().MissionsDatas, Save.MissionIndex, out var mission))
            Send("fail_advanced", ("mission_type", mission.GetAnalyticsParams()), ("mission_number", Save.MissionIndex + 1), Level);
        Send("LevelFailed", Level, Name, ("cause", "ArmyDeathTimeout"));
    }

    /// <summary>
    /// Keeps the time spent in a pause out of time_spent.
    /// </summary>
    private void Pause(bool isPaused)
    {
        if (isPaused)
            _levelTimer.Pause();
        else
            _levelTimer.Resume();
    }

    private void BeginMission(Mission mission)
    {
        // A mock mission must carry OriginalMissionParams, since both the old and the new type are
        // reported.
        if (mission.IsMockMission)
            Send("mission_replaced", ("mission_type", mission.OriginalMissionParams!), ("mission_type_second", mission.MissionData.GetAnalyticsParams()));
        else
            Send("mission_started", Describe(mission));
    }

    /// <summary>
    /// Prefers the original type, so skipping a replaced mission is reported under the type it
    /// replaced. The number comes from the save, not from the mission, and starts at 1 for index 0.
    /// </summary>
    private (string, object)[] Describe(Mission mission)
        => [("mission_type", mission.OriginalMissionParams ?? mission.MissionData.GetAnalyticsParams()), ("mission_number", Save.MissionIndex + 1), Level];

    private string GetMissionCompleteAnalyticsParams()
    {
        var values = new Dictionary<string, object>();
        foreach (string id in Landmarks)
        {
            // A landmark without a view is left out, whereas upgrade levels below fall back to 0
            // when there is no hero.
            if (buildings.GetBuildingViewById(id) is { } building)
                values[id] = building.Level;
        }
        foreach (var (name, track) in ((string, EUpgradeSequenceType)[])
            [("player_attack_lvl", EUpgradeSequenceType.Damage), ("player_health_lvl", EUpgradeSequenceType.Health), ("player_axepower_lvl", EUpgradeSequenceType.ObjectsDamage)])
            values[name] = characters.PlayerMain?.GetUpgradeLevelByType(track) ?? 0;
        values["general_lvl"] = players.Player.Level.CurrentValue;
        if (Save.MissionAnalyticsData is { } counts)
        {
            values["death_count"] = counts.DeathCount;
            values["hero_death_count"] = counts.HeroDeathCount;
            values["castle_count"] = counts.CastleCount;
            // Read directly rather than through Level, so after a victory on island 3 it can
            // already be 4.
            values["castle_win"] = scenes.CurrentLevelIndex;
            values["buildings"] = counts.BuildingsBuilds ?? [];
            values["upgrades"] = counts.BuildingsUpgrade ?? [];
        }
        values["equipped_items"] = inventory.GetEquipItemsForAnalytics();
        values["skin"] = skins.GetCurrentSkinId();
        return JsonConvert.SerializeObject(values);
    }

    private void Send(string name, params ReadOnlySpan<(string Key, object Value)> parameters)
    {
        // A new dictionary for each event, as the span can't outlive the call. If a key occurs
        // twice, the later value wins.
        var values = new Dictionary<string, object>();
        foreach (var (key, value) in parameters)
            values[key] = value;
        signals.Fire(new SignalAnalyticsCustomSend(name, values));
    }
}
