namespace Keepshore.Game.Economy.Orders;

/// <summary>The sizes of orders from a player level on.</summary>
public sealed class OrderByLevelVo
{
    public int fromLevel;
    public OrderGroupItemVo[] groups = [];
}
