using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Inventory.Tables;

/// <summary>The hero's gear and what its levels cost.</summary>
public sealed class ItemsData : DataContainerBase
{
    [PageName("ItemsData")]
    public List<ItemsScheme> TableData = [];

    [PageName("ItemsUpgradeData")]
    public List<ItemsUpgradeScheme> TableDataItemUpgrade = [];
}
