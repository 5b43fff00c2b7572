namespace Keepshore.Game.Economy.Orders;

/// <summary>One size, and the tiers from which its lines are drawn.</summary>
public sealed class OrderGroupTypeSizeItemVo
{
    public int number;
    public OrderTierSizeItemVo[] tiers = [];
}
