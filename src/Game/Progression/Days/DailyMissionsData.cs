using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Progression.Missions;

namespace Keepshore.Game.Progression.Days;

/// <summary>The daily goals, and the chests that their points open.</summary>
public sealed class DailyMissionsData(GameConfig config, Log log) : DataContainerBase
{
    [PageName("DailyMissionsData")]
    public List<DailyMissionsScheme> TableData = [];

    public List<MissionData> MissionsDatas { get; private set; } = [];

    /// <summary>Contents of the chests, by the id of the chest.</summary>
    public Dictionary<string, RewardsListWithLootCollection> DailyRewardListById { get; private set; } = [];

    /// <summary>The chests of a day, with the points that open them.</summary>
    public IReadOnlyList<(string Id, int Points)> ChestsSequence { get; private set; } = [];

    /// <summary>Points that open the last chest.</summary>
    public int MaxPoints { get; private set; } = 1;

    public override void ApplyData()
    {
        ChestsSequence = [.. TableData.Where(static row => row is { ChestSequence.Length: > 0, Points: > 0 })
            .Select(static row => (row.ChestSequence, row.Points))];
        MaxPoints = ChestsSequence.Select(static chest => chest.Points).DefaultIfEmpty(1).Max();
        DailyRewardListById = new RewardParser(config, log).Parse(TableData, static row => row.IdChest, static row => new(row.Type, row.Content, row.Value));
        MissionsDatas = [.. TableData.TakeWhile(static row => row.MissionType.Length > 0)];
    }
}

/// <summary>Finds the table.</summary>
public static class DailyMissionsDataExtensions
{
    public static DailyMissionsData GetDailyMissionsData(this GameConfig config) => config.Table<DailyMissionsData>();
}

/// <summary>A row of the table, with a goal, a chest and the points that open it, and an entry of a chest's contents side by side.</summary>
[Columns(Optional = [nameof(ParamZ), nameof(AutoCollectReward)])]
public sealed class DailyMissionsScheme : MissionData
{
    public string ChestSequence = "";
    public int Points;
    public string IdChest = "";
    public string Type = "";
    public string Content = "";
    public int Value;
}
