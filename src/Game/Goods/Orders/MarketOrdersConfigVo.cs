using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Configuration of the orders on the board.</summary>
public sealed class MarketOrdersConfigVo
{
    /// <summary>The group of each new order in turn. After the last entry, the sequence starts again.</summary>
    public List<EOrderGroupType> orderChain = [];
    public OrderByLevelVo[] orderByLevel = [];
    public OrderGroupSizeVo[] orderGroupSizes = [];
    public RewardTierVo[] rewardTiers = [];

    /// <summary>One entry for each player level, starting with level 1.</summary>
    public RewardExperienceVo[] rewardExperiences = [];
    public Dictionary<string, OrderCurrencyInfoVo> orderCurrencies = [];

    /// <summary>The first orders of a new game.</summary>
    public QueuedOrderVo[] queuedOrders = [];
    public MarketOrdersSettings settings = new();

    /// <summary>
    /// Number of places on the board that each building gives, by building id. All buildings in this list also increase the pay, even those that give no
    /// places.
    /// </summary>
    public Dictionary<string, int> buildingsAddOrdersCount = [];
}

/// <summary>General settings of the board.</summary>
public sealed class MarketOrdersSettings
{
    /// <summary>Maximum number of places on the board.</summary>
    [Min(0)] public int maxOrdersCount;
    public int freeDailyOrderRemoves;

    /// <summary>Id of the only reward currency that the buildings' bonus multiplies.</summary>
    public string idHousesMultCurrency = "";

    /// <summary>Time until a new order replaces a filled one, in seconds.</summary>
    public int OrderRefreshTimeComplete;

    /// <summary>Time until a new order replaces a skipped one, in seconds.</summary>
    public int OrderRefreshTimeSkip;
}

/// <summary>Groups of orders, by difficulty.</summary>
public enum EOrderGroupType : byte
{
    Simple = 0,
    Medium = 1,
    Hard = 2,
}

/// <summary>The sizes of new orders in each group. They apply from a player level on.</summary>
public sealed class OrderByLevelVo
{
    public int fromLevel;
    public OrderGroupItemVo[] groups = [];
}

/// <summary>A currency that orders can ask for.</summary>
public sealed class OrderCurrencyInfoVo
{
    public string orderCurrency = "";
}

/// <summary>Probabilities of the sizes in a group.</summary>
public sealed class OrderGroupItemVo
{
    public EOrderGroupType type;
    public OrderTypeWeightItemVo[] chances = [];
}

/// <summary>The possible sizes of orders in a group.</summary>
public sealed class OrderGroupSizeVo
{
    public EOrderGroupType type;
    public OrderGroupTypeSizeItemVo[] parameters = [];
}

/// <summary>One size of an order, and the tiers from which its lines are drawn.</summary>
public sealed class OrderGroupTypeSizeItemVo
{
    public int number;
    public OrderTierSizeItemVo[] tiers = [];
}

/// <summary>A tier of amounts, in which any good can occur. A line asks for the base amount of its good times a random factor in this range.</summary>
public sealed class OrderTierSizeItemVo
{
    public int tier;
    public float minOrderSize;
    public float maxOrderSize;

    /// <summary>Weight of the tier for each line. An order has as many lines as there are weights, or fewer if a good is drawn twice.</summary>
    public int[] slots = [];
}

/// <summary>A size, by its number, and its weight in the draw.</summary>
public sealed class OrderTypeWeightItemVo
{
    public int number;
    public int weight;
}

/// <summary>A predefined order, which isn't drawn.</summary>
public sealed class QueuedOrderVo
{
    public OrderCurrencyVo[] required = [];
    public OrderCurrencyVo[] reward = [];
}

/// <summary>
/// What an order pays: coins for the value of its goods and experience for the player's level, each times a random factor. The tier is drawn, whatever
/// the order asks for.
/// </summary>
public sealed class RewardTierVo
{
    public RewardCurrencyVo CoinsReward = new();
    public RewardCurrencyVo XpReward = new();
}

/// <summary>A currency that orders pay, and the range of its factor.</summary>
public sealed class RewardCurrencyVo
{
    public string currencyId = "";
    public float minMult;
    public float maxMult;
}

/// <summary>Base experience for an order at one player level.</summary>
public sealed class RewardExperienceVo
{
    public int xpBase;
}
