/*
 * Builds one order per call of GenerateNext: it takes an id, picks a group and a size, draws goods
 * and amounts, and derives the rewards from them. The id counter, the place in the chain of groups
 * and the current round of reward tiers are kept in the shared state, while the rounds of goods
 * live only in this object. Each call advances them, so generating an order has effects even if
 * the order is thrown away. CanGenerate must be true beforehand, since a draw from no goods fails.
 */
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Goods.Orders;

/// <summary>Draws orders that grow with the player. Goods and reward tiers are drawn in rounds, so that they vary.</summary>
public sealed class MarketOrdersGenerator(
    GameConfig gameConfig, IMarketOrdersState state, IMarketOrdersDatabase database, IPlayerService players, IRewardProvider rewards, Random random)
{
    /// <summary>Goods that are still to be drawn in this round, by tier. Every tier draws from all goods, but has its own rounds.</summary>
    private readonly Dictionary<int, List<OrderCurrencyInfoVo>> _availableCurrenciesByTiers = [];
    private int _previousPlayerLevel;

    /// <summary>Whether there is a good that orders can ask for at the player's level. Tables from a remote source may lack one.</summary>
    public bool CanGenerate => database.Config.orderCurrencies.Values.Any(IsAvailable);

    private int Level => players.Player.Level.CurrentValue;

    public OrderFromBoard GenerateNext()
    {
        int id = NextId();
        var requires = GenerateOrderRequires(out string description);
        return new OrderFromBoard { Id = id, Requires = requires, Rewards = GenerateOrderRewards(requires), OrderGroupType = description };
    }

    /// <summary>
    /// Advances the stored counter and returns its new value. After int.MaxValue comes 1, so the id
    /// doesn't overflow.
    /// </summary>
    public int NextId() => state.GenerationOrderId = state.GenerationOrderId == int.MaxValue ? 1 : state.GenerationOrderId + 1;

    private EOrderGroupType NextOrderGroup()
    {
        var chain = database.Config.orderChain;
        // In a chain of three, the third group stores index 3. The next call finds that out of
        // range and starts again at 0.
        int index = state.OrderChainIndex >= 0 && state.OrderChainIndex < chain.Count ? state.OrderChainIndex : 0;
        state.OrderChainIndex = index + 1;
        return chain[index];
    }

    private OrderCurrencyVo[] GenerateOrderRequires(out string description)
    {
        var type = NextOrderGroup();
        int number = database.GetOrderGroupItem(Level, type).chances.GetRandomByWeight(static chance => chance.weight, random)!.number;
        var tiers = database.GetOrderSizeByNumber(type, number).tiers;
        description = $"type :{type}{number}";
        var lines = new List<OrderCurrencyVo>();
        // Each slot yields at most one line. The first tier sets the number of slots, so a tier
        // with fewer weights would fail in the draw.
        for (int slot = 0; slot < tiers[0].slots.Length; slot++)
        {
            int index = slot;
            var tier = tiers.GetRandomByWeight(each => each.slots[index], random)!;
            string id = DrawCurrency(tier.tier).orderCurrency;
            float size = Draw(tier.minOrderSize, tier.maxOrderSize);
            // Tiers have separate rounds, so a good can come up twice. The repeat is dropped
            // without a new draw, but it stays used up in its tier's round.
            if (lines.Exists(line => line.Id == id))
                continue;
            var row = gameConfig.GetCurrenciesData().GetDataById(id)!;
            // A size of 1.25, a multiplier of 2 and an SRValue of 5 make 12.5, so the line asks
            // for 13.
            int amount = RoundUp((decimal)size * (decimal)rewards.GetMult(row.SRMult) * (decimal)row.SRValue);
            lines.Add(new OrderCurrencyVo { Id = id, Amount = amount, OrderSize = $"Order Size : {size}" });
        }
        return [.. lines];
    }

    private OrderCurrencyInfoVo DrawCurrency(int tier)
    {
        // The available goods depend on the player's level.
        if (_previousPlayerLevel != Level)
            _availableCurrenciesByTiers.Clear();
        _previousPlayerLevel = Level;
        var available = _availableCurrenciesByTiers.GetOrAdd(tier, static _ => []);
        // An empty list starts a new round. With three goods, its first three draws bring each
        // good once, unless the level changes.
        if (available.Count == 0)
            available.AddRange(database.Config.orderCurrencies.Values.Where(IsAvailable));
        var drawn = available[random.Next(available.Count)];
        available.Remove(drawn);
        return drawn;
    }

    /// <summary>
    /// Both limits are included: UnlockLevel 3 and UnusedLevel 7 allow levels 3 to 7.
    /// </summary>
    private bool IsAvailable(OrderCurrencyInfoVo currency)
        => gameConfig.GetCurrenciesData().GetDataById(currency.orderCurrency) is { } row && row.UnlockLevel <= Level && Level <= row.UnusedLevel;

    private OrderCurrencyVo[] GenerateOrderRewards(OrderCurrencyVo[] requires)
    {
        var tier = DrawRewardTier();
        float coins = Draw(tier.CoinsReward.minMult, tier.CoinsReward.maxMult), experience = Draw(tier.XpReward.minMult, tier.XpReward.maxMult);
        // Each line is rounded up by itself: with a factor of 0.5, goods worth 15 and 5 pay 8 + 3
        // = 11, not 10. The sum is a long, so it can pass the int limit before it is capped.
        long pay = requires.Sum(line => (long)RoundUp((decimal)coins * line.Amount * BasePriceOf(line)));
        return
        [
            new OrderCurrencyVo { Id = tier.CoinsReward.currencyId, Amount = (int)Math.Min(pay, int.MaxValue), MonetaryMult = $"MonetaryMult : {coins}" },
            new OrderCurrencyVo
            {
                Id = tier.XpReward.currencyId, Amount = RoundUp((decimal)experience * database.GetRewardExperience(Level).xpBase),
                XPMult = $"XPMult : {experience}",
            },
        ];
    }

    /// <summary>
    /// The id must also be a key in orderCurrencies, or GetCurrency throws.
    /// </summary>
    private int BasePriceOf(OrderCurrencyVo line) => gameConfig.GetCurrenciesData().GetDataById(database.GetCurrency(line.Id!).orderCurrency)!.BasePrice;

    private RewardTierVo DrawRewardTier()
    {
        var tiers = database.Config.rewardTiers;
        if (tiers.Length == 0)
            throw new InvalidOperationException("[MarketOrdersService] Reward tiers count must be greater than zero");
        // Each pass uses up one index, and a refill holds only valid ones, so the loop ends. With
        // three tiers and only a 5 left in the save, the 5 is dropped, 0 to 2 are added and the
        // next draw succeeds.
        while (true)
        {
            if (state.RewardIndexes.Count == 0)
                state.AddRewardIndexes(Enumerable.Range(0, tiers.Length));
            int drawn = state.RewardIndexes[random.Next(state.RewardIndexes.Count)];
            state.RemoveRewardIndex(drawn);
            // The save may contain tiers that the tables no longer have.
            if (drawn >= 0 && drawn < tiers.Length)
                return tiers[drawn];
        }
    }

    private float Draw(float min, float max) => float.Lerp(min, max, random.NextSingle());

    /// <summary>Rounds up. Calculated in decimals so that 0.6 of 10 is exactly 6 and isn't rounded up to 7.</summary>
    private static int RoundUp(decimal value) => (int)Math.Min(Math.Ceiling(value), int.MaxValue);
}
