using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Rewards;

namespace Keepshore.Game.Progression.Days;

/// <summary>The calendar of daily rewards.</summary>
public sealed class DailyRewardsData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("DailyRewardsData"), RemoteKey("daily_rewards_data")]
    public List<DailyRewardsScheme> TableData = [];

    /// <summary>Rewards of the days and the chests, by the id of the reward.</summary>
    public Dictionary<string, RewardsListWithLootCollection> DailyRewardListById { get; private set; } = [];

    /// <summary>Id of each day's reward, from day 1 on.</summary>
    public Dictionary<int, string> RewardIdsByDay { get; private set; } = [];

    /// <summary>Ids of the rewards in the chests, in order.</summary>
    public IReadOnlyList<string> ChestsSequence { get; private set; } = [];

    public override void ApplyData()
    {
        DailyRewardListById = new RewardParser(config, log).Parse(TableData, static row => row.IdDr, static row => new(row.Type, row.Content, row.Value));
        RewardIdsByDay = TableData.Where(static row => row is { DayNumber: > 0, IdByDayNumber.Length: > 0 }).DistinctBy(static row => row.DayNumber)
            .ToDictionary(static row => row.DayNumber, static row => row.IdByDayNumber);
        ChestsSequence = [.. TableData.Select(static row => row.ChestSequence).Where(static id => id.Length > 0)];
    }
}

/// <summary>Finds the table.</summary>
public static class DailyRewardsDataExtensions
{
    public static DailyRewardsData GetDailyRewardsTableData(this GameConfig config) => config.Table<DailyRewardsData>();
}

/// <summary>A row of the calendar, with an entry of a reward, the reward of a day and a chest of the sequence side by side.</summary>
public sealed class DailyRewardsScheme
{
    public string IdDr = "";
    public string Type = "";
    public string Content = "";
    public int Value;

    public int DayNumber;
    public string IdByDayNumber = "";

    public string ChestSequence = "";
}
