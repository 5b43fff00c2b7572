/*
 * Raises one saved counter for each new building or upgrade and sends two analytics events with
 * it. Both public methods go through Report first and then note the building's id in the mission's
 * record, if there is one.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Buildings;

/// <summary>Counts new buildings and upgrades, and reports them to the analytics.</summary>
public sealed class TownProgress(SignalBus signals, IGameDataController data)
{
    public void ReportBuilt(BuildingView building)
    {
        string id = building.BuildingData.Id;
        Report(id, ELevelCompleteAdvanceType.Build, $"Build {id}");
        Mission?.BuildingsBuilds.Add(id);
    }

    /// <param name="from">The previous level.</param>
    public void ReportUpgraded(BuildingView building, int from)
    {
        string id = building.BuildingData.Id;
        // The name carries the old level and the text the new one: from 2 gives "_upgrade_2" and
        // "to level 3".
        Report($"{id}_upgrade_{from}", ELevelCompleteAdvanceType.Upgrade, $"Upgrade {id} to level {from + 1}");
        Mission?.BuildingsUpgrade.Add(id);
    }

    private MissionAnalyticsDto? Mission => data.CurrentGameData.MissionAnalyticsData;

    private void Report(string name, ELevelCompleteAdvanceType tag, string extra)
    {
        // Incremented before sending, so the event includes this improvement.
        int count = ++data.CurrentGameData.LevelPlayerVirtual;
        signals.SendAnalytics("castle_improved", ("building_name", name));
        signals.SendAnalytics("level_complete_advance", ("tag", tag), ("level_player_virtual", count), ("extra", extra));
    }
}
