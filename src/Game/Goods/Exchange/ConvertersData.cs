using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Exchange;

/// <summary>Prices of the market.</summary>
public sealed class ConvertersData(GameConfig config) : DataContainerBase
{
    [PageName("ConvertersData"), RemoteKey("converters_data")]
    public List<ConvertersScheme> ConvertersTableData = [];

    /// <summary>Market level from which the hero buys and sells in a window.</summary>
    [SettingKey("fullUIFromLevel")]
    public int FullUIFromLevel;

    public override void ApplyData()
    {
        ConvertersTableData.RemoveAll(static row => row.ResourceDisposeCur.Length == 0);
        // The row of a good that is left out may hold one, too.
        config.ConfigSchemeApplyData(this, config.GetConfigScheme(ConvertersTableData, static row => row.Key, static row => row.Value));
        ConvertersTableData.RemoveAll(row => !IsUsable(row));
    }

    private bool IsUsable(ConvertersScheme row)
    {
        var (column, fault) = config.GetCurrencyData(row.ResourceDisposeCur) is null ? (nameof(row.ResourceDisposeCur), config.Unknown(row.ResourceDisposeCur))
            : config.GetCurrencyData(row.CurrencyExchange) is null ? (nameof(row.CurrencyExchange), config.Unknown(row.CurrencyExchange))
            : row.SellPrice <= 0 ? (nameof(row.SellPrice), "the price must be above 0")
            : row.BuyPrice <= 0 ? (nameof(row.BuyPrice), "the price must be above 0")
            : ("", "");
        if (fault.Length > 0)
            config.Report(row, column, $"{fault}. The market doesn't trade {row.ResourceDisposeCur}");
        return fault.Length == 0;
    }

    public ConvertersScheme? GetConvertByCurrencyId(string currencyId) => ConvertersTableData.Find(row => row.ResourceDisposeCur == currencyId);

    public IReadOnlyList<ConvertersScheme> GetAvailableDataByLevelSellFromLevel(int level) => ConvertersTableData.FindAll(row => row.SellFromLevel <= level);

    public bool AvailableForBuy(string currencyId, int level)
        => GetConvertByCurrencyId(currencyId) is { } row && level >= row.BuyFromLevel && level < row.UnusedFromLevel;
}

/// <summary>Finds the table.</summary>
public static class ConvertersDataExtensions
{
    public static ConvertersData GetConvertersTableData(this GameConfig config) => config.Table<ConvertersData>();
}

/// <summary>Prices of the market for one good.</summary>
[Columns(Needed = [nameof(ResourceDisposeCur), nameof(SellPrice), nameof(BuyPrice), nameof(CurrencyExchange)])]
public sealed class ConvertersScheme
{
    public string ResourceDisposeCur = "";

    /// <summary>Market level from which the hero can sell the good without a window. The market's window buys it at any level.</summary>
    public int SellFromLevel;

    /// <summary>Market level above which the window lists the good among those that the town no longer needs.</summary>
    public int UnusedFromLevel;

    /// <summary>Market level from which the hero can buy the good.</summary>
    public int BuyFromLevel;
    public int SellPrice, BuyPrice;
    public string CurrencyExchange = "";

    /// <summary>A setting of the table, independent of the good in the same row.</summary>
    public string Key = "", Value = "";
}
