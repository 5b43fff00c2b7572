namespace Keepshore.Game.Economy.Orders;

/// <summary>One way in which an order can pay.</summary>
public sealed class RewardTierVo
{
    public RewardCurrencyVo CoinsReward = new();
    public RewardCurrencyVo XpReward = new();
}
