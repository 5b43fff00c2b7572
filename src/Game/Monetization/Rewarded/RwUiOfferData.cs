using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>The table of currencies and goods that can be offered as help with a goal. The window of a cart uses their looks too.</summary>
public sealed class RwUiOfferData : DataContainerBase
{
    [PageName("RwUiOfferData"), RemoteKey("rw_ui_offer_data")]
    public List<RwUiOfferScheme> RwUiOfferTableData = [];

    public RwUiOfferScheme? GetDataBySrCurrency(string currencyId) => RwUiOfferTableData.Find(row => row.SRCurrency == currencyId);
}

/// <summary>Finds the table.</summary>
public static class RwUiOfferDataExtensions
{
    public static RwUiOfferData GetRwUiOfferData(this GameConfig config) => config.Table<RwUiOfferData>();
}

/// <summary>Appearance of an offered currency. SR means smart reward: one whose amount grows with the player's level.</summary>
[Columns(Needed = [nameof(SRCurrency)])]
public sealed class RwUiOfferScheme
{
    public string SRCurrency = "";
    public string SRIcon = "";
    public string SRCaption = "";
}
