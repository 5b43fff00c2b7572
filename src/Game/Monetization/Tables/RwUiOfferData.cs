/*
 * Holds the table of currencies offered for adverts and searches it by currency id, returning the
 * first match or null.
 */
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Monetization.Tables;

/// <summary>The currencies that are offered for adverts.</summary>
public sealed class RwUiOfferData : DataContainerBase
{
    [PageName("RwUiOfferData")]
    public List<RwUiOfferScheme> RwUiOfferTableData = [];

    public RwUiOfferScheme? GetDataBySrCurrency(string currencyId) => RwUiOfferTableData.Find(row => row.SRCurrency == currencyId);
}
