using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;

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
        config = new MarketOrdersConfigVo
        {
            orderChain = [.. TableData.Where(static row => row.OrdersChain.Length > 0).Select(static row => Enum.Parse<EOrderGroupType>(row.OrdersChain))],
            orderByLevel = [.. EntriesOf(static row => row.Level > 0).Select(ReadBand)],
            orderGroupSizes = [.. EntriesOf(static row => row.OrderTypeReward.Length > 0, static row => row.CurrencyTier > 0)
                .GroupBy(static rows => rows[0].OrderTypeReward[..^1], ReadSize)
                .Select(static group => new OrderGroupSizeVo { type = Enum.Parse<EOrderGroupType>(group.Key), parameters = [.. group] })],
            rewardTiers = [.. TableData.Where(static row => row.RewardTier.Length > 0).Select(static row => new RewardTierVo
            {
                CoinsReward = new RewardCurrencyVo { currencyId = row.MonetaryId, minMult = row.MonetaryMutMin, maxMult = row.MonetaryMutMax },
                XpReward = new RewardCurrencyVo { currencyId = row.XpId, minMult = row.XPMultMin, maxMult = row.XPMultMax },
            })],
            rewardExperiences = [.. TableData.Where(static row => row.ExpLevel > 0).OrderBy(static row => row.ExpLevel)
                .Select(static row => new RewardExperienceVo { xpBase = row.XPBase })],
            orderCurrencies = TableData.Where(static row => row.OrderCurrency.Length > 0)
                .ToDictionary(static row => row.OrderCurrency, static row => new OrderCurrencyInfoVo { orderCurrency = row.OrderCurrency }),
            queuedOrders = [.. EntriesOf(static row => row.QueueOrder > 0).Select(static rows => new QueuedOrderVo
            {
                required = ReadLines(rows, static row => row.QueueRequired, static row => row.QueueRequiredAmount),
                reward = ReadLines(rows, static row => row.QueueReward, static row => row.QueueRewardAmount),
            })],
            buildingsAddOrdersCount = TableData.Where(static row => row.BuildingId.Length > 0)
                .ToDictionary(static row => row.BuildingId, static row => row.AddOrdersCount),
        };
        gameConfig.ConfigSchemeApplyData(config.settings, GameConfig.GetConfigScheme(TableData, static row => row.SettingKey, static row => row.SettingValue));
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
            && tiers.All(tier => tier.slots.Length == lines && tier.minOrderSize > 0 && tier.maxOrderSize >= tier.minOrderSize)
            && Enumerable.Range(0, lines).All(line => CanDraw(tiers.Select(tier => tier.slots[line])));
    }

    /// <summary>Splits the table into entries: each row that opens an entry, with the rows up to the next one.</summary>
    /// <param name="belongs">Whether a row counts; all do when null.</param>
    private List<List<OrderScheme>> EntriesOf(Func<OrderScheme, bool> opens, Func<OrderScheme, bool>? belongs = null)
    {
        var entries = new List<List<OrderScheme>>();
        foreach (var row in TableData)
        {
            if (opens(row))
                entries.Add([]);
            if (entries.Count > 0 && belongs?.Invoke(row) != false)
                entries[^1].Add(row);
        }
        return entries;
    }

    private static OrderByLevelVo ReadBand(List<OrderScheme> rows) => new()
    {
        fromLevel = rows[0].Level,
        groups =
        [
            ReadChances(EOrderGroupType.Simple, rows, static row => row.SimpleOrders, static row => row.OrderChanceSimple),
            ReadChances(EOrderGroupType.Medium, rows, static row => row.MediumOrders, static row => row.OrderChanceMedium),
            ReadChances(EOrderGroupType.Hard, rows, static row => row.HardOrders, static row => row.OrderChanceHard),
        ],
    };

    private static OrderGroupItemVo ReadChances(
        EOrderGroupType type, List<OrderScheme> rows, Func<OrderScheme, string> number, Func<OrderScheme, int> weight) => new()
    {
        type = type,
        chances = [.. rows.Where(row => number(row).Length > 0)
            .Select(row => new OrderTypeWeightItemVo { number = int.Parse(number(row)), weight = weight(row) })],
    };

    private static OrderGroupTypeSizeItemVo ReadSize(List<OrderScheme> rows) => new()
    {
        number = int.Parse(rows[0].OrderTypeReward[^1..]),
        tiers = [.. rows.Select(static row => new OrderTierSizeItemVo
        {
            tier = row.CurrencyTier,
            minOrderSize = row.MinOrderSize,
            maxOrderSize = row.MaxOrderSize,
            slots = [.. new[] { row.WeightSlot1, row.WeightSlot2, row.WeightSlot3, row.WeightSlot4 }.Where(static weight => weight.Length > 0)
                .Select(int.Parse)],
        })],
    };

    private static OrderCurrencyVo[] ReadLines(List<OrderScheme> rows, Func<OrderScheme, string> id, Func<OrderScheme, int> amount)
        => [.. rows.Where(row => id(row).Length > 0).Select(row => new OrderCurrencyVo { Id = id(row), Amount = amount(row) })];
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
