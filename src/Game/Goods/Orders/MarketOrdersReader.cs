/*
 * Turns the rows of the order table into a MarketOrdersConfigVo and checks the references between
 * its lists on the way. Read fixes the order: sizes come first, because the chances of each level
 * band are looked up in _sizes, and bands come before the chain, which may only name groups that
 * exist at level 1. Lists whose entries span several rows go through EntriesOf, while the others
 * filter the table row by row. The helpers that check a value report a bad one themselves and
 * return null or false, so their callers only have to drop it. One bad size can therefore also
 * cost the chances that name it and a group in the chain.
 */
using System.Globalization;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Game.Goods.Orders;

/// <summary>
/// Reads the configuration of orders from their table, which has nine lists side by side. An entry that can't be used is named and left out of its own list,
/// together with what depends on it.
/// </summary>
internal sealed class MarketOrdersReader(GameConfig gameConfig, List<OrderScheme> table)
{
    private static readonly string[] Groups = Enum.GetNames<EOrderGroupType>();

    /// <summary>
    /// Filled by ReadSizes and never cleared, so a reader is good for one call of Read: a second
    /// call would report each size as a duplicate.
    /// </summary>
    private readonly Dictionary<(EOrderGroupType Type, int Number), OrderGroupTypeSizeItemVo> _sizes = [];

    public MarketOrdersConfigVo Read()
    {
        ReadSizes();
        var bands = ReadBands();
        // ReadBands has already lowered the first band to level 1 if needed, and ReadBand has
        // dropped groups without a usable chance, so a group counts here only if an order can be
        // drawn from it.
        var groupsAtStart = bands.Where(static band => band.fromLevel <= 1).SelectMany(static band => band.groups, static (_, group) => group.type).ToHashSet();
        // The reward tiers join their two currency checks with a single &, so that both columns
        // are checked and reported even if the first one fails.
        var config = new MarketOrdersConfigVo
        {
            orderByLevel = [.. bands],
            orderChain = ReadChain(groupsAtStart),
            orderGroupSizes = [.. _sizes.GroupBy(static size => size.Key.Type, static size => size.Value)
                .Select(static group => new OrderGroupSizeVo { type = group.Key, parameters = [.. group] })],
            rewardTiers = [.. table.Where(static row => row.RewardTier.Length > 0)
                .Where(row => IsCurrency(row, row.MonetaryId, nameof(row.MonetaryId)) & IsCurrency(row, row.XpId, nameof(row.XpId)))
                .Select(static row => new RewardTierVo
                {
                    CoinsReward = new RewardCurrencyVo { currencyId = row.MonetaryId, minMult = row.MonetaryMutMin, maxMult = row.MonetaryMutMax },
                    XpReward = new RewardCurrencyVo { currencyId = row.XpId, minMult = row.XPMultMin, maxMult = row.XPMultMax },
                })],
            rewardExperiences = [.. table.Where(static row => row.ExpLevel > 0).OrderBy(static row => row.ExpLevel)
                .Select(static row => new RewardExperienceVo { xpBase = row.XPBase })],
            orderCurrencies = gameConfig.Index(table.Where(row => row.OrderCurrency.Length > 0
                && IsPriced(row)), static row => row.OrderCurrency, nameof(OrderScheme.OrderCurrency))
                .ToDictionary(static row => row.Key, static row => new OrderCurrencyInfoVo { orderCurrency = row.Key }),
            queuedOrders = [.. EntriesOf(static row => row.QueueOrder > 0).Select(ReadOrder).OfType<QueuedOrderVo>()],
            buildingsAddOrdersCount = gameConfig.Index(table.Where(static row => row.BuildingId.Length > 0), static row => row.BuildingId,
                nameof(OrderScheme.BuildingId)).ToDictionary(static row => row.Key, static row => row.Value.AddOrdersCount),
        };
        // Settings are pairs of key and value, one per row, and are written into the settings
        // object that the new config already holds.
        gameConfig.ConfigSchemeApplyData(config.settings, gameConfig.GetConfigScheme(table, static row => row.SettingKey, static row => row.SettingValue),
            nameof(OrderScheme.SettingValue));
        return config;
    }

    /// <summary>Splits the table into entries: each row that opens an entry, with the rows up to the next one.</summary>
    private List<List<OrderScheme>> EntriesOf(Func<OrderScheme, bool> opens)
    {
        var entries = new List<List<OrderScheme>>();
        foreach (var row in table)
        {
            if (opens(row))
                entries.Add([]);
            // Rows above the first opening row belong to no entry and are dropped. Levels 0, 1, 0,
            // 5 give two entries, {1, 0} and {5}. An entry thus has at least one row, and rows[0]
            // is the one that opened it. It may also contain rows that only other lists use, so
            // callers must filter.
            if (entries.Count > 0)
                entries[^1].Add(row);
        }
        return entries;
    }

    private void ReadSizes()
    {
        foreach (var rows in EntriesOf(static row => row.OrderTypeReward.Length > 0))
        {
            string name = rows[0].OrderTypeReward;
            // The last character is the number and the rest the group: "Simple2" gives Simple and
            // 2. A name of one character leaves an empty group, which doesn't parse.
            if (!Enum.TryParse(name[..^1], out EOrderGroupType type) || !char.IsAsciiDigit(name[^1]))
            {
                LeaveOut(rows[0], nameof(OrderScheme.OrderTypeReward), $"'{name}' is no size of orders. Write {string.Join(", ", Groups)} and a digit");
                continue;
            }
            int number = name[^1] - '0';
            var tiers = rows.Where(static row => row.CurrencyTier > 0).Select(ReadTier).OfType<OrderTierSizeItemVo>().ToList();
            // The first usable tier sets the number of lines, and tiers with a different number of
            // weights are dropped. With 3, 3 and 2 weights, the third tier goes. Later code can
            // then index the slots of each tier up to this number.
            int lines = tiers.Count > 0 ? tiers[0].slots.Length : 0;
            tiers.RemoveAll(tier => tier.slots.Length != lines);
            // Each line needs at least one tier with a weight above 0, or nothing could be drawn
            // for it. Tiers with the weights (5, 0) and (3, 0) fail, because the second line has
            // none. Zero lines means that no tier was usable or that the first one had no weights.
            if (lines == 0 || !Enumerable.Range(0, lines).All(line => tiers.Exists(tier => tier.slots[line] > 0)))
                LeaveOut(rows[0], nameof(OrderScheme.OrderTypeReward), $"no tier of {name} can be drawn for each of its lines");
            else if (!_sizes.TryAdd((type, number), new OrderGroupTypeSizeItemVo { number = number, tiers = [.. tiers] }))
                LeaveOut(rows[0], nameof(OrderScheme.OrderTypeReward), $"{name} stands further up, too");
        }
    }

    /// <summary>
    /// Returns null after reporting if a weight or a size is wrong, so that a tier is taken whole
    /// or not at all.
    /// </summary>
    private OrderTierSizeItemVo? ReadTier(OrderScheme row)
    {
        var weights = new List<int>();
        foreach (var (column, text) in (ReadOnlySpan<(string, string)>)[(nameof(row.WeightSlot1), row.WeightSlot1), (nameof(row.WeightSlot2), row.WeightSlot2),
            (nameof(row.WeightSlot3), row.WeightSlot3), (nameof(row.WeightSlot4), row.WeightSlot4)])
        {
            // An empty column adds no slot, while "0" adds one that this tier is never drawn for.
            // The columns "5", "", "2", "" give the slots 5 and 2.
            if (text.Length == 0)
                continue;
            if (ReadNumber(row, column, text) is not { } weight)
                return null;
            weights.Add(weight);
        }
        if (row is { MinOrderSize: > 0, MaxOrderSize: > 0 })
        {
            return new OrderTierSizeItemVo
            {
                tier = row.CurrencyTier, minOrderSize = row.MinOrderSize, maxOrderSize = row.MaxOrderSize, slots = [.. weights],
            };
        }
        LeaveOut(row, nameof(row.MinOrderSize), $"sizes from {row.MinOrderSize} to {row.MaxOrderSize} are wrong. Both must be above 0");
        return null;
    }

    /// <summary>
    /// Needs the sizes to be read already. Makes sure that the lowest band starts at level 1, so
    /// that no level is left without a band: bands from 3 and 5 become bands from 1 and 5.
    /// </summary>
    private List<OrderByLevelVo> ReadBands()
    {
        var entries = EntriesOf(static row => row.Level > 0);
        var bands = entries.ConvertAll(ReadBand);
        if (bands.MinBy(static band => band.fromLevel) is not { fromLevel: > 1 } first)
            return bands;
        // ConvertAll keeps the order, so the index of a band also finds its entry, whose first row
        // is the one to name. The band is reported but stays in the list.
        LeaveOut(entries[bands.IndexOf(first)][0], nameof(OrderScheme.Level), $"the orders of level {first.fromLevel} also count below it");
        first.fromLevel = 1;
        return bands;
    }

    /// <summary>Reads the groups of a level. For one that has no sizes here, the level below counts.</summary>
    private OrderByLevelVo ReadBand(List<OrderScheme> rows) => new()
    {
        fromLevel = rows[0].Level,
        groups = [.. new[]
        {
            ReadChances(EOrderGroupType.Simple, nameof(OrderScheme.SimpleOrders), rows, static row => row.SimpleOrders, static row => row.OrderChanceSimple),
            ReadChances(EOrderGroupType.Medium, nameof(OrderScheme.MediumOrders), rows, static row => row.MediumOrders, static row => row.OrderChanceMedium),
            ReadChances(EOrderGroupType.Hard, nameof(OrderScheme.HardOrders), rows, static row => row.HardOrders, static row => row.OrderChanceHard),
        }.Where(static group => group.chances.Length > 0)],
    };

    /// <summary>
    /// Reads one group of a band. A bad row costs only its own chance. If none is left, the empty
    /// result makes ReadBand drop the group.
    /// </summary>
    private OrderGroupItemVo ReadChances(
        EOrderGroupType type, string column, List<OrderScheme> rows, Func<OrderScheme, string> size, Func<OrderScheme, int> weight)
    {
        var chances = new List<OrderTypeWeightItemVo>();
        foreach (var row in rows.Where(row => size(row).Length > 0))
        {
            if (ReadNumber(row, column, size(row)) is not { } number)
                continue;
            // The column holds only the number, since the group is given by the column itself: "2"
            // under SimpleOrders looks for the size that was read from "Simple2".
            if (!_sizes.ContainsKey((type, number)))
                LeaveOut(row, column, $"the column {nameof(OrderScheme.OrderTypeReward)} has no usable size {type}{number}");
            else if (weight(row) <= 0)
                LeaveOut(row, column, $"the chance of {type}{number} must be above 0");
            else
                chances.Add(new OrderTypeWeightItemVo { number = number, weight = weight(row) });
        }
        return new OrderGroupItemVo { type = type, chances = [.. chances] };
    }

    /// <param name="atStart">The groups that the first level has, so that each can be drawn at any level.</param>
    private List<EOrderGroupType> ReadChain(HashSet<EOrderGroupType> atStart)
    {
        // Keeps the order of the table and any repeats, so a group may stand in the chain several
        // times.
        var chain = new List<EOrderGroupType>();
        foreach (var row in table.Where(static row => row.OrdersChain.Length > 0))
        {
            if (!Enum.TryParse(row.OrdersChain, out EOrderGroupType type))
                LeaveOut(row, nameof(row.OrdersChain), $"'{row.OrdersChain}' is none of {string.Join(", ", Groups)}{Suggestion.For(row.OrdersChain, Groups)}");
            else if (!atStart.Contains(type))
                LeaveOut(row, nameof(row.OrdersChain), $"there are no {type} orders at level 1");
            else
                chain.Add(type);
        }
        return chain;
    }

    /// <summary>Returns null if a line is wrong, since the rest of the order would be unfair.</summary>
    private QueuedOrderVo? ReadOrder(List<OrderScheme> rows)
    {
        // Both sides are read before either is tested for null, so faults in the goods and in the
        // reward are reported in one go.
        var required = ReadLines(rows, nameof(OrderScheme.QueueRequired), static row => row.QueueRequired, static row => row.QueueRequiredAmount);
        var reward = ReadLines(rows, nameof(OrderScheme.QueueReward), static row => row.QueueReward, static row => row.QueueRewardAmount);
        return required is null || reward is null ? null : new QueuedOrderVo { required = required, reward = reward };
    }

    /// <summary>
    /// Returns null if any line is wrong, but an empty array if there are no lines, which ReadOrder
    /// accepts.
    /// </summary>
    private OrderCurrencyVo[]? ReadLines(List<OrderScheme> rows, string column, Func<OrderScheme, string> id, Func<OrderScheme, int> amount)
    {
        // A row counts as soon as it has an id or an amount, so that a half-filled one reaches the
        // checks below instead of being skipped.
        var lines = rows.FindAll(row => id(row).Length > 0 || amount(row) != 0);
        if (lines.Find(row => !IsCurrency(row, id(row), column)) is not null)
            return null;
        if (lines.Find(row => amount(row) <= 0) is { } wrong)
        {
            // The name is put together from the id column, so QueueRequired and QueueReward must
            // keep amount columns of the same name plus "Amount".
            LeaveOut(wrong, column + "Amount", "the amount must be above 0");
            return null;
        }
        return [.. lines.Select(row => new OrderCurrencyVo { Id = id(row), Amount = amount(row) })];
    }

    private bool IsCurrency(OrderScheme row, string id, string column)
    {
        if (gameConfig.GetCurrencyData(id) is not null)
            return true;
        LeaveOut(row, column, gameConfig.Unknown(id));
        return false;
    }

    /// <summary>Whether the table of currencies says what a good is worth.</summary>
    private bool IsPriced(OrderScheme row)
    {
        if (gameConfig.GetCurrenciesData().GetDataById(row.OrderCurrency) is not null)
            return true;
        LeaveOut(row, nameof(row.OrderCurrency), $"CurrenciesData.csv has no line for '{row.OrderCurrency}'");
        return false;
    }

    private int? ReadNumber(OrderScheme row, string column, string text)
    {
        // NumberStyles.None allows digits only, so "-1", " 3" and "1.5" fail, as does a number too
        // large for an int. A result is therefore never negative, but it can be 0.
        if (int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int number))
            return number;
        LeaveOut(row, column, $"'{text}' is no whole number");
        return null;
    }

    /// <summary>
    /// Only reports. Leaving the entry out is up to the caller, which has to skip it or return null
    /// or false.
    /// </summary>
    private void LeaveOut(OrderScheme row, string column, string fault) => gameConfig.Report(row, column, fault);
}
