using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Trade;

/// <summary>The levels of the trade tent and the cashiers, and the goods of the counters.</summary>
public sealed class MarketsData(GameConfig config, Log log) : DataContainerBase
{
    private readonly List<TradeTentLevelData> _tents = [];
    private readonly Dictionary<string, CounterLevelData> _counters = [];
    private readonly Dictionary<string, List<CashierLevelData>> _cashiers = [];

    [PageName("MarketsData"), RemoteKey("markets_data")]
    public List<MarketScheme> MarketsTableData = [];

    public override void ApplyData()
    {
        ReadTents();
        ReadCounters();
        ReadCashiers();
    }

    public TradeTentLevelData? GetDataByLevel(string buildingId, int level)
        => level <= 0 ? null : _tents.Find(tent => tent.BuildingID == buildingId && tent.BuildingLevel == level);

    /// <summary>Returns the levels of a tent from this one down to the first.</summary>
    public IEnumerable<TradeTentLevelData> GetDataFromLevelDown(string buildingId, int level)
        => _tents.Where(tent => tent.BuildingID == buildingId && tent.BuildingLevel <= level).OrderByDescending(static tent => tent.BuildingLevel);

    public CounterLevelData? GetCounterData(string buildingId)
    {
        if (_counters.GetValueOrDefault(buildingId) is { } counter)
            return counter;
        log.Error($"{GetType().FullName} GetCounterData error not found data for buildingId = {buildingId}");
        return null;
    }

    /// <summary>Returns the data of a cashier's level. Levels beyond the table use the last one. An unknown cashier accepts no customers.</summary>
    public CashierLevelData GetCashierLevelData(string buildingId, int level)
    {
        if (!_cashiers.TryGetValue(buildingId, out var levels))
        {
            log.Error($"{GetType().FullName} GetCashierLevelData error not found data for buildingId = {buildingId}");
            // The game asks in each step, but the log says it once.
            _cashiers[buildingId] = levels = [default];
        }
        return levels[Math.Clamp(level, 1, levels.Count) - 1];
    }

    private void ReadTents()
    {
        _tents.Clear();
        foreach (var row in MarketsTableData.TakeWhile(static row => row.BuildingID.Length > 0))
        {
            TradeTentResourceLevelData?[] goods =
            [
                ReadGood(0, row.Currency1, row.MaxCapacity1, row.MinOrder1, row.MaxOrder1, row.PayCurrency1, row.PayCurrencyAmount1),
                ReadGood(1, row.Currency2, row.MaxCapacity2, row.MinOrder2, row.MaxOrder2, row.PayCurrency2, row.PayCurrencyAmount2),
                ReadGood(2, row.Currency3, row.MaxCapacity3, row.MinOrder3, row.MaxOrder3, row.PayCurrency3, row.PayCurrencyAmount3),
                ReadGood(3, row.Currency4, row.MaxCapacity4, row.MinOrder4, row.MaxOrder4, row.PayCurrency4, row.PayCurrencyAmount4),
            ];
            _tents.Add(new TradeTentLevelData(row.BuildingID, row.BuildLV, [.. goods.OfType<TradeTentResourceLevelData>()],
                row.ServiceSpeedPlayer, row.ServiceSpeedBot, row.MaxQueue));
        }
    }

    private TradeTentResourceLevelData? ReadGood(int group, string currency, int capacity, int min, int max, string payCurrency, int price)
        => config.GetCurrencyData(currency) is { } good && config.DeserializeCurrencyAmount(payCurrency, price) is { } pay
            ? new TradeTentResourceLevelData(good, capacity, (min, max), pay, group)
            : null;

    private void ReadCounters()
    {
        _counters.Clear();
        string id = "";
        foreach (var row in GameConfig.GetParseItemsScheme(MarketsTableData, static row => row.CounterID, static row => row.AllowedCurrencies))
        {
            if (row.CounterID.Length > 0)
            {
                id = row.CounterID;
                _counters[id] = new CounterLevelData(row.ServiceSpeedBotCounter, []);
            }
            if (config.GetCurrencyData(row.AllowedCurrencies) is { } good)
                _counters[id].ResourceLevelData.Add(new TradeTentResourceLevelData(good, row.MaxCapacity, (row.MinOrder, row.MaxOrder), null, 0));
            else
                log.Error($"{GetType().Name} ParseItemsCollectionsDataStruct error : not found currencyData for AllowedCurrencies field : "
                    + $"{row.AllowedCurrencies}; CounterID = {id}");
        }
    }

    private void ReadCashiers()
    {
        _cashiers.Clear();
        foreach (var cashier in MarketsTableData.TakeWhile(static row => row.CashierId.Length > 0).GroupBy(static row => row.CashierId))
            _cashiers[cashier.Key] = [.. cashier.Select(static row => new CashierLevelData(row.ServiceSpeedBotCashier, row.MaxQueueCashier))];
    }
}

/// <summary>Finds the table.</summary>
public static class MarketsDataExtensions
{
    public static MarketsData GetMarketsData(this GameConfig config) => config.Table<MarketsData>();
}

/// <summary>
/// A row of the table, with a level of the tent, a good of a counter and a level of a cashier side by side. Each <c>MaxOrder</c>
/// is an exclusive limit, and each <c>ServiceSpeed</c> the time for one customer, in seconds.
/// </summary>
public sealed class MarketScheme
{
    public string BuildingID = "";
    public int BuildLV;
    public string Currency1 = "", Currency2 = "", Currency3 = "", Currency4 = "";
    public int MaxCapacity1, MaxCapacity2, MaxCapacity3, MaxCapacity4;
    public int MinOrder1, MinOrder2, MinOrder3, MinOrder4;
    public int MaxOrder1, MaxOrder2, MaxOrder3, MaxOrder4;
    public string PayCurrency1 = "", PayCurrency2 = "", PayCurrency3 = "", PayCurrency4 = "";
    public int PayCurrencyAmount1, PayCurrencyAmount2, PayCurrencyAmount3, PayCurrencyAmount4;
    public int ServiceSpeedPlayer, ServiceSpeedBot;
    public int MaxQueue;

    public string CounterID = "";
    public string AllowedCurrencies = "";
    public int MaxCapacity, MinOrder, MaxOrder;
    public float ServiceSpeedBotCounter;

    public string CashierId = "";
    public int CashierBuildLV;
    public int MaxQueueCashier;
    public float ServiceSpeedBotCashier;
}

/// <summary>
/// A level of a trade tent: the goods that it adds or changes, the duration of a sale by the hero and by a seller in seconds, and the maximum length of a
/// queue.
/// </summary>
public sealed record TradeTentLevelData(string BuildingID, int BuildingLevel, IReadOnlyList<TradeTentResourceLevelData> ResourceLevelData,
    float ServiceSpeedPlayer, float ServiceSpeedBot, int MaximumQueueSize);

/// <summary>A good that a tent or counter sells.</summary>
/// <param name="MinMaxOrder">Units that a customer asks for. The upper limit is exclusive.</param>
/// <param name="CurrencyAmount">Price of one unit. Null for counters, since the cashier knows the price.</param>
/// <param name="CurrencyGroup">Index of the place where the tent shows the good. Always 0 for counters.</param>
public sealed record TradeTentResourceLevelData(
    CurrencyData Currency, int MaxCapacity, (int Min, int Max) MinMaxOrder, CurrencyAmount? CurrencyAmount, int CurrencyGroup);

/// <summary>The goods that a counter sells, and the time in which a customer takes them, in seconds.</summary>
public sealed record CounterLevelData(float ServiceSpeedBot, List<TradeTentResourceLevelData> ResourceLevelData);

/// <summary>A level of a cashier: the duration of a payment in seconds, and the maximum length of a queue.</summary>
public readonly record struct CashierLevelData(float ServiceSpeedBot, int MaximumQueueSize);
