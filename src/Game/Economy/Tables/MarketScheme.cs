namespace Keepshore.Game.Economy.Tables;

/// <summary>A row of the markets: a level of the tent, a good of a counter, and a level of a cashier stand side by side.</summary>
public sealed class MarketScheme
{
    public string BuildingID = "";
    public int BuildLV;
    public string Currency1 = "", Currency2 = "", Currency3 = "", Currency4 = "";
    public int MaxCapacity1, MaxCapacity2, MaxCapacity3, MaxCapacity4;
    public int MinOrder1, MinOrder2, MinOrder3, MinOrder4;

    /// <summary>Orders stay below these.</summary>
    public int MaxOrder1, MaxOrder2, MaxOrder3, MaxOrder4;
    public string PayCurrency1 = "", PayCurrency2 = "", PayCurrency3 = "", PayCurrency4 = "";
    public int PayCurrencyAmount1, PayCurrencyAmount2, PayCurrencyAmount3, PayCurrencyAmount4;

    /// <summary>Seconds of a sale, by who serves.</summary>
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
