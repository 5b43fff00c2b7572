using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>What currencies are worth, and how rewards grow with the player's level.</summary>
public sealed class CurrenciesData : DataContainerBase
{
    private Dictionary<string, CurrenciesScheme> _byId = [];
    private Dictionary<int, CurrenciesScheme> _byLevel = [];

    [PageName("CurrenciesData"), RemoteKey("currencies_data")]
    public List<CurrenciesScheme> TableData = [];

    /// <exception cref="FormatException">Nothing would be worth anything.</exception>
    public override void ApplyData()
    {
        if (TableData.Count == 0)
            throw new FormatException("there is no currency");
        _byId = TableData.Where(static row => row.CurrencyID.Length > 0).ToDictionary(static row => row.CurrencyID);
        _byLevel = TableData.DistinctBy(static row => row.LevelNum).ToDictionary(static row => row.LevelNum);
    }

    public CurrenciesScheme? GetDataById(string id) => _byId.GetValueOrDefault(id);

    public CurrenciesScheme? GetDataByLevel(int level) => _byLevel.GetValueOrDefault(level);

    public float GetDefaultCurrencyAmountForSmartMode(string currencyId) => GetDataById(currencyId)?.SRValue ?? 1;
}

/// <summary>A row of the currencies: what one is worth, or the multipliers of one player level, or both.</summary>
public sealed class CurrenciesScheme
{
    public string CurrencyID = "";

    /// <summary>Coins for one.</summary>
    public int BasePrice;

    /// <summary>The player levels between which it is asked for.</summary>
    public int UnlockLevel, UnusedLevel;
    public int Tier;

    /// <summary>One measure of it at the first level, for rewards and piles that grow with the player.</summary>
    public float SRValue;

    /// <summary>The column below by which the measure grows.</summary>
    public string SRMult = "";

    public int LevelNum;
    public float LevelRewardMultCoins, LevelRewardMultRes, LevelRewardMultStatic;
    public float LevelRewardMultApples, LevelRewardMultPear, LevelRewardMultPlum, LevelRewardMultCherry;
    public float LevelRewardMultOrange, LevelRewardMultBanana, LevelRewardMultMango;

    /// <summary>The multiplier of a column; 1 where nothing stands.</summary>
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
