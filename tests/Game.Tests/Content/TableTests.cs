/*
 * Checks the shipped tables, and that faults put into them on purpose are reported in the expected
 * words. EditedTable describes a change to one cell, ShippedConfig loads the tables with or
 * without it, and FindFaults returns one text per finding. Some findings are mere advice, which
 * Advice.Is tells from real faults. Tests for data from outside replace whole tables in a loaded
 * config instead. The last tests compare the tables with the page for designers and with the
 * workers of the home island.
 */
using System.Runtime.CompilerServices;
using Keepshore.Content.Levels;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Tests.Data.Config;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class TableTests
{
    /// <summary>
    /// The other tests rest on this one: since the unchanged tables give no finding at all,
    /// whatever FindFaults returns after an edit comes from that edit. Advice counts here too, so a
    /// shipped table may not even cause that.
    /// </summary>
    [Fact]
    public void TheShippedTablesHaveNoFault()
    {
        var shipped = new ShippedConfig();
        // Messages are checked apart from the faults, before FindFaults is called, so a problem
        // that is noted there fails the test first.
        Assert.Empty(shipped.Messages);
        Assert.Empty(shipped.Config.FindFaults());
    }

    /// <summary>Each case writes a cell into the first line that begins like this, and names the place and what has to be said about it.</summary>
    [Theory]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceCurrency1", "Wodo", "there is no 'Wodo'; did you mean Wood?")]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceValue1", "", "the cell is empty or 0, but PriceCurrency1 has Wood; fill in both or none")]
    [InlineData("BuildingsData", "BuildingHouse1,2", "PriceValue1", "-60", "-60 is below 0")]
    [InlineData("BuildingsData", "BuildingSquad2,1", "ReqLV1", "99", "the last level of BuildingSquad1 is 12")]
    [InlineData("BuildingsData", "Castle,2", "ReqLV1", "6", "LevelsData.csv has no line with LevelUpgrades 6 and Icon Castle/2, which tells the player")]
    [InlineData("BuildingsData", "BuildingSmithy,1", "ReqBuilding1", "BuildingSquad3",
        "nobody can reach this level, since BuildingSmithy 1 needs BuildingSquad3 4 and BuildingSquad3 1 needs Iron", "BuildingID")]
    [InlineData("IslandsData", "4", "IslandId", "5", "5 comes after 3; write 4 and renumber what follows, or add the missing line")]
    [InlineData("IslandsData", "4", "IslandScene", "island_saltpan", "there is no 'island_saltpan'; did you mean island_saltpans?")]
    [InlineData("CurrenciesData", "Wood", "UnlockLevel", "1000", "999 is below the 1000 of UnlockLevel", "UnusedLevel")]
    [InlineData("BallistaData", "40", "BallistaSkin", "Stone", "there is no 'Stone'; write one of: BallistaWood, BallistaIron, BallistaBronze")]
    [InlineData("SkinsData", "SkinStorm", "SkinID", "SkinMason", "SkinMason is there already, in SkinsData.csv, line 5; change or remove one of them")]
    [InlineData("OffersData", "yes,offer_captain", "Product_ID", "offer_builder", "offer_builder is there already, in OffersData.csv, line 2; "
        + "change or remove one of them")]
    [InlineData("IapData", "noads_enabled", "ChestItemId", "", "the cell is empty, so the game ignores this column from here on; move up what stands below")]
    [InlineData("ItemsData", "Axe", "ItemID", "", "RegularCoins is there already, in ItemsData.csv, line 8. "
        + "A line whose ItemID is empty belongs to the one above, so don't sort this table, and leave no gap", "UpgradeCurrency")]
    [InlineData("AdsData", "rw_cart_cooldown", "Value", "5m", "'5m' is no value for rw_cart_cooldown. Write a whole number, such as 12")]
    [InlineData("AdsData", "skip_time_to_currency_ratio", "Value", "0", "0 is too small for skip_time_to_currency_ratio, whose least value is 1")]
    [InlineData("ItemsData", "Axe,Axe_Rare", "Slot", "Pickaxe", "Pickaxe is wrong, since the other lines of Axe have Axe")]
    [InlineData("ItemsData", "Axe,Axe_Normal", "MergeResult", "Pickaxe_Rare", "equal items of type Axe can't become a Pickaxe")]
    [InlineData("ItemsData", "Axe,Axe_Rare", "MergeCount", "", "the cell is empty or 0, but MergeTarget has Item; fill in both or none")]
    [InlineData("ItemsData", "Axe,Axe_Rare", "MergeResult", "Axe_Normal", "Axe_Normal isn't rarer than Axe_Rare")]
    [InlineData("BuffsData", "IncreaseObjectDamage", "ParamName1", "damagePercent", "this is ParamName1 again", "ParamName2")]
    [InlineData("IslandsData", "4", "EnemyHPMultiplier", "24", "24 is far from the 1.83 of line 4; is a decimal point wrong? (advice)")]
    [InlineData("LootCollectionsData", "LootTools", "LootItemChance", "0.25", "0.25 is less than one percent; write 25 for 25 % (advice)")]
    [InlineData("MapData", "1", "Spot3", "", "write spot_mossfen, since island_mossfen comes here in IslandsData.csv", "Spot4")]
    [InlineData("BuildingsData", "BuildingTradeTent,2", "PriceCurrency1", "Silver", "nobody can pay with Silver")]
    [InlineData("MapData", "1", "Background", "map_far", "map_far has places for 3 islands, but this line has 5")]
    [InlineData("DailyMissionsData", "3", "Points", "200", "200 is too much; all goals of a day bring only 165")]
    [InlineData("MissionTypes", "Win_X_Battles", "CaptionTemplate", "Battles", "there is no 'Battles'; write a name such as mission_caption_BuildBuilding_X, "
        + "or add it to content/languages/English.json")]
    [InlineData("GameData", "logSendErrors", "LanguageTitleLoc", "Français", "the language_name in German.json is Deutsch")]
    [InlineData("MissionsData", "14", "MissionType", "Complete_X_Missions", "it would wait for itself; only a daily goal can count those of the story")]
    [InlineData("AdsData", "rw_getcoins_multiplier", "Value", "0", "0 would bring nothing for a ticket")]
    [InlineData("AdsData", "rw_levelupscreen_multiplier", "Value", "1", "1 would bring nothing for a ticket")]
    [InlineData("MissionsData", "11", "ParamY", "Gem", "no pile at home holds Gem, so the game can't always lead to it")]
    [InlineData("MissionsData", "11", "ParamY", "RegularCoins", "this goal needs BuildingCashier, for which none before it has asked")]
    [InlineData("MissionsData", "11", "ArrowType", "None", "write Common or Tutorial, since nobody can reach this goal without an arrow")]
    [InlineData("MissionsData", "5", "ParamY", "Wood", "BuildingTradeTent has no pile of Wood", "ParamZ")]
    [InlineData("MissionsData", "14", "MissionType", "Win_X_Battles", "only a daily goal can count that; for victories, write WinBattle_X_Times")]
    [InlineData("MissionsData", "92", "MissionType", "GetLevel_X", "25 is the highest level", "ParamX")]
    [InlineData("MissionsData", "69", "ParamY", "13", "'13' is no level of BuildingSquad3, which has 12")]
    [InlineData("MissionsData", "8", "ParamX", "", "the cell is empty")]
    [InlineData("MissionsData", "11", "ParamY", "Stone", "this goal needs BuildingGateEast, for which none before it has asked")]
    [InlineData("MissionsData", "15", "ParamX", "BuildingSquad3", "this goal needs BuildingSquad3, for which none before it has asked")]
    [InlineData("MissionsData", "21", "ParamX", "ChestAngler", "this goal needs BuildingGateNorth, for which none before it has asked")]
    public void AWrongCellIsNamedWithItsPlace(string table, string start, string column, string value, string fault, string? wrong = null)
    {
        // The start has to be long enough to pick the right line, since the first match is taken.
        // In ItemsData, Axe,Axe_Rare leads to another line than Axe,Axe_Normal.
        var edited = new EditedTable(table, start, column, value);
        var faults = new ShippedConfig(edited).Config.FindFaults();
        // The list has to hold this exact text, not just a part of it, but may hold others,
        // because one wrong cell can cause several findings. The parameter wrong is for a fault
        // that shows in another column than the edited one: 1000 in UnlockLevel is reported at
        // UnusedLevel, whose 999 is now too low. The line stays that of the edit. A case that
        // expects advice spells out the ending (advice) itself.
        Assert.Contains($"{table}.csv, line {edited.Line}, column {wrong ?? column}: {fault}", faults);
    }

    /// <summary>Until he can sail, a player gets experience only once, so a building on the way to the pier can't wait for a high level of his.</summary>
    [Fact]
    public void ALevelThatOnlyIslandsBringCannotBeNeededForThePier()
    {
        var edited = new EditedTable("BuildingsData", "BuildingBlacksmithUnlock,1", "ReqLV1", "4");
        // Advice is left aside, but there has to be exactly one real fault. Assert.Single returns
        // it, so that its text can be examined.
        var fault = Assert.Single(new ShippedConfig(edited).Config.FindFaults(), static line => !Advice.Is(line));
        // Here a part of the text is enough. It shows the circle: level 4 of the character is
        // needed on the way to the pier, while level 3 already needs the pier.
        Assert.Contains("Castle 2 needs CharacterLevel 4 and CharacterLevel 3 needs BuildingPier 1", fault);
    }

    /// <summary>The game works with each of these numbers, so a designer who balances them must be able to go on.</summary>
    [Theory]
    [InlineData("CharactersData", "SoldierSword", "MaxHealth", "113", "32 doesn't fit AttackDamage, AttackSpeed and MaxHealth; write 37")]
    [InlineData("CharactersData", "SoldierSpear", "SquadPower", "27", "the squad of BuildingSquad1 has a strength of 162, and at the next level 160")]
    [InlineData("CharactersData", "Keeper", "AttackDistance", "5.6", "his blow reaches only 4.5 m")]
    [InlineData("BallistaData", "40", "BallistaAttackValue", "126", "126 is not above the 132 of line 4")]
    [InlineData("MarketOrdersData", "1", "MonetaryMutMax", "0.41", "0.41 is below the 0.55 of MonetaryMutMin")]
    [InlineData("IslandsData", "4", "EnemyHPMultiplier", "", "the cell is empty or 0, which counts as 1")]
    [InlineData("MissionsData", "69", "ParamY", "8", "BuildingSquad3 has level 8 already when this goal comes")]
    [InlineData("MissionsData", "12", "ParamX", "BuildingHouse1", "BuildingSquad1 has to be built first, so the game asks for that before this goal")]
    [InlineData("MissionsData", "27", "ParamX", "BuildingHouse1", "BuildingSquad2 has to be built first, so the game asks for that before this goal")]
    [InlineData("SkinsData", "SkinMiller", "UnlockRW", "4", null)]
    [InlineData("ItemsData", ",", "MergeTarget", "Item", null)]
    public void AChangeWithWhichTheGameWorksIsNoFault(string table, string start, string column, string value, string? advice)
    {
        var found = new ShippedConfig(new EditedTable(table, start, column, value)).Config.FindFaults();
        // Advice may appear, a real fault may not. The line is passed on as the message, so a
        // failure shows which finding was too strict.
        Assert.All(found, line => Assert.True(Advice.Is(line), line));
        Assert.True(advice is null ? found.Count == 0 : found.Any(line => line.EndsWith(Advice.Of(": " + advice), StringComparison.Ordinal)));
    }

    /// <summary>Most rows of the axes then have no slot.</summary>
    [Fact]
    public void TheTypeOfAnItemMayStandInEachOfItsRows()
    {
        // The new value of the cell contains line breaks, so a single edit adds five rows that
        // have only the type. The Axe at the end gives the row of Axe_Rare its own type back.
        string rows = string.Concat(Enumerable.Repeat("Axe,,,,,,,,,,,,,,,,\n", 5));
        Assert.Empty(new ShippedConfig(new EditedTable("ItemsData", "Axe,Axe_Rare", "ItemType", rows + "Axe")).Config.FindFaults());
    }

    /// <summary>They have another form than the tables, and no lines.</summary>
    [Fact]
    public void AWrongOfferOrOrderFromOutsideIsNamedByItself()
    {
        // All three tables are replaced in the same config before FindFaults runs, so this also
        // shows that a fault in one table doesn't keep those in the others from being reported.
        var config = new ShippedConfig().Config;
        config.ReplaceTable("offers_data", """
            [{"Id":"offer_wood","ProductId":"offer_bilder","Categories":[{"Type":1,"Products":[{"Content":"Wodo","Value":3}]}]}]
            """);
        // The shipped orders are turned into JSON and only one id is changed, so the rest keeps
        // the form that the config expects.
        var orders = JObject.FromObject(config.GetRows("market_orders_data"));
        orders["queuedOrders"]![0]!["required"]![0]!["Id"] = "Wodo";
        config.ReplaceTable("market_orders_data", orders.ToString());
        config.ReplaceTable("buildings_data", """[{"Id":"BuildingHouse1","PricesBuild":[{"Id":"Wodo","Amount":5}]}]""");
        var faults = config.FindFaults();
        // A finding names the entry instead of a line: by its Id if it is an offer, otherwise by
        // its position. Positions count from 1, so the order changed at index 0 is queuedOrders 1.
        // The column can differ from the JSON key, as Product_ID does from ProductId.
        Assert.Contains("offers_data, offer_wood, column Product_ID: there is no 'offer_bilder'; did you mean offer_builder? Or add a line for it to StoreData.csv", faults);
        Assert.Contains("offers_data, offer_wood, column Content: there is no 'Wodo'; did you mean Wood?", faults);
        Assert.Contains("market_orders_data, queuedOrders 1, column QueueRequired: there is no 'Wodo'; did you mean Wood?", faults);
        Assert.Contains("buildings_data, row 1, column PricesBuild: there is no 'Wodo'; did you mean Wood?", faults);
    }

    [Fact]
    public void EachTableIsDescribedForDesigners()
    {
        // The page is read from the source tree, three folders above the one of this test, whereas
        // the tables come from the output folder of the build. The test therefore needs the
        // sources at the path where they were compiled.
        string page = File.ReadAllText(Path.Combine(Path.GetDirectoryName(PathOfThisFile())!, "../../../docs/tables.md"));
        string shipped = Path.Combine(AppContext.BaseDirectory, "content", "tables");
        // The bars and backticks belong to the search, so a table needs a cell of its own in the
        // page. A mention in a sentence, or a longer name that contains this one, isn't enough.
        Assert.All(Directory.EnumerateFiles(shipped).Select(Path.GetFileNameWithoutExtension), table => Assert.Contains($"| `{table}` |", page));
    }

    /// <summary>Without its row, a level would change nothing for the worker of the building.</summary>
    [Fact]
    public void EveryWorkerHasARowForEachLevelOfTheBuildingThatDrivesHim()
    {
        var config = new ShippedConfig().Config;
        var rows = config.GetKeepsTableData().GetBotDamageData();
        // Inactive objects are included, or a worker who isn't active at the start would be
        // missing. A role without a TargetBuilding belongs to the building whose name its object
        // has.
        var employers = new HomeIsland().Make().FindAll<OcSetBotDamageFromBuildingLevel>(alsoInactive: true)
            .Select(static role => role.TargetBuilding ?? role.Object.Name);
        // Dictionaries are compared by key and value, whatever their order. This works both ways:
        // a worker without rows fails, and so do rows without a worker. A building with 12 levels
        // needs exactly 12 rows. Two roles with the same building would make ToDictionary throw.
        Assert.Equal(rows.ToDictionary(static row => row.Key, static row => row.Value.Count),
            employers.ToDictionary(static id => id, id => config.GetBuildingData(id)!.MaxLevel));
    }

    /// <summary>
    /// The compiler fills in the path of the file that contains the call, so this has to be called
    /// from here and without an argument.
    /// </summary>
    private static string PathOfThisFile([CallerFilePath] string path = "") => path;
}
