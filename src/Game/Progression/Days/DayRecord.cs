using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Progression.Days;

/// <summary>The saved state of today's goals: their progress, the points and the opened chests. A new day starts empty.</summary>
public sealed class DayRecord(IGameDataController data, SignalBus signals, Clock clock)
{
    public int Points => Today.AccumulatedPoints;
    private DailyMissionsDto Today => data.CurrentGameData.DailyMissions;
    private Dictionary<int, string> OpenedChests => Today.ChestApplyIndex;

    /// <summary>Returns the remaining time of the day, and whether there is any.</summary>
    public bool HasLeftTime(out TimeSpan leftTime)
    {
        leftTime = Today.ResetTime - clock.UtcNow;
        return leftTime > TimeSpan.Zero;
    }

    /// <summary>Starts a new day if the last one is over. Both end at the next midnight, even if the clock was set back.</summary>
    public void Renew()
    {
        if (!HasLeftTime(out _))
            Clear();
        // A day ends some seconds after midnight. A level that starts in between must not give it another day.
        if (Today.ResetTime.Date != clock.UtcNow.Date)
            Today.ResetTime = TimeProviderExtensions.GetResetTime(clock.UtcNow);
    }

    /// <summary>Forgets the day.</summary>
    public void Clear() => data.CurrentGameData.DailyMissions = new DailyMissionsDto();

    /// <summary>Restores the progress of a goal that was tracked before on this day.</summary>
    public void Restore(Mission mission)
    {
        if (Today.MissionsStates.GetValueOrDefault(mission.MissionData.Number) is not { } state)
            return;
        mission.SetProgress(state.Progress);
        mission.IsClaimed = state.IsClaim;
    }

    public void Save(Mission mission)
    {
        Today.MissionsStates[mission.MissionData.Number] = new DailyMissionProgressDto
        {
            Progress = mission.GetProgressValue(), IsClaim = mission.IsClaimed,
        };
        signals.Fire(new SignalSaveGame());
    }

    public void AddPoints(long points) => Today.AccumulatedPoints += (int)points;

    public bool IsChestOpened(int index) => OpenedChests.ContainsKey(index);

    public void OpenChest(int index, string id) => OpenedChests[index] = id;
}
