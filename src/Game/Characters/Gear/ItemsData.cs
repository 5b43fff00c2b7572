using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Characters.Gear;

/// <summary>The tables of the hero's gear and of the prices of its levels.</summary>
public sealed class ItemsData(GameConfig config) : DataContainerBase
{
    [PageName("ItemsData"), RemoteKey("items_data")]
    public List<ItemsScheme> TableData = [];

    [PageName("ItemsUpgradeData"), RemoteKey("items_upgrade_data")]
    public List<ItemsUpgradeScheme> TableDataItemUpgrade = [];

    internal ItemCatalogue Catalogue { get; private set; } = null!;

    public override void ApplyData() => Catalogue = new ItemCatalogue([.. UsableRows()],
        config.Index(TableDataItemUpgrade, static row => row.Level, nameof(ItemsUpgradeScheme.Level)), config);

    /// <summary>Returns the rows without those of an item that has no id or one that an item above has, since they would belong to the item above.</summary>
    private IEnumerable<ItemsScheme> UsableRows()
    {
        var items = config.Index(TableData.Where(static row => row.ItemID.Length > 0), static row => row.ItemID, nameof(ItemsScheme.ItemID));
        var (name, isUsable) = ("", false);
        foreach (var row in TableData)
        {
            if (row.ItemID.Length > 0)
            {
                (name, isUsable) = (row.Name, items[row.ItemID] == row);
            }
            // A designer may fill the columns of an item down all its rows.
            else if (row.Name.Length > 0 && row.Name != name)
            {
                (name, isUsable) = (row.Name, false);
                config.Report(row, nameof(row.ItemID), $"{name} has no id, so it is left out");
            }
            if (isUsable)
                yield return row;
        }
    }
}

/// <summary>Finds the table.</summary>
public static class ItemsDataExtensions
{
    public static ItemsData GetItemsTableData(this GameConfig config) => config.Table<ItemsData>();
}

/// <summary>
/// A row of the items' table. A row with an id starts an item; the rows without an id below it add stats, bonuses and upgrade currencies.
/// </summary>
[Columns(Needed = [nameof(ItemID)])]
public sealed class ItemsScheme
{
    public string ItemType = "";
    public string ItemID = "";
    public string Name = "";
    public string Icon = "";
    public string Rarity = "";
    public string Slot = "";

    /// <summary>Id of the weapon or tool that the hero uses while he wears the item.</summary>
    public string WeaponVariant = "";

    public string Stats = "";
    public float StatsValue;

    /// <summary>Increase per level above the first.</summary>
    public float UpgradeValue;

    public string BonusStat = "";

    /// <summary>In percent.</summary>
    public float BonusStatValue;

    public int UpgradeMaxLv;
    public string UpgradeCurrency = "";

    public int MergeCount;

    /// <summary>What the merged items must have in common: Item, Slot or Rarity. Their rarity is always the same.</summary>
    public string MergeTarget = "";

    public string MergeResult = "";
}

/// <summary>The price of raising any item from this level to the next, in the item's own currencies.</summary>
[Columns(Needed = [nameof(Level)])]
public sealed class ItemsUpgradeScheme
{
    public int Level;
    public int Currency1_Value;
    public int Currency2_Value;
}
