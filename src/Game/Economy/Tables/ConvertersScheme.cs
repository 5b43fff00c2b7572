namespace Keepshore.Game.Economy.Tables;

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
