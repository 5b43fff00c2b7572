using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;

namespace Keepshore.Game.Goods.Orders;

/// <summary>The orders of the board, read from their table into one configuration.</summary>
public sealed class MarketOrdersData(GameConfig gameConfig) : DataContainerBase
{
    [PageName("MarketOrdersData")]
    public List<OrderScheme> TableData = [];

    [RemoteKey("market_orders_data")]
    public MarketOrdersConfigVo config = new();

    public override void ImportDataComplete()
    {
        config = new MarketOrdersReader(gameConfig, TableData).Read();
        ApplyData();
    }

    /// <exception cref="FormatException">A part of the configuration is missing or unusable.</exception>
    public override void ApplyData()
    {
        if (config is not { settings.maxOrdersCount: >= 0, orderChain.Count: > 0, orderCurrencies.Count: > 0, rewardTiers.Length: > 0,
            rewardExperiences.Length: > 0 })
            throw new FormatException("a part of the order configuration is missing");
        if (!config.orderChain.All(type => config.orderByLevel.Any(band => band.fromLevel <= 1 && band.groups.Any(group => group.type == type))))
            throw new FormatException("a group of orders is missing at the first level");
        foreach (var group in config.orderByLevel.SelectMany(static band => band.groups))
        {
            if (!CanDraw(group.chances.Select(static chance => chance.weight)) || !group.chances.All(chance => HasSize(group.type, chance.number)))
                throw new FormatException($"a size of {group.type} orders is missing or cannot be drawn");
        }
        if (config.queuedOrders.SelectMany(static order => order.required.Concat(order.reward)).Any(static line => line.IsEmpty))
            throw new FormatException("a predefined order has an empty line");
    }

    private static bool CanDraw(IEnumerable<int> weights) => weights.All(static weight => weight >= 0) && weights.Any(static weight => weight > 0);

    private bool HasSize(EOrderGroupType type, int number)
    {
        var tiers = config.orderGroupSizes.Where(group => group.type == type).SelectMany(static group => group.parameters)
            .FirstOrDefault(size => size.number == number)?.tiers;
        return tiers is [{ slots.Length: > 0 and var lines }, ..]
            && tiers.All(tier => tier.slots.Length == lines && tier is { minOrderSize: > 0, maxOrderSize: > 0 })
            && Enumerable.Range(0, lines).All(line => CanDraw(tiers.Select(tier => tier.slots[line])));
    }
}

/// <summary>Finds the table.</summary>
public static class MarketOrdersDataExtensions
{
    public static MarketOrdersData GetMarketOrdersData(this GameConfig config) => config.Table<MarketOrdersData>();
}

/// <summary>
/// A row of the order table, which has nine lists side by side, separated by empty lines here. Entries of some lists have several
/// rows: the first column starts an entry, and rows with that column empty continue it.
/// </summary>
[Columns(Needed = [nameof(Level), nameof(OrdersChain), nameof(OrderTypeReward), nameof(CurrencyTier), nameof(MinOrderSize), nameof(MaxOrderSize),
    nameof(WeightSlot1), nameof(RewardTier), nameof(MonetaryId), nameof(XpId), nameof(ExpLevel), nameof(OrderCurrency)])]
public sealed class OrderScheme
{
    /// <summary>Player level from which each group draws among these sizes.</summary>
    public int Level;
    public string SimpleOrders = "";
    public int OrderChanceSimple;
    public string MediumOrders = "";
    public int OrderChanceMedium;
    public string HardOrders = "";
    public int OrderChanceHard;

    public string OrdersChain = "";

    /// <summary>Group and number of a size, such as Medium2.</summary>
    public string OrderTypeReward = "";
    public int CurrencyTier;
    public float MinOrderSize, MaxOrderSize;
    public string WeightSlot1 = "", WeightSlot2 = "", WeightSlot3 = "", WeightSlot4 = "";

    public string RewardTier = "";
    public string MonetaryId = "";
    public float MonetaryMutMin, MonetaryMutMax;
    public string XpId = "";
    public float XPMultMin, XPMultMax;

    public int ExpLevel, XPBase;

    public string OrderCurrency = "";

    public string SettingKey = "", SettingValue = "";

    public int QueueOrder;
    public string QueueRequired = "";
    public int QueueRequiredAmount;
    public string QueueReward = "";
    public int QueueRewardAmount;

    public int AddOrdersCount;
    public string BuildingId = "";
}
