using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Battle.Tables;

/// <summary>The loot collections and the lists from which they draw.</summary>
public sealed class LootCollectionsData : DataContainerBase
{
    [PageName("LootCollectionsData")]
    public List<LootCollectionsScheme> TableData = [];
}
