namespace Keepshore.Game.Economy.Tables;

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
}
