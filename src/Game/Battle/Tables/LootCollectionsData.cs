using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The loot collections and the lists from which they draw.</summary>
public sealed class LootCollectionsData : DataContainerBase
{
    [PageName("LootCollectionsData"), RemoteKey("loot_collections_data")]
    public List<LootCollectionsScheme> TableData = [];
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
