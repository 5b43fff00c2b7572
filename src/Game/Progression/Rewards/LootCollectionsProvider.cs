using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Shell.Utilities;

namespace Keepshore.Game.Progression.Rewards;

/// <summary>Draws the contents of loot collections.</summary>
public interface ILootCollectionsProvider
{
    /// <summary>
    /// Returns the rewards for a day of the calendar or for a chest. They are drawn once and then kept in the caller's
    /// <paramref name="generateRewardData"/>. Each index has its own draw, which a journey or a restart doesn't change: the player may have seen it.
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
public sealed class LootCollectionsProvider(GameConfig gameConfig, IRewardProvider rewards, IGameDataController data, Random random, Log log)
    : ILootCollectionsProvider
{
    private LootCollectionsData Loot => gameConfig.GetLootCollectionsTableData();

    public RewardsListItem GetOrCreateGenerateRewardList(
        int index, RewardsListWithLootCollection? rewardListById, Dictionary<int, RewardsListItem> generateRewardData)
    {
        if (generateRewardData.TryGetValue(index, out var existing))
            return existing;
        var list = generateRewardData[index] = new RewardsListItem();
        if (rewardListById is null)
        {
            log.Error($"[DailyRewardController] GetOrCreateGenerateRewardList error : rewardListById is NULL; index = {index}");
            return list;
        }
        Draw(rewardListById.LootCollections, MakeRandom(index), out var items, out var currencies);
        list.Items.AddRange([.. items, .. rewardListById.Items]);
        list.Currencies.AddRange(currencies.Concat(rewardListById.Currencies).Select(GrowWithPlayer));
        list.Skins.AddRange(rewardListById.Skins);
        return list;
    }

    public bool GetRewardsFromLootCollection(string id, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
        => Draw(id, random, out items, out currencies);

    public void GetRewardsFromLootCollection(
        List<KeyValuePair<string, int>> lootCollections, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
        => Draw(lootCollections, random, out items, out currencies);

    /// <summary>Returns a source of chance that depends only on the player's game and on an index.</summary>
    private Random MakeRandom(int index)
    {
        // Spreads the numbers, since chance would begin alike for neighbouring ones.
        const int Spread = 0x2545F491;
        long seconds = data.CurrentGameData.CreateAccountDateTime.Ticks / TimeSpan.TicksPerSecond;
        return new Random(unchecked((int)(seconds + index) * Spread));
    }

    private void Draw(
        List<KeyValuePair<string, int>> lootCollections, Random chance, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
    {
        (items, currencies) = ([], []);
        foreach (var (id, count) in lootCollections)
        {
            for (int i = 0; i < count; i++)
            {
                Draw(id, chance, out var moreItems, out var moreCurrencies);
                items.AddRange(moreItems);
                currencies.AddRange(moreCurrencies);
            }
        }
    }

    private bool Draw(string id, Random chance, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies)
    {
        (items, currencies) = ([], []);
        if (Loot.GetDraws(id) is not { } draws)
        {
            log.Error($"[ShopChestController] GetRewardsFromLootCollection error not found lootCollections for id = {id}");
            return false;
        }
        foreach (var draw in draws)
        {
            for (int left = Between(draw.LCMin, draw.LCMax, chance); left > 0; left--)
            {
                if (chance.Next(101) <= draw.LootItemChance)
                    DrawFromList(draw.LCItems, chance, items, currencies);
            }
        }
        return true;
    }

    private void DrawFromList(string listId, Random chance, List<KeyValuePair<string, int>> items, List<CurrencyAmount> currencies)
    {
        if (Loot.GetList(listId) is not { } list)
        {
            log.Error($"[ShopChestController] GetRewardItems error not found data for item LCItems = {listId}");
            return;
        }
        var drawn = list.GetRandomByWeight(static entry => entry.LootItemWeight, chance) ?? list[^1];
        int amount = Between(drawn.LIMin, drawn.LIMax, chance);
        if (drawn.LootItemType == "Item")
            items.Add(new(drawn.LootItemID, amount));
        else if (drawn.LootItemType == "currency" && gameConfig.GetCurrencyData(drawn.LootItemID) is { } currency)
        {
            if (currencies.Find(other => other.IsEquivalent(currency)) is { } same)
                same.AddAmount(amount);
            else
                currencies.Add(new CurrencyAmount(currency, amount));
        }
    }

    /// <summary>Returns a random number from the minimum to the maximum. Rows may specify only the minimum.</summary>
    private static int Between(int min, int max, Random chance) => chance.Next(min, Math.Max(min, max) + 1);

    private CurrencyAmount GrowWithPlayer(CurrencyAmount amount)
        => rewards.ConvertToSmartReward(amount.Copy(), gameConfig.GetAdConfigData().RwDailyRewardsRewardMultiplier,
            Math.Min(amount.Amount, (long)gameConfig.GetWorthData().GetGiftLimit(amount.Id)));
}
