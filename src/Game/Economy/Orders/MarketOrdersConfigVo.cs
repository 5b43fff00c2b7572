namespace Keepshore.Game.Economy.Orders;

/// <summary>All that shapes the orders of the board.</summary>
public sealed class MarketOrdersConfigVo
{
    /// <summary>New orders follow these in a circle.</summary>
    public List<EOrderGroupType> orderChain = [];
    public OrderByLevelVo[] orderByLevel = [];
    public OrderGroupSizeVo[] orderGroupSizes = [];
    public RewardTierVo[] rewardTiers = [];

    /// <summary>Entry n is for player level n + 1.</summary>
    public RewardExperienceVo[] rewardExperiences = [];
    public Dictionary<string, OrderCurrencyInfoVo> orderCurrencies = [];

    /// <summary>The first orders of a new game.</summary>
    public QueuedOrderVo[] queuedOrders = [];
    public MarketOrdersSettings settings = new();

    /// <summary>Buildings that make room for more orders.</summary>
    public Dictionary<string, int> buildingsAddOrdersCount = [];
}
