/*
 * Checks how rewards are sized and drawn. The first test scales an amount by the multiplier of the
 * player's level, the second draws from a small loot table that Fill puts in place of the game's
 * own, and the third turns a planned calendar day into a fixed list of rewards. Both tables are
 * changed through the running game's configuration, so the change has to come before the call that
 * uses it.
 */
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Xunit;

namespace Keepshore.Game.Tests.Economy;

public sealed class RewardTests : IDisposable
{
    private readonly GameFixture _game = new();

    public RewardTests() => _game.Arrive();

    private GameConfig GameConfig => _game.Get<GameConfig>();
    private ILootCollectionsProvider Loot => _game.Get<ILootCollectionsProvider>();

    /// <summary>
    /// The product is rounded from ten upwards to the nearest five, with a tie going to the even
    /// multiple: 12.5 is 2.5 fives and becomes 10, while 17.5 is 3.5 fives and becomes 20. Smaller
    /// results such as 9 stay as they are, and .1 is raised to 1.
    /// </summary>
    [Theory]
    [InlineData(3, 2, 1.5f, 9)]
    [InlineData(4, 3, 1, 10)]
    [InlineData(2.5f, 5, 1, 10)]
    [InlineData(3.5f, 5, 1, 20)]
    [InlineData(.1f, 1, 1, 1)]
    // An empty column of the table counts as 1.
    [InlineData(7, 0, 1, 7)]
    public void AmountsGrowWithThePlayerInRoundNumbers(float value, float levelMultiplier, float addMult, int expected)
    {
        _game.Get<IPlayerService>().Player.SetLevel(7);
        GameConfig.GetCurrenciesData().GetDataByLevel(7)!.LevelRewardMultCoins = levelMultiplier;
        Assert.Equal(expected, _game.Get<IRewardProvider>().GetSmartRewardAmountByPlayerLevel(value, GameConfig.REGULAR_COINS, addMult));
    }

    [Fact]
    public void LootIsDrawnByWeightAndNumber()
    {
        // An empty LootItem continues the group of the row above, so Weighed has three entries
        // with the weights 1, 0 and 3.
        Fill(
            new()
            {
                LootCollection = "Sure", LCItems = "Weighed", LootItemChance = 100, LCMin = 400, LCMax = 400, LootItem = "Weighed",
                LootItemID = "one", LootItemType = "Item", LIMin = 1, LIMax = 1, LootItemWeight = 1,
            },
            new() { LootItemID = "never", LootItemType = "Item", LIMin = 1, LIMax = 1 },
            new() { LootItemID = "three", LootItemType = "Item", LIMin = 2, LIMax = 2, LootItemWeight = 3 },
            new()
            {
                LootCollection = "Money", LCItems = "Coins", LootItemChance = 100, LCMin = 2, LCMax = 2, LootItem = "Coins",
                LootItemID = "RegularCoins", LootItemType = "currency", LIMin = 5,
            },
            new() { LCItems = "Missing", LootItemChance = 100, LCMin = 1, LCMax = 1 },
            new()
            {
                LCItems = "UnknownType", LootItemChance = 100, LCMin = 1, LCMax = 1, LootItem = "UnknownType", LootItemID = "one",
                LootItemType = "item", LIMin = 1, LIMax = 1,
            });

        Assert.True(Loot.GetRewardsFromLootCollection("Sure", out var items, out _));
        Assert.Equal(400, items.Count);
        // With 3 of 4 parts of the weight, 300 of 400 draws are expected. The draw is random, so
        // the range leaves 30 on either side, about 3.5 standard deviations.
        Assert.InRange(items.Count(static item => item is { Key: "three", Value: 2 }), 270, 330);
        Assert.DoesNotContain(items, static item => item.Key == "never");

        Assert.True(Loot.GetRewardsFromLootCollection("Money", out items, out var currencies));
        Assert.Empty(items);
        // Two draws of 5 coins are added up to one amount of 10.
        Assert.Equal(["RegularCoins : 10"], currencies.Select(static amount => $"{amount}"));
        Loot.GetRewardsFromLootCollection([new("Money", 2), new("Nothing", 1), new("Sure", 0)], out _, out currencies);
        // In a list, the collection is drawn as often as its number says, and each draw keeps its
        // own amount. An unknown name or a number of 0 adds nothing.
        Assert.Equal(2, currencies.Count);
        Assert.False(Loot.GetRewardsFromLootCollection("Nothing", out _, out _));
    }

    [Fact]
    public void ADayOfTheCalendarKeepsWhatWasDrawn()
    {
        var planned = new RewardsListWithLootCollection();
        planned.Currencies.Add(new CurrencyAmount(GameConfig.GetCurrencyData("RegularCoins"), 3));
        planned.LootCollections.Add(new("LootFirst", 1));
        planned.Skins.Add(new("SkinFisher", 1));
        var drawn = new Dictionary<int, RewardsListItem>();
        var day = Loot.GetOrCreateGenerateRewardList(3, planned, drawn);
        // The second call passes no plan at all, so the result can only come from the entry stored
        // under day 3.
        Assert.Same(day, Loot.GetOrCreateGenerateRewardList(3, null, drawn));
        // The calendar counts in base amounts, which are 10 coins at the first level, and rounds to five.
        Assert.Equal(("Sword_Normal", "SkinFisher", "RegularCoins : 30", 3),
            (day.Items[0].Key, day.Skins[0].Key, $"{day.Currencies[^1]}", planned.Currencies[0].Amount));
    }

    public void Dispose() => _game.Dispose();

    private void Fill(params LootCollectionsScheme[] rows)
    {
        var loot = GameConfig.GetLootCollectionsTableData();
        loot.TableData = [.. rows];
        // Has to follow the assignment, since it works on the rows in TableData.
        loot.ApplyData();
    }
}
