using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Exchange;

/// <summary>The market's prices.</summary>
public sealed class ConvertersData(GameConfig config) : DataContainerBase
{
    [PageName("ConvertersData"), RemoteKey("converters_data")]
    public List<ConvertersScheme> ConvertersTableData = [];

    /// <summary>The market's level from which its whole window shows.</summary>
    [SettingKey("fullUIFromLevel")]
    public int FullUIFromLevel;

    public override void ApplyData()
    {
        ConvertersTableData.RemoveAll(static row => row.ResourceDisposeCur.Length == 0);
        if (ConvertersTableData.Exists(static row => row.SellPrice <= 0 || row.BuyPrice <= 0))
            throw new FormatException("every good needs its two prices");
        config.ConfigSchemeApplyData(this, GameConfig.GetConfigScheme(ConvertersTableData, static row => row.Key, static row => row.Value));
    }

    public ConvertersScheme? GetConvertByCurrencyId(string currencyId) => ConvertersTableData.Find(row => row.ResourceDisposeCur == currencyId);

    public IReadOnlyList<ConvertersScheme> GetAvailableDataByLevelSellFromLevel(int level) => ConvertersTableData.FindAll(row => row.SellFromLevel <= level);

    public IReadOnlyList<ConvertersScheme> GetAvailableDataByLevelUnusedFromLevel(int level) => ConvertersTableData.FindAll(row => row.UnusedFromLevel == level);

    /// <summary>Everything that has fallen out of use from level 1 on, in that order.</summary>
    public IReadOnlyList<ConvertersScheme> GetAvailableDataByLevelAccumulation(int level)
        => [.. Enumerable.Range(1, Math.Max(0, level)).SelectMany(GetAvailableDataByLevelUnusedFromLevel)];

    public bool AvailableForBuy(string currencyId, int level)
        => GetConvertByCurrencyId(currencyId) is { } row && level >= row.BuyFromLevel && level < row.UnusedFromLevel;
}

/// <summary>What the market takes and gives for one good, and from which level of the building.</summary>
public sealed class ConvertersScheme
{
    public string ResourceDisposeCur = "";
    public int SellFromLevel, UnusedFromLevel, BuyFromLevel;
    public int SellPrice, BuyPrice;
    public string CurrencyExchange = "";

    /// <summary>A setting of the table, beside any good.</summary>
    public string Key = "", Value = "";
}
