using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Progression.Rewards;

namespace Keepshore.Game.Progression.Days;

/// <summary>The calendar of daily rewards.</summary>
public sealed class DailyRewardsData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("DailyRewardsData"), RemoteKey("daily_rewards_data")]
    public List<DailyRewardsScheme> TableData = [];

    public Dictionary<string, RewardsListWithLootCollection> DailyRewardListById { get; private set; } = [];

    public override void ApplyData()
        => DailyRewardListById = new RewardParser(config, log).Parse(TableData, static row => row.IdDr, static row => new(row.Type, row.Content, row.Value));
}

/// <summary>A row of the calendar: contents of a reward, the reward of a day and a chest of the sequence stand side by side.</summary>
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
