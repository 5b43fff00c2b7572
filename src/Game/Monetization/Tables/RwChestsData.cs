using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Tables;

/// <summary>The chests for adverts. Only the first row counts.</summary>
public sealed class RwChestsData : DataContainerBase
{
    [PageName("RwChestsData")]
    public List<RwChestScheme> RwChestsTableData = [];
}
