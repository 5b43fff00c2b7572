using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The chests and gifts of the shop: what opens them now, what they contain, and when they are available again.</summary>
public interface IShopChestController
{
    /// <summary>Emits the id of each chest that the player has taken.</summary>
    Observable<string> OnClaim { get; }

    /// <summary>Whether any chest with a waiting time or a daily limit is available.</summary>
    bool HasAttention();

    ShopTerms GetTerms(string id);

    /// <summary>Returns the contents. Those of a chest are random, the amount in a gift depends on the player's level.</summary>
    RewardsListItem GetRewards(string id);

    /// <summary>Records that the player has opened the chest, for its waiting time or its daily limit. A key changes neither.</summary>
    void Claim(string id, bool isForKey = false);
}

/// <inheritdoc cref="IShopChestController"/>
public sealed class ShopChestController(
    GameConfig config, ICurrencyController purse, IRewardProvider amounts, ILootCollectionsProvider loot, IGameDataController data, SignalBus signals,
    Clock clock)
    : IShopChestController
{
    /// <summary>Names of the analytics events for chests that are reported when taken, by the id of the chest.</summary>
    private static readonly Dictionary<string, string> ClaimEvents = new() { ["chest_free"] = "chest_free_claim", ["chest_gift"] = "coins_free_claim" };

    private readonly Subject<string> _onClaim = new();

    public Observable<string> OnClaim => _onClaim;
    private Dictionary<string, ShopChestVo> States => data.CurrentGameData.ShopChest;
    private IReadOnlyDictionary<string, ConfigIAPScheme> Chests => config.GetConfigIAPData().GetChestsData();

    public bool HasAttention() => Chests.Values.Any(chest => HasTimer(chest) && GetLeftTime(chest) <= TimeSpan.Zero);

    public ShopTerms GetTerms(string id)
    {
        var chest = Chests[id];
        var left = GetLeftTime(chest);
        if (chest.IsFree && left <= TimeSpan.Zero)
            return new(EShopPayment.Free);
        // A key opens the chest at any time.
        if (purse.GetCurrencyDataById(chest.KeyType) is { } key && purse.HasCurrency(key.Id))
            return new(EShopPayment.Price, new CurrencyAmount(key, 1));
        if (left > TimeSpan.Zero)
            return new(EShopPayment.Wait, Left: left);
        if (purse.GetCurrencyDataById(chest.ChestItemPriceCurrency) is { } price)
            return new(EShopPayment.Price, new CurrencyAmount(price, chest.ChestItemPriceAmount));
        return new(chest.RwPlacement.Length > 0 ? EShopPayment.Reward : EShopPayment.Wait);
    }

    public RewardsListItem GetRewards(string id)
    {
        var (chest, rewards) = (Chests[id], new RewardsListItem());
        if (!chest.IsGift)
            loot.GetRewardsFromLootCollection(chest.ChestLootCollection, out rewards.Items, out rewards.Currencies);
        else if (purse.GetCurrencyDataById(chest.ChestLootCollection) is { } currency)
            rewards.Currencies.Add(new CurrencyAmount(currency, amounts.GetMultiple(currency.Id, config.GetConfigIAPData().ShopCoinsFreeMultiplier)));
        return rewards;
    }

    public void Claim(string id, bool isForKey = false)
    {
        var chest = Chests[id];
        if (HasTimer(chest) && !isForKey)
        {
            var state = States.GetOrAdd(id, static _ => new ShopChestVo());
            // The limit was reached on an earlier day. Chests without a limit don't need the count.
            if (state.Count >= chest.ChestDailyLimit)
                state.Count = 0;
            state.Count++;
            state.LastUsedDateTime = clock.UtcNow;
        }
        if (ClaimEvents.TryGetValue(id, out string? name))
            signals.SendAnalytics(name);
        _onClaim.OnNext(id);
    }

    private static bool HasTimer(ConfigIAPScheme chest) => chest.ChestDailyLimit > 0 || chest.ChestCooldownSeconds > 0;

    /// <summary>Returns the remaining waiting time. With a daily limit, the cooldown doesn't apply.</summary>
    private TimeSpan GetLeftTime(ConfigIAPScheme chest)
    {
        if (States.GetValueOrDefault(chest.ChestItemId) is not { } state)
            return TimeSpan.Zero;
        // A player who has set his clock back waits once more from now on, but not until the old date.
        if (state.LastUsedDateTime > clock.UtcNow)
            state.LastUsedDateTime = clock.UtcNow;
        if (chest.ChestDailyLimit <= 0)
            return state.LastUsedDateTime.AddSeconds(chest.ChestCooldownSeconds) - clock.UtcNow;
        return state.Count < chest.ChestDailyLimit ? TimeSpan.Zero : TimeProviderExtensions.GetResetTime(state.LastUsedDateTime) - clock.UtcNow;
    }
}

/// <summary>What the player has to do for a product. A reward costs a ticket or an advert.</summary>
public enum EShopPayment { Free, Price, Reward, Wait }

/// <param name="Left">Time until the product is available again.</param>
public readonly record struct ShopTerms(EShopPayment Payment, CurrencyAmount? Price = null, TimeSpan Left = default);
