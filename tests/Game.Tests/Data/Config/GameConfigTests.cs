/*
 * Checks how the game's configuration takes in tables: rows passed as JSON to ReplaceTable, and
 * the shipped pages. Most tests use _config, whose asset store knows just two currencies, and
 * collect its log in _messages, so they can check both the values and the complaints. Tests that
 * need real buildings, offers or recipes create a ShippedConfig instead. Their expected numbers
 * come from the shipped tables and have to change together with them.
 */
using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Buildings;
using Keepshore.Game.Composition;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Monetization.Offers;
using R3;
using Xunit;

namespace Keepshore.Game.Tests.Data.Config;

public sealed class GameConfigTests
{
    private readonly AssetStore _assets = new();
    private readonly List<string> _messages = [];
    private readonly GameConfig _config;

    public GameConfigTests()
    {
        // Only these two currencies exist for _config, so a row that names another, such as Pearl,
        // stands for an unknown one.
        foreach (string id in (string[])["RegularCoins", "Wood"])
            _assets.Add("Game/Currency/" + id, new CurrencyData { Id = id });
        var log = new Log();
        // Subscribed before the configuration is created, so that messages from its constructor
        // would be caught too.
        log.Entries.Subscribe(entry => _messages.Add(entry.Text));
        _config = new GameConfig(_assets, log, GameTables.All);
    }

    [Fact]
    public void UnknownSettingsAndEmptyValuesAreIgnored()
    {
        // Of two rows with the same key the later one wins, so the cooldown is 45, and "0,5" with
        // a comma is read as .5. Keys are case-sensitive, and the name of the table's own row list
        // cannot be set as a key.
        _config.ReplaceTable("ads_data", """
            [{"Key":"rw_cart_cooldown","Value":"30"},{"Key":"rw_cart_cooldown","Value":"45"},{"Key":"rw_chest_multiplier","Value":"0,5"},
             {"Key":"RW_CART_COOLDOWN","Value":"1"},{"Key":"AdConfigTableData","Value":"x"},{"Key":"config","Value":"x"}]
            """);
        var ads = _config.GetAdConfigData();
        // All six rows stay in the list, including the three whose keys are reported as unknown.
        Assert.Equal((45, .5f, 6), (ads.RwCartCooldown, ads.RwChestMultiplier, ads.AdConfigTableData.Count));
        // The eighth word of a message is the unknown key.
        Assert.Equal(["RW_CART_COOLDOWN", "AdConfigTableData", "config"], _messages.Select(line => line.Split(' ', ';')[7]));

        // Set to true beforehand, so that the row with an empty value would show if it reset the
        // setting.
        _config.missionsEnable = true;
        _config.ReplaceTable("game_data", """
            [{"Key":"missionsEnable","Value":""},{"Key":"playerMaxLevel","Value":"7","Languages":"en"},{"Languages":"de","LanguageTitleLoc":"title"},
             {"FeatureUnlock":"Shop","ReqBuilding":"Castle","ReqBuildingLv":3},{"FeatureUnlock":"Shop","ReqBuilding":"Castle","ReqBuildingLv":5}]
            """);
        Assert.True(_config.missionsEnable);
        // For a feature listed twice the first row counts, hence 3 and not 5, unlike the keys
        // above. A row may hold a setting and a language at once, as the one with "en" does.
        Assert.Equal((7, 3, "title"), (_config.playerMaxLevel, _config.FeatureUnlockData["Shop"].ReqBuildingLv, _config.GetLanguageTitle("de")));
        Assert.Equal(["en", "de"], _config.GetAvailableLanguages());
    }

    [Fact]
    public void AnEntryOfSeveralRowsEndsAtTheNextIdAtAGapOrAfterAHundredRows()
    {
        // A ends at the row without a value, so "z" is dropped although B has not begun yet. C has
        // a gap in its very first row and gives nothing, not even "v".
        List<ConfigScheme> rows = [Row("A", "x"), Row("", "y"), Row("", ""), Row("", "z"), Row("B", "w"), Row("C", ""), Row("", "v"), Row("D", "first")];
        rows.AddRange(Enumerable.Repeat(0, 120).Select(_ => Row("", "more")));

        string[] read = [.. GameConfig.GetParseItemsScheme(rows, row => row.Key, row => row.Value).Select(row => row.Value)];

        Assert.Equal(["x", "y", "w", "first"], read[..4]);
        // A and B give three rows. D has 121 but stops at the limit, in which its own first row is
        // counted.
        Assert.Equal(3 + GameConfig.MAX_PARSE_COUNT, read.Length);

        static ConfigScheme Row(string id, string target) => new() { Key = id, Value = target };
    }

    [Fact]
    public void LevelsIgnoreRowsWithoutExperienceAndUnknownRewards()
    {
        // The first row for level 2 has no experience and is skipped as a whole, so the second
        // supplies both the 250 and the reward.
        _config.ReplaceTable("levels_data", """
            [{"Level":1,"XPLevels":"100"},{"Level":2,"XPLevels":"","CurrencyID":"Pearl","Amount":3},{"Level":2,"XPLevels":"250","CurrencyID":"Wood","Amount":4}]
            """);
        var levels = _config.GetLevelsConfigData();
        Assert.Equal([0, 100, 250], levels.XpLevels);
        // The list holds the price of each step: 100 to reach level 2 and 250 more to reach level
        // 3, in total 350. So 349 is still level 2, while 350 completes the last step and gives 0.
        Assert.Equal([1, 1, 2, 2, 0], new[] { 0, 99, 100, 349, 350 }.Select(levels.GetLevelByExperience));
        // This is the price of the last step to a level, and the next line the sum of all steps so
        // far. Levels beyond the table, such as 9, get the values of the last one.
        Assert.Equal([0, 0, 100, 250, 250], new[] { 0, 1, 2, 3, 9 }.Select(levels.GetExperienceForLevel));
        Assert.Equal([0, 0, 100, 350, 350], new[] { 0, 1, 2, 3, 9 }.Select(levels.GetTotalExperienceForLevel));
        Assert.True(levels.IsLastLevel(3) && !levels.IsLastLevel(2));
        Assert.True(levels.HasLevelReward(2, out var reward));
        Assert.Equal("Wood : 4", reward.ToString());
    }

    [Fact]
    public void AMisspeltColumnOfExternalRowsIsNamedOnce()
    {
        // Both rows have the wrong column, yet a single message appears, and the other cells of
        // these rows are still read.
        _config.ReplaceTable("currencies_data", """[{"CurrencyID":"Wood","BasePrise":2},{"CurrencyID":"Stone","BasePrise":3,"SRMult":"4"}]""");
        Assert.EndsWith("currencies_data has an unknown column BasePrise, which is ignored; did you mean BasePrice?", Assert.Single(_messages));
        Assert.Equal("4", _config.GetCurrenciesData().GetDataById("Stone")!.SRMult);
    }

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[null]")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("[{\"CurrencyID\":\"Wood\"},{\"BasePrice\":\"many\"}]")]
    [InlineData("[{\"CurrencyID\":\"Wood\"}")]
    public void ATableIsReplacedCompletelyOrNotAtAll(string broken)
    {
        _config.ReplaceTable("currencies_data", """[{"CurrencyID":"Wood","BasePrice":2},{"CurrencyID":"Stone","BasePrice":3}]""");
        // A replacement is not merged with the rows before it: Stone is missing here and therefore
        // gone. A null cell becomes an empty text and causes no message.
        _config.ReplaceTable("currencies_data", """[{"CurrencyID":"Wood","BasePrice":7,"SRMult":null}]""");
        Assert.Empty(_messages);

        // Even a table whose first row is good is refused when a later one fails, so Wood keeps
        // its 7 from the second table. Valid JSON without any usable row is refused as well.
        _config.ReplaceTable("currencies_data", broken);

        var currencies = _config.GetCurrenciesData();
        Assert.Equal((7, "", 1), (currencies.GetDataById("Wood")!.BasePrice, currencies.GetDataById("Wood")!.SRMult, currencies.TableData.Count));
        Assert.Null(currencies.GetDataById("Stone"));
        Assert.Contains("currencies_data was not replaced", Assert.Single(_messages));
        // Only a cell that cannot be converted is reported with its row, counted from 1, and its
        // column. The other inputs must not name a place.
        Assert.Equal(broken.Contains("many"), _messages[0].EndsWith("many. Row 2, column BasePrice."));
    }

    [Fact]
    public void ADownloadedTableCanReplaceTheLevelsOfABuilding()
    {
        var shipped = new ShippedConfig();
        // Both objects are fetched before the tables are replaced and are checked again
        // afterwards, so a replacement has to reach references that other code already holds.
        var house = shipped.Config.GetBuildingData("BuildingHouse1")!;
        var upgrades = shipped.Config.GetUpgradeBuildingData(house.Id)!;
        Assert.Equal([1, 2, 3, 4, 5], upgrades.ResourceLevels.Keys);
        Assert.Equal("Castle", Assert.Single(upgrades.GetDataForLevel(2).RequiredBuildings).Building!.Id);
        // Upgrade data exists neither for level 0 nor for the highest level, so callers have to
        // expect a false result at both ends.
        Assert.False(upgrades.HasDataForLevel(0, out _) || upgrades.HasDataForLevel(house.MaxLevel, out _));

        // The price in Pearl is dropped and the one in Wood kept. The second row for the same
        // house does not override the first, so MaxLevel is 4, and the row for an unknown building
        // has no effect.
        shipped.Config.ReplaceTable("buildings_data", """
            [{"Id":"BuildingHouse1","PricesBuild":[{"Id":"Pearl","Amount":1},{"Id":"Wood","Amount":9}],"MaxLevel":4,
              "RequiredBuildings":[{"BuildingId":"Castle","Level":2}]},
             {"Id":"BuildingHouse1","MaxLevel":1},{"Id":"Nowhere","MaxLevel":1}]
            """);
        shipped.Config.ReplaceTable("buildings_upgrade_data", """
            [{"Id":"BuildingHouse1UpgradeData","ResourceLevels":{"2":{"BuildTime":5,"UpgradePrices":[{"Id":"Wood","Amount":3}]}}}]
            """);

        Assert.Equal((4, "Wood : 9", "BuildingId: Castle, Level: 2"),
            (house.MaxLevel, Assert.Single(house.PricesBuild).ToString(), Assert.Single(house.RequiredBuildings).ToString()));
        // The five shipped levels are replaced as a whole, not one by one, so just level 2 is
        // left.
        Assert.Equal((5, "Wood : 3"), (Assert.Single(upgrades.ResourceLevels).Value.BuildTime,
            Assert.Single(upgrades.GetDataForLevel(2).UpgradePrices).ToString()));
        // Level 2 required the Castle before. The new row does not mention requirements, and the
        // old ones must not survive.
        Assert.Empty(upgrades.GetDataForLevel(2).RequiredBuildings);
    }

    [Fact]
    public void PagesWithSeveralTablesSideBySideAreSplit()
    {
        var config = new ShippedConfig().Config;

        // The variables of a buff are kept as JSON text, so the order of the keys and the number
        // format matter to this comparison.
        Assert.Equal("""{"duration":60,"damagePercent":0.5}""", Assert.Single(config.GetConfigBuffsData().Buffs).variables);

        var offer = config.GetConfigOffersData().Offers.Single(offer => offer.Id == "offer_captain");
        Assert.Equal(["Item Sword_Rare 1", "Currency Gem 10"],
            offer.Categories.SelectMany(category => category.Products.Select(product => $"{category.Type} {product.Content} {product.Value}")));
        Assert.Equal((EOfferTriggerType.MissionComplete, "33", true, EOfferDurationType.Temporary),
            (offer.Trigger.Type, offer.Trigger.Value1, offer.Enabled, offer.DurationType));

        var orders = config.GetMarketOrdersData().config;
        Assert.Equal([1, 4, 9, 12, 19], orders.orderByLevel.Select(band => band.fromLevel));
        // Indexes count from 0: this is the second group of the band that begins at level 9.
        Assert.Equal([2, 3], orders.orderByLevel[2].groups[1].chances.Select(chance => chance.number));
        Assert.Equal([1, 2, 3, 2], orders.orderGroupSizes[1].parameters.Select(size => size.tiers.Single().slots.Length));
        Assert.Equal(["Wood 15", "Planks 5"], orders.queuedOrders[2].required.Select(line => $"{line.Id} {line.Amount}"));
        Assert.Equal((45, "RegularCoins"), (orders.settings.OrderRefreshTimeComplete, orders.settings.idHousesMultCurrency));

        var markets = config.GetMarketsData();
        Assert.Equal(["Wood", "Fish"], markets.GetDataByLevel("BuildingTradeTent", 4)!.ResourceLevelData.Select(good => good.Currency.Id));
        Assert.Equal(["Bread", "Fish"], markets.GetCounterData("BuildingCounter")!.ResourceLevelData.Select(good => good.Currency.Id));
        // The limit falls from 5 to 4 after level 1, so a higher level does not mean a longer
        // queue.
        Assert.Equal([5, 4, 4, 4], new[] { 1, 2, 3, 9 }.Select(level => markets.GetCashierLevelData("BuildingCashier", level).MaximumQueueSize));

        var recipes = config.GetRecipesData();
        Assert.Equal(["Stone : 36", "Wood : 36"], recipes.Recipes["RecipeIronCart"].InResources.Select(amount => amount.ToString()));
        Assert.Equal([1, 2, 3, 4], recipes.BuildingsRecipeData["BuildingSmithy"].SlotData.Values.Select(slot => slot.UnlockBldLevel));
    }
}
