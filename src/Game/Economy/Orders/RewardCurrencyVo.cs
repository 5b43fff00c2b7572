namespace Keepshore.Game.Economy.Orders;

/// <summary>A currency paid for orders, and the range of its factor.</summary>
public sealed class RewardCurrencyVo
{
    public string currencyId = "";
    public float minMult;
    public float maxMult;
}
