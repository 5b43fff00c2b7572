using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Progression.Days;

/// <summary>The chests of the day, and the points of reached goals that open them. Methods refer to a chest by its index in the sequence.</summary>
public sealed class DailyChests(DayRecord today, GameConfig config, IRewardController rewards, Claims claims, Log log)
{
    /// <summary>The chests with the points that open them.</summary>
    public IReadOnlyList<(string Id, int Points)> Sequence => config.GetDailyMissionsData().ChestsSequence;

    /// <summary>Whether any chest can be opened now.</summary>
    public bool HasReady
    {
        get
        {
            for (int i = 0; i < Sequence.Count; i++)
            {
                if (IsReady(i))
                    return true;
            }
            return false;
        }
    }

    /// <summary>Books the points of a reached goal.</summary>
    public void AddPoints(Mission mission) => claims.ForFree(() =>
    {
        mission.IsClaimed = true;
        today.AddPoints(mission.GetPoints());
        today.Save(mission);
    });

    /// <summary>Returns the points divided by those that open the last chest, which can exceed 1.</summary>
    public float GetProgress(int points) => (float)points / config.GetDailyMissionsData().MaxPoints;

    public RewardsListWithLootCollection? GetReward(int index) => config.GetDailyMissionsData().DailyRewardListById.GetValueOrDefault(Sequence[index].Id);

    /// <summary>Whether the player has enough points for the chest and has not opened it yet.</summary>
    public bool IsReady(int index) => !today.IsChestOpened(index) && today.Points >= Sequence[index].Points;

    /// <summary>Hands out the contents of a chest. Returns false when it wasn't ready.</summary>
    public bool Open(int index, RewardsListItem reward)
    {
        if (!IsReady(index))
        {
            log.Error($"DailyMissionsController ApplyDailyRewardChest itemChestIndex = {index} already applied");
            return false;
        }
        claims.ForFree(() =>
        {
            today.OpenChest(index, Sequence[index].Id);
            rewards.ApplyRewards(reward);
        });
        return true;
    }
}
