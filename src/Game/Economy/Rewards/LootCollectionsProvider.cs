/*
 * Turns planned rewards and ids of loot collections into concrete items and currency amounts by
 * random draws. GetOrCreateGenerateRewardList looks in the caller's dictionary first; otherwise it
 * draws the plan's collections, adds its fixed rewards and scales the currencies to the player's
 * level. The overload for several collections repeats the one for a single id, which rolls for
 * each row and lets DrawFromList pick an entry. No results are stored here, so only the caller's
 * dictionary keeps a reward the same between calls.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Services.Utilities;

namespace Keepshore.Game.Economy.Rewards;

/// <summary>Draws the contents of loot collections.</summary>
public interface ILootCollectionsProvider
{
    /// <summary>
    /// Returns the rewards for a day of the calendar or for a chest. They are drawn once and then kept in the caller's
    /// <paramref name="generateRewardData"/>.
    /// </summary>
    RewardsListItem GetOrCreateGenerateRewardList(int index, RewardsListWithLootCollection? rewardListById,
        Dictionary<int, RewardsListItem> generateRewardData);

    /// <summary>Draws the contents of a collection. Returns false when it doesn't exist.</summary>
    bool GetRewardsFromLootCollection(string id, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies);

    /// <summary>Draws each collection as many times as its number says.</summary>
    void GetRewardsFromLootCollection(List<KeyValuePair<string, int>> lootCollections, out List<KeyValuePair<string, int>> items,
        out List<CurrencyAmount> currencies);
}

/// <inheritdoc cref="ILootCollectionsProvider"/>
public sealed class LootCollectionsProvider(GameConfig gameConfig, IRewardProvider rewards, Random random, Log log) : ILootCollectionsProvider
{
    private LootCollectionsData Loot => gameConfig.GetLootCollectionsTableData();

    public RewardsListItem GetOrCreateGenerateRewardList(
        int index, RewardsListWithLootCollection? rewardListById, Dictionary<int, RewardsListItem> generateRewardData)
    {
        // Callers share the stored object, so changes to it show up in later calls.
        if (generateRewardData.TryGetValue(index, out var existing))
            return existing;
        // Stored before the check below, so a missing plan leaves an empty reward under this
        // index, and later calls return it without another error.
        var list = generateRewardData[index] = new RewardsListItem();
        if (rewardListById is null)
        {
            log.Error($"[DailyRewardController] GetOrCreateGenerateRewardList error : rewardListById is NULL; index = {index}");
            return list;
        }
        GetRewardsFromLootCollection(rewardListById.LootCollections, out var items, out var currencies);
        list.Items.AddRange([.. items, .. rewardListById.Items]);
        // Drawn and fixed currencies are both scaled here. The two GetRewardsFromLootCollection
        // methods return their amounts unscaled.
        list.Currencies.AddRange(currencies.Concat(rewardListById.Currencies).Select(GrowWithPlayer));
        list.Skins.AddRange(rewardListById.Skins);
        return list;
    }

    public void GetRewardsFromLootCollection(
        List<KeyValuePair<string, int>> lootCollections, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
    {
        (items, currencies) = ([], []);
        foreach (var (id, count) in lootCollections)
        {
            for (int i = 0; i < count; i++)
            {
                // Each round fills its own lists, so a currency drawn in two rounds gives two
                // entries.
                GetRewardsFromLootCollection(id, out var moreItems, out var moreCurrencies);
                items.AddRange(moreItems);
                currencies.AddRange(moreCurrencies);
            }
        }
    }

    public bool GetRewardsFromLootCollection(string id, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
    {
        (items, currencies) = ([], []);
        // An unknown id still yields two empty lists, which the overload above adds without
        // checking the result.
        if (Loot.GetDraws(id) is not { } draws)
        {
            log.Error($"[ShopChestController] GetRewardsFromLootCollection error not found lootCollections for id = {id}");
            return false;
        }
        foreach (var draw in draws)
        {
            // Each draw has its own roll. With LCMin 2 and LCMax 4, there are two to four rolls;
            // with LCMin 3 and LCMax 0, exactly three.
            for (int left = Between(draw.LCMin, draw.LCMax); left > 0; left--)
            {
                // Next(101) returns 0 to 100, so a chance of 100 always succeeds.
                if (random.Next(101) <= draw.LootItemChance)
                    DrawFromList(draw.LCItems, items, currencies);
            }
        }
        return true;
    }

    private void DrawFromList(string listId, List<KeyValuePair<string, int>> items, List<CurrencyAmount> currencies)
    {
        if (Loot.GetList(listId) is not { } list)
        {
            log.Error($"[ShopChestController] GetRewardItems error not found data for item LCItems = {listId}");
            return;
        }
        // If the weighted choice returns nothing, the last entry of the list is taken.
        var drawn = list.GetRandomByWeight(static entry => entry.LootItemWeight, random) ?? list[^1];
        int amount = Between(drawn.LIMin, drawn.LIMax);
        // The types are compared with case. Any other type, or a currency that the config doesn't
        // know, adds nothing.
        if (drawn.LootItemType == "Item")
            items.Add(new(drawn.LootItemID, amount));
        else if (drawn.LootItemType == "currency" && gameConfig.GetCurrencyData(drawn.LootItemID) is { } currency)
        {
            // Draws of an equivalent currency within one collection are added up: 20 and then 30
            // become one entry of 50.
            if (currencies.Find(other => other.IsEquivalent(currency)) is { } same)
                same.AddAmount(amount);
            else
                currencies.Add(new CurrencyAmount(currency, amount));
        }
    }

    /// <summary>Returns a random number from the minimum to the maximum. Rows may specify only the minimum.</summary>
    private int Between(int min, int max) => random.Next(min, Math.Max(min, max) + 1);

    /// <summary>
    /// ConvertToSmartReward changes the object that it gets, so a copy protects the plan, which may
    /// be used again. The planned amount serves as a number of base amounts: 3 becomes 150 where
    /// GetMultiple returns 50. A currency without a row in CurrenciesData keeps its amount.
    /// </summary>
    private CurrencyAmount GrowWithPlayer(CurrencyAmount amount)
        => rewards.ConvertToSmartReward(amount.Copy(), gameConfig.GetAdConfigData().RwDailyRewardsRewardMultiplier, amount.Amount);
}
