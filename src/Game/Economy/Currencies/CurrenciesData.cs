using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>Values of currencies, and multipliers by which orders, rewards and piles grow with the player's level.</summary>
public sealed class CurrenciesData(GameConfig config) : DataContainerBase
{
    private Dictionary<string, CurrenciesScheme> _byId = [];
    private Dictionary<int, CurrenciesScheme> _byLevel = [];

    [PageName("CurrenciesData"), RemoteKey("currencies_data")]
    public List<CurrenciesScheme> TableData = [];

    /// <exception cref="FormatException">The table has no rows.</exception>
    public override void ApplyData()
    {
        if (TableData.Count == 0)
            throw new FormatException("the table has no rows");
        _byId = config.Index(TableData.Where(static row => row.CurrencyID.Length > 0), static row => row.CurrencyID, nameof(CurrenciesScheme.CurrencyID));
        _byLevel = TableData.DistinctBy(static row => row.LevelNum).ToDictionary(static row => row.LevelNum);
    }

    public CurrenciesScheme? GetDataById(string id) => _byId.GetValueOrDefault(id);

    /// <summary>Writes the row of a currency to the log.</summary>
    public void ShowInfo(string id, Log log)
    {
        if (GetDataById(id) is { } row)
            log.Info($"{row}; ");
    }

    public CurrenciesScheme? GetDataByLevel(int level) => _byLevel.GetValueOrDefault(level);

    public float GetDefaultCurrencyAmountForSmartMode(string currencyId) => GetDataById(currencyId)?.SRValue ?? 1;
}

/// <summary>Finds the table.</summary>
public static class CurrenciesDataExtensions
{
    public static CurrenciesData GetCurrenciesData(this GameConfig config) => config.Table<CurrenciesData>();
}

/// <summary>A row of the table: the value of a currency, the multipliers of a player level, or both.</summary>
[Columns(Needed = [nameof(CurrencyID)], Optional = [nameof(LevelRewardMultApples), nameof(LevelRewardMultPear), nameof(LevelRewardMultPlum),
    nameof(LevelRewardMultCherry), nameof(LevelRewardMultOrange), nameof(LevelRewardMultBanana), nameof(LevelRewardMultMango)])]
public sealed class CurrenciesScheme
{
    public string CurrencyID = "";

    /// <summary>Worth of one unit in coins, to which orders and cashiers apply their multipliers.</summary>
    public int BasePrice;

    /// <summary>First player level at which orders and customers of counters ask for the currency.</summary>
    public int UnlockLevel;

    /// <summary>Last player level at which orders ask for it. Customers of counters stop one level earlier.</summary>
    public int UnusedLevel;

    /// <summary>Base amount at the first player level, for orders, rewards and piles that grow with the player (SR: smart reward).</summary>
    public float SRValue;

    /// <summary>Name of the multiplier column below by which the base amount grows.</summary>
    public string SRMult = "";

    public int LevelNum;
    public float LevelRewardMultCoins, LevelRewardMultRes, LevelRewardMultStatic;
    public float LevelRewardMultApples, LevelRewardMultPear, LevelRewardMultPlum, LevelRewardMultCherry;
    public float LevelRewardMultOrange, LevelRewardMultBanana, LevelRewardMultMango;

    public override string ToString()
        => $"{nameof(CurrencyID)}: {CurrencyID}, {nameof(UnlockLevel)}: {UnlockLevel}, {nameof(UnusedLevel)}: {UnusedLevel}";

    /// <summary>Returns the multiplier in a column, or 1 if the column is empty or unknown.</summary>
    public float GetMult(string column)
    {
        float value = column switch
        {
            nameof(LevelRewardMultCoins) => LevelRewardMultCoins,
            nameof(LevelRewardMultRes) => LevelRewardMultRes,
            nameof(LevelRewardMultStatic) => LevelRewardMultStatic,
            nameof(LevelRewardMultApples) => LevelRewardMultApples,
            nameof(LevelRewardMultPear) => LevelRewardMultPear,
            nameof(LevelRewardMultPlum) => LevelRewardMultPlum,
            nameof(LevelRewardMultCherry) => LevelRewardMultCherry,
            nameof(LevelRewardMultOrange) => LevelRewardMultOrange,
            nameof(LevelRewardMultBanana) => LevelRewardMultBanana,
            nameof(LevelRewardMultMango) => LevelRewardMultMango,
            _ => 1,
        };
        return value == 0 ? 1 : value;
    }
}
