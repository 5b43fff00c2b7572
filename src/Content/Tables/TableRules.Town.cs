/*
 * Checks the tables of buildings, currencies, things to harvest, recipes, trade and orders. Check
 * calls CheckBuildings first, and that order matters: later rules compare levels through Levels
 * and TooHigh, which set no limit once BuildingsData.csv has a fault. Several tables hold
 * different kinds of lines side by side, so a method first writes the rules for the whole table
 * and then uses With to ask for the cells that one kind needs. The helpers Unknown and NoSize
 * return null for a good value, or else the words of the fault.
 */
using Keepshore.Content.Buildings;
using Keepshore.Content.Levels;
using Keepshore.Content.Models.Buildings;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;

namespace Keepshore.Content.Tables;

/// <remarks>Buildings, and the goods that they make and sell.</remarks>
internal sealed partial class TableRules
{
    private void CheckBuildings()
    {
        // BuildLV counts afresh for each BuildingID. An empty first price is a fault unless IsFree
        // finds a reason: at level 1 that the building stands from the start or is a present,
        // later that its upgrade method is None, or that no home plan has this id. A building with
        // looks for 5 levels is reported at level 6. Texts are asked for at level 1 alone, so a
        // missing one isn't named again for higher levels. The rows of CharacterLevel must fit
        // config.playerMaxLevel.
        Rows<BuildingScheme>()
            .Filled("BuildingID").Known(_buildings, "BuildingID", "ReqBuilding#").Covers(_buildings, "BuildingID")
            .Unique("BuildingID", "BuildLV").Counts("BuildLV", of: "BuildingID")
            .Known(_currencies, "PriceCurrency#", "AddCurrency#").Pairs("PriceCurrency#", "PriceValue#").Pairs("AddCurrency#", "AddValue#")
            .NoneOf(_neverHeld, Unpayable, "PriceCurrency#")
            .Says("PriceCurrency1", row => row.PriceCurrency1.Length > 0 || IsFree(row) ? null : "the cell is empty, so this level costs nothing")
            .Different("PriceCurrency#").Different("AddCurrency#").Different("ReqBuilding#")
            .Pairs("ReqBuilding#", "ReqLV#").Says("ReqLV1", row => TooHigh(row.ReqBuilding1, row.ReqLV1))
            .Says("ReqLV2", row => TooHigh(row.ReqBuilding2, row.ReqLV2))
            .Known(_words, "OverrideDisplayName", "OverrideDescription").Pairs("OverrideDisplayName", "OverrideDisplayLv")
            .Says("BuildLV", row => config.GetBuildingData(row.BuildingID) is { } building && row.BuildLV > building.Icons.Count
                ? $"{row.BuildingID} has looks for {building.Icons.Count} levels, so it needs a programmer for more" : null)
            .Says("BuildingID", row => row is { BuildLV: 1, PriceCurrency1.Length: > 0 }
                ? MissingWords($"building_caption_{row.BuildingID}", $"building_description_{row.BuildingID}") : null)
            .Where(static row => row.BuildingID == PlayerLevel).Covers(config.playerMaxLevel, nameof(config.playerMaxLevel), "BuildLV");
        // Prices and requirements are lists here, so Unknown searches them and names the first
        // wrong entry.
        Rows<BuildingDataJson>().Known(_buildings, "Id")
            .Says("PricesBuild", row => Unknown(row.PricesBuild)).Says("AddCurrencyOnBuild", row => Unknown(row.AddCurrencyOnBuild))
            .Says("RequiredBuildings", row => Unknown(row.RequiredBuildings));
        // The levels must run from 1 without a gap. Keys 1, 2 and 4 make a count of 3, so 1 to 3
        // are looked for, and the missing 3 brings the fault. A row without ResourceLevels passes
        // both rules. The second rule looks at the prices of a level before its requirements and
        // reports the first reason it meets.
        Rows<BuildingUpgradeDataJsonImport>().Known([.. config.UpgradeBuildings.Keys], "Id")
            .Says("ResourceLevels", static row => row.ResourceLevels is { } levels && !Enumerable.Range(1, levels.Count).All(levels.ContainsKey)
                ? "the levels must be 1, 2, 3 and so on, since the others are removed" : null)
            .Says("ResourceLevels", row => row.ResourceLevels?.Values.Select(level => Unknown(level.UpgradePrices) ?? Unknown(level.RequiredBuildings))
                .FirstOrDefault(static reason => reason is not null));
        // CoversLevels is handed the method Levels, not a number, because the last level differs
        // from building to building.
        Rows<HousesScheme>()
            .Filled("BuildingID", "PurchaseMult").Known(_buildings, "BuildingID").Unique("BuildingID", "Lv").Counts("Lv", of: "BuildingID")
            .CoversLevels("BuildingID", Levels).Grows("PurchaseMult", of: "BuildingID");
        // The resource must stay the same through the rows of a building, while the damage has to
        // rise.
        Rows<KeepsScheme>()
            .Filled("BuildingID", "ObjDamage", "AllowedResAdd").Known(_buildings, "BuildingID").Known(_currencies, "AllowedResAdd")
            .Same("AllowedResAdd", of: "BuildingID")
            .CoversLevels("BuildingID", Levels).Grows("ObjDamage", of: "BuildingID");
    }

    private void CheckGoods()
    {
        // Two lists stand side by side in this table: currencies by CurrencyID, and reward
        // multipliers by LevelNum. The rows are kept in a variable so that the cells needed by
        // just one list can be asked for afterwards. SRMult has to name one of the multiplier
        // columns.
        var currencies = Rows<CurrenciesScheme>()
            .Known(_currencies, "CurrencyID").Unique("CurrencyID").Covers(_currencies, "CurrencyID")
            .Says("CurrencyID", row => config.GetCurrencyData(row.CurrencyID) is { } currency ? MissingWords(currency.GetCaptionForLocalize) : null)
            .Known(["LevelRewardMultCoins", "LevelRewardMultRes", "LevelRewardMultStatic"], "SRMult")
            .Ordered("UnlockLevel", "UnusedLevel", isNeeded: true).Says("UnlockLevel", row => TooHigh(row.UnlockLevel))
            .Counts("LevelNum").Covers(config.playerMaxLevel, nameof(config.playerMaxLevel), "LevelNum");
        currencies.With("CurrencyID").Filled("UnlockLevel", "UnusedLevel", "SRValue", "SRMult");
        // A multiplier may repeat from one level to the next, but it may not fall.
        currencies.With("LevelNum").Filled("LevelRewardMultCoins", "LevelRewardMultRes", "LevelRewardMultStatic")
            .Grows("LevelRewardMultCoins", canStay: true).Grows("LevelRewardMultRes", canStay: true);

        // These names come from the harvest code, not from a table. A new kind of thing has to be
        // added to this list, or its row is refused as unknown.
        string[] things = [Harvest.Pine.Name, Harvest.Oak.Name, Harvest.Boulder.Name, Harvest.FishShoal.Name, Harvest.GrainPatch.Name, Harvest.StumpName,
            Harvest.GiantOak.Name, Harvest.GiantBoulder.Name];
        Rows<InteractiveObjectScheme>().Filled("ObjectID", "Health").Known([.. things], "ObjectID").Unique("ObjectID").Covers(things, "ObjectID");

        // Remembers the building of the lines above. The lines for its slots may leave BuildingId
        // empty, and the last rule then takes the id seen before: if a line names a building and
        // the next has an empty cell with UnlockBldLevel 9, that 9 is compared with the last level
        // of the same building. This depends on the rows being visited from top to bottom.
        string workshop = "";
        var recipes = Rows<RecipeScheme>()
            .Unique("RecipeId").Below("RecipeId", "InRes", isUnique: true).Known(_currencies, "InRes", "OutRes")
            .NoneOf(_neverHeld, Unpayable, "InRes")
            .Pairs("InRes", "InResAmount").Pairs("OutRes", "OutResAmount").Pairs("RecipeId", "OutRes")
            .Known(_buildings, "BuildingId").Below("BuildingId", "RecipeBld").Known(Cells<RecipeScheme>(config, static row => row.RecipeId), "RecipeBld")
            .Pairs("Slot", "UnlockBldLevel").Says("RequiredLevel", row => TooHigh(row.RequiredLevel))
            .Says("UnlockBldLevel", row => TooHigh(workshop = row.BuildingId.Length > 0 ? row.BuildingId : workshop, row.UnlockBldLevel));
        // The first ingredient belongs on the recipe's own line; further ones may follow on lines
        // without a RecipeId.
        recipes.With("RecipeId").Filled("InRes");
        // Level, number of orders and time belong to a recipe as a building offers it, so they are
        // asked for beside RecipeBld and not beside RecipeId.
        recipes.With("RecipeBld").Filled("RequiredLevel", "MaxOrders", "ProduceTime");
    }

    private void CheckTrade()
    {
        // Lines for the stall, its counter and its cashier share this table, each kind known by
        // its own id column. The three groups of rules below take them one after the other.
        var stalls = Rows<MarketScheme>().Known(_buildings, "BuildingID", "CounterID", "CashierId").Unbroken("BuildingID").Unbroken("CashierId");
        // The amounts for a good must fit together: the smallest order is held against the
        // largest, and the largest against the capacity, as with 2, 6 and 20.
        var tent = stalls.With("BuildingID")
            .Unique("BuildingID", "BuildLV").Counts("BuildLV", of: "BuildingID").CoversLevels("BuildingID", Levels)
            .Known(_currencies, "PayCurrency#").Pairs("PayCurrency#", "PayCurrencyAmount#").Pairs("Currency#", "PayCurrency#")
            .Pairs("Currency#", "MaxCapacity#").Pairs("Currency#", "MinOrder#").Pairs("Currency#", "MaxOrder#")
            .Ordered("MinOrder#", "MaxOrder#").Ordered("MaxOrder#", "MaxCapacity#").Filled("ServiceSpeedPlayer", "ServiceSpeedBot", "MaxQueue");
        // The place of a good is fixed: Currency1 may hold the first of Markets.TentGoods,
        // Currency2 the second, and so on. Take(1) gives a list of one name, or an empty list if
        // there are fewer goods than places, where an index would throw.
        for (int place = 0; place < 4; place++)
            tent.Known([.. Markets.TentGoods.Skip(place).Take(1)], $"Currency{place + 1}");
        // A counter has its goods on the lines below it. Order sizes are therefore asked for
        // beside a good, and the speed beside the CounterID.
        stalls.Below("CounterID", "AllowedCurrencies", isUnique: true).Pairs("AllowedCurrencies", "MaxCapacity")
            .Known([.. Markets.CounterGoods], "AllowedCurrencies")
            .With("AllowedCurrencies").Filled("MinOrder", "MaxOrder").Ordered("MinOrder", "MaxOrder").Ordered("MaxOrder", "MaxCapacity")
            .With("CounterID").Filled("ServiceSpeedBotCounter");
        // The cashier has levels of its own, counted in CashierBuildLV and compared with the last
        // level of the building in CashierId.
        stalls.With("CashierId").Counts("CashierBuildLV", of: "CashierId").CoversLevels("CashierId", Levels)
            .Filled("MaxQueueCashier", "ServiceSpeedBotCashier");
        // A currency with a BasePrice above 1 must have a line here; for the others the selector
        // gives an empty text, which Cells drops. Levels are compared with those of the market
        // building, not with the player's. A Value that is a whole number is taken as such a
        // level, and other text is left alone.
        Rows<ConvertersScheme>()
            .Settings<ConvertersData>().Known(_currencies, "ResourceDisposeCur", "CurrencyExchange").Unique("ResourceDisposeCur")
            .Covers(Cells<CurrenciesScheme>(config, static row => row.BasePrice > 1 ? row.CurrencyID : ""), "ResourceDisposeCur")
            .Filled("ResourceDisposeCur", "SellFromLevel", "BuyFromLevel", "UnusedFromLevel", "SellPrice", "BuyPrice", "CurrencyExchange")
            .Ordered("SellPrice", "BuyPrice").Ordered("SellFromLevel", "UnusedFromLevel").Ordered("BuyFromLevel", "UnusedFromLevel", isNeeded: true)
            .Says("SellFromLevel", row => TooHigh(TradeBuildings.Market.Id, row.SellFromLevel))
            .Says("BuyFromLevel", row => TooHigh(TradeBuildings.Market.Id, row.BuyFromLevel))
            .Says("Value", row => int.TryParse(row.Value, out int level) ? TooHigh(TradeBuildings.Market.Id, level) : null);
    }

    private void CheckOrders()
    {
        string[] groups = Enum.GetNames<EOrderGroupType>();
        // The sizes stand in other rows than the levels that refer to them, so they are gathered
        // before NoSize is called for a row.
        var sizes = Cells<OrderScheme>(config, static row => row.OrderTypeReward);
        // If _external.Orders() returns rows, they are checked in place of the table in the
        // config; null falls back on that table.
        var orders = _external.Orders() ?? Rows<OrderScheme>();
        // Many lists share these rows, among them settings, levels, sizes, rewards, experience and
        // the queue, and each has its own key column. A size is a group's name with a number from
        // 1 to 9, so a size of 10 is refused as unknown. SettingValue is compared with the
        // currencies just for idHousesMultCurrency, since that setting holds the name of one.
        orders.Settings<MarketOrdersSettings>("SettingKey", "SettingValue").Known([.. groups], "OrdersChain")
            .Unique("Level").Says("Level", row => TooHigh(row.Level))
            .Pairs("SimpleOrders", "OrderChanceSimple").Pairs("MediumOrders", "OrderChanceMedium").Pairs("HardOrders", "OrderChanceHard")
            .Says("SimpleOrders", row => NoSize("Simple", row.SimpleOrders)).Says("MediumOrders", row => NoSize("Medium", row.MediumOrders))
            .Says("HardOrders", row => NoSize("Hard", row.HardOrders))
            .Known([.. groups.SelectMany(static group => Enumerable.Range(1, 9).Select(number => $"{group}{number}"))], "OrderTypeReward")
            .Unique("OrderTypeReward").Below("OrderTypeReward", "CurrencyTier")
            .Counts("RewardTier").Known(_currencies, "MonetaryId", "XpId").Ordered("MonetaryMutMin", "MonetaryMutMax").Ordered("XPMultMin", "XPMultMax")
            .Counts("ExpLevel").Covers(config.playerMaxLevel, nameof(config.playerMaxLevel), "ExpLevel").Pairs("ExpLevel", "XPBase")
            .Known(_currencies, "OrderCurrency").Unique("OrderCurrency")
            .Says("OrderCurrency", row => config.GetCurrenciesData().GetDataById(row.OrderCurrency) is { BasePrice: 0 }
                ? $"{row.OrderCurrency} has no BasePrice in CurrenciesData.csv, so the order would pay nothing" : null)
            .Says("SettingValue", row => row.SettingKey == nameof(MarketOrdersSettings.idHousesMultCurrency) && !_currencies.Contains(row.SettingValue)
                ? Faults.Unknown(row.SettingValue, _currencies) : null)
            .Known(_buildings, "BuildingId").Unique("BuildingId")
            .Says("BuildingId", static row => row.AddOrdersCount > 0 && row.BuildingId.Length == 0 ? "the cell is empty, but AddOrdersCount isn't" : null)
            .Counts("QueueOrder").Known(_currencies, "QueueRequired", "QueueReward").NoneOf(_neverHeld, Unpayable, "OrderCurrency", "QueueRequired")
            .Pairs("QueueRequired", "QueueRequiredAmount").Pairs("QueueReward", "QueueRewardAmount");
        // A size may have several tiers, so these cells are asked for beside CurrencyTier and not
        // beside OrderTypeReward.
        orders.With("CurrencyTier").Filled("MinOrderSize", "MaxOrderSize").Ordered("MinOrderSize", "MaxOrderSize").Says("WeightSlot1", static row
            => row.WeightSlot1.Length == 0 ? "write a weight for each line of the order" : null);
        orders.With("RewardTier").Filled("MonetaryId", "MonetaryMutMin", "MonetaryMutMax", "XpId", "XPMultMin", "XPMultMax");
        // Without canStay, two levels with the same XPBase are a fault.
        orders.With("ExpLevel").Grows("XPBase");
        orders.With("QueueOrder").Filled("QueueRequired", "QueueReward");

        // Joins the group and the number into the name of a size: 3 under SimpleOrders needs a row
        // with Simple3 in OrderTypeReward. An empty cell passes, as a level may go without orders
        // of that group.
        string? NoSize(string group, string number)
            => number.Length == 0 || sizes.Contains(group + number) ? null : $"the column OrderTypeReward has no {group}{number}";
    }

    /// <summary>Whether a level of a building costs nothing: it stands from the start, is a present, or grows with the player.</summary>
    private static bool IsFree(BuildingScheme row) => HomeBuildings.All.FirstOrDefault(plan => plan.Look.Id == row.BuildingID) is not { } plan
        || (row.BuildLV == 1 ? plan.StandsFromStart || plan.IsPresent : plan.Upgrade == UpgradeMethod.None);

    /// <summary>
    /// A missing list and a list of known currencies both give null. Otherwise the first wrong id
    /// is reported, and the next one shows up after that is corrected.
    /// </summary>
    private string? Unknown(List<CurrencyAmount>? amounts)
        => amounts?.Find(each => !_currencies.Contains(each.Id)) is { } wrong ? Faults.Unknown(wrong.Id, _currencies) : null;

    /// <summary>
    /// Searches in the same way, by the id of the building and not by its level.
    /// </summary>
    private string? Unknown(List<RequiredBuildingData>? required)
        => required?.Find(each => !_buildings.Contains(each.BuildingId)) is { } wrong ? Faults.Unknown(wrong.BuildingId, _buildings) : null;
}
