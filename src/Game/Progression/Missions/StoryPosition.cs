using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Progression.Missions;

/// <summary>
/// The player's position in the story: a mission, the reward of one, or the end. It is saved in the step in which a mission ends
/// or its reward is taken.
/// </summary>
public sealed class StoryPosition(IGameDataController data, GameConfig config, ICurrencyController purse, Claims claims, SignalBus signals)
{
    /// <summary>What earlier islands of the same journey brought.</summary>
    private Dictionary<string, long>? _earlier;

    public int Index => Save.MissionIndex;
    public int MaxIndex => Rows.Count - 1;

    /// <summary>The row of the current mission; null at the end of the story.</summary>
    public MissionData? Row => Rows.ElementAtOrDefault(Save.MissionIndex);

    /// <summary>Whether the current mission was completed, and the player hasn't taken its reward yet.</summary>
    public bool IsAtReward => Save.HasMissionActiveReward;

    private List<MissionData> Rows => config.GetMissionsData().MissionsDatas;
    private GameDataVo Save => data.CurrentGameData;

    /// <summary>Returns whether the player has done all that the goals ask for before an island.</summary>
    /// <param name="island">Number of the island, from 1.</param>
    public bool IsReadyFor(int island)
    {
        // A victory counts at once, but its goal ends only at home.
        int reached = Save.MissionIndex + (IsAtReward || Save.MissionBattleWinCount > 0 ? 2 : 1);
        return Rows.Take(reached).Count(static row => row.MissionType == MissionWinBattleXTimes.Kind) >= island;
    }

    public CurrencyAmount? GetReward(MissionData row) => row.GetReward(purse);

    /// <summary>Moves to the beginning of a mission, for testers.</summary>
    public void Set(int index)
    {
        Save.MissionIndex = index;
        Save.HasMissionActiveReward = false;
        Save.MissionProgress = null;
        Save.MissionBattleWinCount = 0;
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Goes back to the last mission if the story is over.</summary>
    public void LeaveEnd() => Save.MissionIndex = Math.Clamp(Save.MissionIndex, 0, Math.Max(0, MaxIndex));

    public void MoveOn()
    {
        Save.HasMissionActiveReward = false;
        Save.MissionIndex++;
    }

    /// <summary>Books the reward, and moves on to the next mission.</summary>
    /// <param name="place">Place from which the reward flies into the purse.</param>
    public void TakeReward(CurrencyAmount reward, Vector3 place) => claims.ForFree(() =>
    {
        MoveOn();
        purse.CollectReward(reward, place);
    });

    /// <summary>Prepares the save for a mission that starts or continues, and returns its progress.</summary>
    /// <param name="isNew">Whether the mission is announced as new.</param>
    public float Begin(MissionData row, bool isNew)
    {
        if (isNew && Save.MissionAnalyticsData?.MissionDataNumber != row.Number)
            Save.MissionAnalyticsData = new MissionAnalyticsDto(row.Number);
        if (Save.MissionProgress?.MissionType != row.MissionType)
        {
            // Victories and rewards from islands before this mission don't count.
            Save.MissionProgress = new MissionProgressDto(row.MissionType, 0);
            Save.MissionBattleWinCount = 0;
            Save.LastRewardCurrenciesInBattleForMissions.Clear();
        }
        return Save.MissionProgress!.Progress;
    }

    /// <summary>Counts a victory if the current mission requires victories.</summary>
    public void CountVictory()
    {
        if (!IsAtReward && Row is { MissionType: MissionWinBattleXTimes.Kind })
            Save.MissionBattleWinCount++;
    }

    /// <summary>Remembers what the battle has brought so far, if the current mission requires an amount from any source.</summary>
    public void KeepBattleRewards(Dictionary<string, long> rewards)
    {
        if (IsAtReward || Row is not { MissionType: MissionGetXResOfTypeY.Kind })
            return;
        _earlier ??= Save.LastRewardCurrenciesInBattleForMissions;
        foreach (var (id, amount) in _earlier)
            rewards[id] = CurrencyAmount.Sum(amount, rewards.GetValueOrDefault(id));
        Save.LastRewardCurrenciesInBattleForMissions = rewards;
    }

    /// <summary>Adds to a mission what the last journey brought. It counts only once.</summary>
    public void CountBattleRewards(Mission mission)
    {
        var rewards = Save.LastRewardCurrenciesInBattleForMissions;
        if (rewards.Count == 0)
            return;
        mission.CountBattleRewards(rewards);
        rewards.Clear();
    }

    public void SaveProgress(Mission mission)
    {
        Save.MissionProgress = new MissionProgressDto(mission.MissionData.MissionType, mission.GetProgressValue());
        signals.Fire(new SignalSaveGame());
    }

    /// <summary>Moves on to the reward of a mission that has ended, or to the next mission.</summary>
    public void End(Mission mission, bool isCompleted)
    {
        // A mock mission replaces the mission of this row only for a while, so the row stays the same.
        if (!mission.IsMockMission || mission.HasError)
        {
            Save.HasMissionActiveReward = isCompleted && mission.GetReward() is not null;
            if (!Save.HasMissionActiveReward)
                Save.MissionIndex++;
        }
        Save.MissionProgress = null;
        Save.MissionAnalyticsData = null;
        signals.Fire(new SignalSaveGame());
    }
}
