namespace Keepshore.Game.Economy.Orders;

/// <summary>How much a line of this tier asks for.</summary>
public sealed class OrderTierSizeItemVo
{
    public int tier;
    public float minOrderSize;
    public float maxOrderSize;

    /// <summary>The tier's weight for each line. The first tier's tell how many lines there are.</summary>
    public int[] slots = [];
}
