using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Characters.Hero;

/// <summary>The table of the hero's skins.</summary>
public sealed class SkinsData : DataContainerBase
{
    [PageName("SkinsData"), RemoteKey("skins_data")]
    public List<SkinsScheme> TableData = [];
}

/// <summary>Finds the table.</summary>
public static class SkinsDataExtensions
{
    public static SkinsData GetSkinsTableData(this GameConfig config) => config.Table<SkinsData>();
}

/// <summary>A skin of the hero, and how it is unlocked.</summary>
[Columns(Needed = [nameof(SkinID), nameof(Model)])]
public sealed class SkinsScheme
{
    public string SkinID = "";
    public string Name = "", Description = "", LockedDescription = "";
    public string Icon = "";

    /// <summary>The name of the hero's template with this skin.</summary>
    public string Model = "";

    /// <summary>Number of adverts that unlock it; 0 when adverts don't.</summary>
    public int UnlockRW;
    public string UnlockCurrency = "";
    public int UnlockCurrencyValue;
}
