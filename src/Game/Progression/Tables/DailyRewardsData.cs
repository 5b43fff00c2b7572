/*
 * Turns the sheet's rows into rewards looked up by their IdDr; the day and chest columns of the
 * same rows are left out.
 */
using Keepshore.Engine.Logging;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Tables;

/// <summary>The calendar of daily rewards.</summary>
public sealed class DailyRewardsData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("DailyRewardsData")]
    public List<DailyRewardsScheme> TableData = [];

    public Dictionary<string, RewardsListWithLootCollection> DailyRewardListById { get; private set; } = [];

    /// <summary>
    /// Assigns the property anew, so read it again afterwards.
    /// </summary>
    public override void ApplyData()
        => DailyRewardListById = new RewardParser(config, log).Parse(TableData, static row => row.IdDr, static row => new(row.Type, row.Content, row.Value));
}
