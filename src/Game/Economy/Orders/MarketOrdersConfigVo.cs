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

/// <summary>The board's own numbers.</summary>
public sealed class MarketOrdersSettings
{
    public int maxOrdersCount;
    public int freeDailyOrderRemoves;

    /// <summary>The reward that the houses multiply.</summary>
    public string idHousesMultCurrency = "";

    /// <summary>Seconds until a new order comes, after a filled and after a skipped one.</summary>
    public int OrderRefreshTimeComplete, OrderRefreshTimeSkip;
}

/// <summary>How hard an order of the board is.</summary>
public enum EOrderGroupType : byte
{
    Simple = 0,
    Medium = 1,
    Hard = 2,
}

/// <summary>The sizes of orders from a player level on.</summary>
public sealed class OrderByLevelVo
{
    public int fromLevel;
    public OrderGroupItemVo[] groups = [];
}

/// <summary>A currency that orders may ask for.</summary>
public sealed class OrderCurrencyInfoVo
{
    public string orderCurrency = "";

    /// <summary>Open orders that may ask for it at the same time; 0 for any number.</summary>
    public int maxOpenOrders;
}

/// <summary>How likely each size of a group is.</summary>
public sealed class OrderGroupItemVo
{
    public EOrderGroupType type;
    public OrderTypeWeightItemVo[] chances = [];
}

/// <summary>The sizes that a group's orders can have.</summary>
public sealed class OrderGroupSizeVo
{
    public EOrderGroupType type;
    public OrderGroupTypeSizeItemVo[] parameters = [];
}

/// <summary>One size, and the tiers from which its lines are drawn.</summary>
public sealed class OrderGroupTypeSizeItemVo
{
    public int number;
    public OrderTierSizeItemVo[] tiers = [];
}

/// <summary>How much a line of this tier asks for.</summary>
public sealed class OrderTierSizeItemVo
{
    public int tier;
    public float minOrderSize;
    public float maxOrderSize;

    /// <summary>The tier's weight for each line. The first tier's tell how many lines there are.</summary>
    public int[] slots = [];
}

/// <summary>The number of a size, and how likely it is.</summary>
public sealed class OrderTypeWeightItemVo
{
    public int number;
    public int weight;
}

/// <summary>An order that is not drawn but given.</summary>
public sealed class QueuedOrderVo
{
    public OrderCurrencyVo[] required = [];
    public OrderCurrencyVo[] reward = [];
}

/// <summary>One way in which an order can pay.</summary>
public sealed class RewardTierVo
{
    public RewardCurrencyVo CoinsReward = new();
    public RewardCurrencyVo XpReward = new();
}

/// <summary>A currency paid for orders, and the range of its factor.</summary>
public sealed class RewardCurrencyVo
{
    public string currencyId = "";
    public float minMult;
    public float maxMult;
}

/// <summary>The experience for an order at one player level.</summary>
public sealed class RewardExperienceVo
{
    public int xpBase;
}
