namespace Keepshore.Game.Battle.Tables;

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
