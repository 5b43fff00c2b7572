/*
 * Turns the mission streams into analytics events and keeps battle counters in the save.
 * Initialize sets up the subscriptions, which last as long as the injected lifetime. Battles and
 * lost travels only change the counters, while mission changes send events at once, mostly with
 * the parameters that Describe builds.
 */
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Progression.Missions;

/// <summary>Reports the start and end of missions to the analytics, and counts the battles of each.</summary>
public sealed class MissionAnalytics(
    SignalBus signals, IMissionsController missions, IBattleController battle, LevelAnalytics levels, ProgressReport progress, IGameDataController data,
    Lifetime lifetime) : IInitializable
{
    private GameDataVo Save => data.CurrentGameData;

    public void Initialize()
    {
        signals.GetStream<SignalBattleComplete>().Subscribe(signal => CountBattle(signal.IsWin)).TiedTo(lifetime);
        // Without a counter object in the save, nothing is counted here or in CountBattle.
        battle.OnTravelLose.Subscribe(_ => Save.MissionAnalyticsData?.DeathCount += 1).TiedTo(lifetime);
        missions.OnCurrentMissionChange.Subscribe(BeginMission).TiedTo(lifetime);
        // In analytics, this name stands for the end of a mission, whatever its result.
        missions.OnCurrentMissionComplete.Where(static mission => !mission.IsMockMission)
            .Subscribe(mission => signals.SendAnalytics("mission_Failed", [.. Describe(mission), ("mission_params", progress.ToJson())])).TiedTo(lifetime);
        // Replacements aren't filtered out here, so skipping one sends only this event, while
        // skipping a regular mission sends the end event first and then this one.
        missions.OnCurrentMissionSkipped.Subscribe(mission => signals.SendAnalytics("mission_skipped", Describe(mission))).TiedTo(lifetime);
    }

    private void CountBattle(bool isWin)
    {
        if (Save.MissionAnalyticsData is not { } counts)
            return;
        // Without a win, the signal reports a death of the hero.
        if (isWin)
            counts.CastleCount++;
        else
            counts.HeroDeathCount++;
    }

    private void BeginMission(Mission mission)
    {
        if (mission.IsMockMission)
            signals.SendAnalytics("mission_replaced", ("mission_type", mission.OriginalMissionParams!),
                ("mission_type_second", mission.MissionData.GetAnalyticsParams()));
        else
            signals.SendAnalytics("mission_started", Describe(mission));
    }

    /// <summary>
    /// A replacement is reported under the type of the mission that waits for it. The number counts
    /// from 1, so index 0 is sent as 1.
    /// </summary>
    private (string, object)[] Describe(Mission mission)
        => [("mission_type", mission.OriginalMissionParams ?? mission.MissionData.GetAnalyticsParams()), ("mission_number", Save.MissionIndex + 1),
            levels.Level];
}
