namespace Keepshore.Game.Economy.Orders;

/// <summary>The experience for an order at one player level.</summary>
public sealed class RewardExperienceVo
{
    public int xpBase;
}
