namespace Keepshore.Game.Economy.Orders;

/// <summary>The sizes that a group's orders can have.</summary>
public sealed class OrderGroupSizeVo
{
    public EOrderGroupType type;
    public OrderGroupTypeSizeItemVo[] parameters = [];
}
