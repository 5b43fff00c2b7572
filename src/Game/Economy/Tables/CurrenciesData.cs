/*
 * Indexes the rows of one table twice, by currency and by player level, since a row can describe
 * either or both; the lookups read these indexes and not the list, so they find nothing until
 * ApplyData has run.
 */
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Tables;

/// <summary>What currencies are worth, and how rewards grow with the player's level.</summary>
public sealed class CurrenciesData : DataContainerBase
{
    private Dictionary<string, CurrenciesScheme> _byId = [];
    private Dictionary<int, CurrenciesScheme> _byLevel = [];

    [PageName("CurrenciesData")]
    public List<CurrenciesScheme> TableData = [];

    public override void ApplyData()
    {
        _byId = TableData.Where(static row => row.CurrencyID.Length > 0).ToDictionary(static row => row.CurrencyID);
        // Of several rows with the same level the first counts, whereas a repeated currency ID
        // above throws.
        _byLevel = TableData.DistinctBy(static row => row.LevelNum).ToDictionary(static row => row.LevelNum);
    }

    public CurrenciesScheme? GetDataById(string id) => _byId.GetValueOrDefault(id);

    public CurrenciesScheme? GetDataByLevel(int level) => _byLevel.GetValueOrDefault(level);

    public float GetDefaultCurrencyAmountForSmartMode(string currencyId) => GetDataById(currencyId)?.SRValue ?? 1;
}
