namespace Keepshore.Game.Economy.Orders;

/// <summary>A currency that orders may ask for.</summary>
public sealed class OrderCurrencyInfoVo
{
    public string orderCurrency = "";
}
