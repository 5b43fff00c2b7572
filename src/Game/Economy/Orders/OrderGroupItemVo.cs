namespace Keepshore.Game.Economy.Orders;

/// <summary>How likely each size of a group is.</summary>
public sealed class OrderGroupItemVo
{
    public EOrderGroupType type;
    public OrderTypeWeightItemVo[] chances = [];
}
