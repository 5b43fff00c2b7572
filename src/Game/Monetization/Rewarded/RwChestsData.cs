using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>The chests for adverts. Only the first row counts.</summary>
public sealed class RwChestsData : DataContainerBase
{
    [PageName("RwChestsData"), RemoteKey("rw_chest_data")]
    public List<RwChestScheme> RwChestsTableData = [];
}

/// <summary>How a chest for an advert is shown.</summary>
public sealed class RwChestScheme
{
    public string Icon = "";
    public string Caption = "";

    /// <summary>Otherwise its reward flies to the hero.</summary>
    public bool DropOnTheGround;
}
