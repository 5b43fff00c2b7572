using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>The table of the chest with currency. Only its first row is used.</summary>
public sealed class RwChestsData : DataContainerBase
{
    [PageName("RwChestsData"), RemoteKey("rw_chest_data")]
    public List<RwChestScheme> RwChestsTableData = [];
}

/// <summary>Finds the table.</summary>
public static class RwChestsDataExtensions
{
    public static RwChestsData GetRwChestData(this GameConfig config) => config.Table<RwChestsData>();
}

/// <summary>How the window shows the chest, and how the reward reaches the player.</summary>
public sealed class RwChestScheme
{
    public string Icon = "";
    public string Caption = "";

    /// <summary>Whether the reward falls to the ground. Otherwise it flies to the hero.</summary>
    public bool DropOnTheGround;
}
