/*
 * Builds a planned reward for each id from the rows of a table. Parse groups the rows, turns them
 * into entries with the caller's function and passes each group to Read, where Add sorts every
 * entry into the list for its type. An entry that can't be read is logged and left out, while the
 * others of its group still count. Loot collections are only noted here, not drawn.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Economy.Rewards;

/// <summary>Reads the rewards from the groups of rows in the tables of the calendar and the daily goals.</summary>
public sealed class RewardParser(GameConfig config, Log log)
{
    /// <summary>
    /// The content function serves both the grouping and the reading, so it must give the same
    /// result for a row each time.
    /// </summary>
    public Dictionary<string, RewardsListWithLootCollection> Parse<T>(IReadOnlyList<T> rows, Func<T, string> id, Func<T, DailyRewardDataStruct> content)
        => GameConfig.GetParseGroups(rows, id, row => content(row).Type)
            .ToDictionary(static reward => reward.Key, reward => Read(reward.Key, reward.Value.Select(content)));

    private RewardsListWithLootCollection Read(string id, IEnumerable<DailyRewardDataStruct> rows)
    {
        var rewards = new RewardsListWithLootCollection();
        foreach (var row in rows)
            Add(id, row, rewards);
        return rewards;
    }

    private void Add(string id, DailyRewardDataStruct row, RewardsListWithLootCollection rewards)
    {
        // Case doesn't matter, so "skin" matches Skin. TryParse also accepts numbers, even ones
        // that the enum doesn't define.
        if (!Enum.TryParse(row.Type, ignoreCase: true, out ERewardsType type))
        {
            log.Error($"GetRewardById error : not found reward type for id = {id}; type = {row.Type}");
            return;
        }
        switch (type)
        {
            case ERewardsType.Skin:
                rewards.Skins.Add(new(row.Content, row.Value));
                break;
            // Must stay above the plain Currency case, which catches the amounts that can't be
            // read.
            case ERewardsType.Currency when config.DeserializeCurrencyAmount(row.Content, row.Value) is { } amount:
                rewards.Currencies.Add(amount);
                break;
            case ERewardsType.Currency:
                log.Error($"GetReward error DeserializeCurrencyAmount {row.Content} : {row.Value}");
                break;
            case ERewardsType.LootCollection:
                // The value is the number of times to draw the collection.
                rewards.LootCollections.Add(new(row.Content, row.Value));
                break;
            case ERewardsType.Item:
                rewards.Items.Add(new(row.Content, row.Value));
                break;
            // Reached by None and by undefined numbers.
            default:
                log.Error($"GetReward error : not implemented logic reward type = {type}");
                break;
        }
    }
}

/// <summary>One entry of a reward: kind, id and number.</summary>
public readonly record struct DailyRewardDataStruct(string Type, string Content, int Value);

/// <summary>
/// Table rows name these members as text, so renaming one makes its rows unreadable.
/// </summary>
public enum ERewardsType
{
    None = 0,
    Skin = 1,
    Currency = 2,
    LootCollection = 3,
    Item = 4,
}

/// <summary>A planned reward, whose loot collections are still to be drawn.</summary>
public sealed class RewardsListWithLootCollection
{
    public List<CurrencyAmount> Currencies { get; } = [];
    public List<KeyValuePair<string, int>> LootCollections { get; } = [];
    public List<KeyValuePair<string, int>> Skins { get; } = [];
    public List<KeyValuePair<string, int>> Items { get; } = [];
}
