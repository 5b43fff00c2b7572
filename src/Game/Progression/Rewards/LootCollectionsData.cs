using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Rewards;

/// <summary>The loot collections and the lists from which they draw.</summary>
public sealed class LootCollectionsData : DataContainerBase
{
    private Dictionary<string, List<LootCollectionsScheme>> _draws = [];
    private Dictionary<string, List<LootCollectionsScheme>> _lists = [];

    [PageName("LootCollectionsData"), RemoteKey("loot_collections_data")]
    public List<LootCollectionsScheme> TableData = [];

    public override void ApplyData()
    {
        _draws = Group(static row => row.LootCollection, static row => row.LCItems);
        _lists = Group(static row => row.LootItem, static row => row.LootItemID);
    }

    /// <summary>What a collection draws.</summary>
    public IReadOnlyList<LootCollectionsScheme>? GetDraws(string collection) => _draws.GetValueOrDefault(collection);

    /// <summary>What a list holds.</summary>
    public IReadOnlyList<LootCollectionsScheme>? GetList(string id) => _lists.GetValueOrDefault(id);

    private Dictionary<string, List<LootCollectionsScheme>> Group(Func<LootCollectionsScheme, string> id, Func<LootCollectionsScheme, string> target)
    {
        var groups = new Dictionary<string, List<LootCollectionsScheme>>();
        List<LootCollectionsScheme> current = [];
        foreach (var row in GameConfig.GetParseItemsScheme(TableData, id, target))
        {
            if (id(row).Length > 0 && !groups.ContainsKey(id(row)))
                groups[id(row)] = current = [];
            current.Add(row);
        }
        return groups;
    }
}

/// <summary>A row of the loot: a draw of a collection on the left, an entry of a list to draw from on the right.</summary>
public sealed class LootCollectionsScheme
{
    public string LootCollection = "";
    public string LCItems = "";

    /// <summary>In percent.</summary>
    public float LootItemChance;
    public int LCMin, LCMax;

    public string LootItem = "";
    public string LootItemID = "";
    public string LootItemType = "";
    public int LIMin, LIMax;
    public int LootItemWeight;
}
