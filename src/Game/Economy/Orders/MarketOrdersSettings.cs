namespace Keepshore.Game.Economy.Orders;

/// <summary>The board's own numbers.</summary>
public sealed class MarketOrdersSettings
{
    public int maxOrdersCount;
    public int freeDailyOrderRemoves;

    /// <summary>The reward that the houses multiply.</summary>
    public string idHousesMultCurrency = "";

    /// <summary>Seconds until a new order comes, after a filled and after a skipped one.</summary>
    public int OrderRefreshTimeComplete, OrderRefreshTimeSkip;
}
