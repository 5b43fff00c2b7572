using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Progression.Rewards;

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

    /// <summary>Returns the draws of a collection.</summary>
    public IReadOnlyList<LootCollectionsScheme>? GetDraws(string collection) => _draws.GetValueOrDefault(collection);

    /// <summary>Returns the entries of a list.</summary>
    public IReadOnlyList<LootCollectionsScheme>? GetList(string id) => _lists.GetValueOrDefault(id);
}

/// <summary>A row of the table, with a draw of a collection on the left and an entry of a list on the right.</summary>
public sealed class LootCollectionsScheme
{
    public string LootCollection = "";
    public string LCItems = "";

    /// <summary>Chance of the draw, in percent.</summary>
    public float LootItemChance;
    public int LCMin, LCMax;

    public string LootItem = "";
    public string LootItemID = "";
    public string LootItemType = "";
    public int LIMin, LIMax;
    public int LootItemWeight;
}
