namespace Keepshore.Game.Economy.Orders;

/// <summary>The number of a size, and how likely it is.</summary>
public sealed class OrderTypeWeightItemVo
{
    public int number;
    public int weight;
}
