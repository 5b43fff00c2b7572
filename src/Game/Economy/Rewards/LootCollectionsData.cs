using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Rewards;

/// <summary>Loot collections, and the lists from which they draw.</summary>
public sealed class LootCollectionsData : DataContainerBase
{
    private Dictionary<string, List<LootCollectionsScheme>> _draws = [];
    private Dictionary<string, List<LootCollectionsScheme>> _lists = [];

    [PageName("LootCollectionsData"), RemoteKey("loot_collections_data")]
    public List<LootCollectionsScheme> TableData = [];

    public override void ApplyData()
    {
        _draws = GameConfig.GetParseGroups(TableData, static row => row.LootCollection, static row => row.LCItems);
        _lists = GameConfig.GetParseGroups(TableData, static row => row.LootItem, static row => row.LootItemID);
    }

    public IReadOnlyList<LootCollectionsScheme>? GetDraws(string collection) => _draws.GetValueOrDefault(collection);

    public IReadOnlyList<LootCollectionsScheme>? GetList(string id) => _lists.GetValueOrDefault(id);
}

/// <summary>Finds the table.</summary>
public static class LootCollectionsDataExtensions
{
    public static LootCollectionsData GetLootCollectionsTableData(this GameConfig config) => config.Table<LootCollectionsData>();
}

/// <summary>
/// A row of the table, with a draw of a collection on the left and an entry of a list on the right. Without an id, they belong to
/// the collection and the list above.
/// </summary>
public sealed class LootCollectionsScheme
{
    /// <summary>Id of the collection.</summary>
    public string LootCollection = "";

    /// <summary>Id of the list from which the collection draws.</summary>
    public string LCItems = "";

    /// <summary>Chance of each draw, in percent.</summary>
    public float LootItemChance;

    /// <summary>Minimum and maximum number of draws.</summary>
    public int LCMin, LCMax;

    /// <summary>Id of the list.</summary>
    public string LootItem = "";

    /// <summary>Id of the item or currency.</summary>
    public string LootItemID = "";

    public string LootItemType = "";

    /// <summary>Minimum and maximum amount.</summary>
    public int LIMin, LIMax;

    public int LootItemWeight;
}
