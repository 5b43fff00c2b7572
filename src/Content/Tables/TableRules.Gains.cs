/*
 * Holds the tables for settings, adverts, goals, levels, gifts and the shop to their rules before
 * the game relies on them. Each method opens a table with Rows<T>, chains rules on its columns and
 * compares cells with shared sets of known names, such as _buildings, _currencies, _words and
 * _icons. A rule given to Says returns a text for a fault and null for a good cell. What is found
 * here decides whether StoryRules runs at all, since TableCheck starts it only if nothing worse
 * than advice was reported.
 */
using Keepshore.Content.Buildings;
using Keepshore.Content.Models.Buildings;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Content.Tables;

/// <remarks>Settings, and whatever gives the player something: goals, levels, days, the shop.</remarks>
internal sealed partial class TableRules
{
    /// <summary>Settings of the game without a row: those of the program, and those that only external settings have.</summary>
    private static readonly string[] WithoutRow = [nameof(GameConfig.storeType), nameof(GameConfig.useRemoteConfig),
        nameof(GameConfig.ballistaPromoButtonEnable), nameof(GameConfig.ballistaPromoButtonDelay), nameof(GameConfig.ballistaPromoButtonDuration)];

    private void CheckSettings()
    {
        // For the two keys that list buildings, Value is split at spaces and the first unknown id
        // is named, so with several wrong ones the next shows up after the first is corrected. A
        // language whose texts have no language_name gets no complaint about its title. With
        // stands near the end because only rows with a FeatureUnlock need a building and its
        // level; rules after it no longer see the other rows.
        Rows<GameConfigScheme>()
            .Settings<GameConfig>(withoutRow: WithoutRow)
            .Says("Value", row => row.Key is nameof(GameConfig.analyticsBuildingsForLevelComplete) or nameof(GameConfig.buildingBuildIdRateUs)
                && row.Value.Split(' ').FirstOrDefault(id => id.Length > 0 && !_buildings.Contains(id)) is { } wrong ? Faults.Unknown(wrong, _buildings) : null)
            .Known([.. Directory.EnumerateFiles(Words.ShippedFolder, "*.json").Select(static file => Path.GetFileNameWithoutExtension(file))], "Languages")
            .Unique("Languages").Pairs("Languages", "LanguageTitleLoc").Says("LanguageTitleLoc", static row
                => Words.Shipped.Of(row.Languages).GetValueOrDefault("language_name") is { } name && name != row.LanguageTitleLoc
                    ? $"the language_name in {row.Languages}.json is {name}" : null)
            .Known(Cells<GameConfigScheme>(config, static row => row.Languages), "FontOverrideID").Pairs("FontOverrideID", "FontOverrideFont")
            .Known(Names<EFeatureUnlockType>(), "FeatureUnlock").Unique("FeatureUnlock").Covers(Names<EFeatureUnlockType>(), "FeatureUnlock")
            .Known(_buildings, "ReqBuilding").Says("ReqBuildingLv", row => TooHigh(row.ReqBuilding, row.ReqBuildingLv))
            .Known(_icons, "UnlockIcon").Pairs("ShowTutorialUI", "UnlockIcon")
            .With("FeatureUnlock").Filled("ReqBuilding", "ReqBuildingLv");
        // What Value may hold depends on the key in the same row, so the set is picked for each
        // row. A new key that names a building or a currency needs its own arm here, or a misspelt
        // name goes unnoticed by this rule.
        Rows<ConfigScheme>().Settings<AdConfig>().Known("Value", row => row.Key switch
        {
            "rw_ui_offer_required_building" => _buildings,
            "rw_ui_offer_smart_mode_default_currency" or "rw_context_get_offer_currency_skip" or "skip_time_currency" => _currencies,
            "rw_cart_ui" => Names<ERwUiType>(),
            _ => null,
        }).Says("Value", static row =>
        {
            // These two multiply what the player would get without a ticket.
            float useless = row.Key is "rw_rewardscreen_multiplier" or "rw_levelupscreen_multiplier" ? 1 : 0;
            // With the two keys above, 1 is already useless and 1.5 passes; for other multipliers
            // 0.5 passes and only 0 or less is refused. A value that can't be parsed is not
            // reported by this rule, because the number compared would mean nothing.
            return row.Key.EndsWith("_multiplier") && Utilities.ParseFloat(row.Value, out bool isWrong) <= useless && !isWrong
                ? $"{row.Value} would bring nothing for a ticket" : null;
        });
        // What is missing for a price is offered too.
        string[] offered = [config.GetAdConfigData().RwUiOfferSmartModeDefaultCurrency,
            .. config.BuildingData.Values.SelectMany(static building => building.PricesBuild).Select(static price => price.Id)];
        // Covers asks for a row for each currency that can be offered. Intersect first drops ids
        // that are no known currency, so that a wrong price doesn't also demand an offer for it
        // here.
        Rows<RwUiOfferScheme>()
            .Filled("SRCurrency", "SRIcon", "SRCaption").Known(_currencies, "SRCurrency").Unique("SRCurrency").Known(_icons, "SRIcon")
            .Known(_words, "SRCaption").Covers(_currencies.Intersect(offered), "SRCurrency");
        Rows<RwChestScheme>().Filled("Icon", "Caption").Known(_icons, "Icon").Known(_words, "Caption");
    }

    private void CheckGoals()
    {
        // Known and Covers work in both directions: a row may name only a kind that MissionFactory
        // has, and each of those kinds needs a row with its caption.
        Rows<MissionTypeInfo>()
            .Filled("AllowedMissionTypes", "CaptionTemplate").Known([.. MissionFactory.KindNames], "AllowedMissionTypes").Unique("AllowedMissionTypes")
            .Known(_words, "CaptionTemplate").Covers(MissionFactory.KindNames, "AllowedMissionTypes");
        CheckGoals(Rows<MissionData>());
        // The daily table also holds chests in other columns, so With keeps only the rows that
        // have a goal. Unbroken comes before it, since gaps between goals can't be seen once the
        // rows without one are gone.
        CheckGoals(Rows<DailyMissionsScheme>().Unbroken("MissionType").With("MissionType"));
        // The last row may leave XPLevels empty, as no level follows it. In all other rows it has
        // to be a whole number above 0, and Grows then compares only the rows that have one.
        Rows<LevelsConfigScheme>()
            .Filled("Level").Counts("Level").Covers(config.playerMaxLevel, nameof(config.playerMaxLevel), "Level")
            .Says("LevelUpgrades", row => TooHigh(row.LevelUpgrades))
            .Says("XPLevels", row => int.TryParse(row.XPLevels, out int needed) && needed > 0 || row == config.RowsRead<LevelsConfigScheme>().Last()
                ? null : $"'{row.XPLevels}' is no whole number above 0").Known(_currencies, "CurrencyID").Pairs("CurrencyID", "Amount")
            .Known(_icons, "Icon").Known(_words, "CaptionLoc").Pairs("LevelUpgrades", "Icon").Pairs("Icon", "CaptionLoc")
            .With("XPLevels").Grows("XPLevels");
    }

    /// <summary>
    /// Serves goals of the story and daily ones alike, since both rows are MissionData. StoryRules
    /// looks up buildings and lessons by ParamX without handling unknown names, so it depends on
    /// the names being checked here first.
    /// </summary>
    private void CheckGoals<T>(Rows<T> goals) where T : MissionData
    {
        // The name of a kind tells which parameters it uses: one that contains _X and _Y needs
        // ParamX and ParamY, but not ParamZ. Where narrows only this one chain, so the rules below
        // still see all goals.
        foreach (char letter in "XYZ")
            goals.Where(row => row.MissionType.Contains($"_{letter}")).Filled($"Param{letter}");
        // ParamX and ParamY mean different things for each kind. Only names are compared here;
        // counts and levels are left to StoryRules, which knows what the goals before have asked
        // for.
        goals.Filled("MissionType", "RewardCurrency", "RewardValue", "IconID", "ArrowType").Counts("Number")
            .Known([.. MissionFactory.KindNames], "MissionType").Known(_currencies, "RewardCurrency").Known(_icons, "IconID")
            .Known(Names<MissionArrowType>(), "ArrowType").Known("ParamX", row => row.MissionType switch
        {
            MissionBuildBuildingX.Kind or MissionUpgradeBuildingXToLevelY.Kind => _buildings,
            // Only on its plot is something to clear away.
            MissionUnlockBuildingByDestroyResourceX.Kind => [Works.Sawmill.Id],
            MissionUpgradeSkillXToLevelY.Kind => [.. config.GetUpgradeSequences().Select(static lesson => lesson.Type.ToString())],
            MissionPickupInteractiveObjectX.Kind => [.. HiddenChests.Positions.Keys],
            _ => null,
        }).Known("ParamY", row => row.MissionType.Contains("ResOfType_Y") ? _currencies : null)
            .Known("ParamZ", row => row.MissionType.Contains("_Z") ? _buildings : null);
    }

    private void CheckGifts()
    {
        var goals = Rows<DailyMissionsScheme>();
        CheckRewards(goals, "IdChest", static row => row.Type);
        // ChestSequence lists chests by the IdChest that other rows define. The limit is the sum
        // of RewardValue over the whole table, not just over the rows that With keeps: if the
        // goals bring 20, 30 and 50, a chest at 120 Points could not be reached in a day.
        goals.Known(Cells<DailyMissionsScheme>(config, static row => row.IdChest), "ChestSequence").Unique("ChestSequence").Pairs("ChestSequence", "Points")
            .With("ChestSequence").Grows("Points").AtMost(goals.All.Sum(static row => row.RewardValue), "all goals of a day bring only", "Points");
        var days = Rows<DailyRewardsScheme>();
        CheckRewards(days, "IdDr", static row => row.Type);
        days.Known(Cells<DailyRewardsScheme>(config, static row => row.IdDr), "IdByDayNumber", "ChestSequence").Unique("IdByDayNumber")
            .Pairs("DayNumber", "IdByDayNumber").With("DayNumber").Counts("DayNumber");
        // Two lists share this table: collections with their LCItems, and the LootItems that those
        // have to name. A chance above 100 is only advice, so it doesn't keep StoryRules from
        // running. Any LootItemType other than Item has its LootItemID looked up among the
        // currencies.
        var loot = Rows<LootCollectionsScheme>()
            .Unique("LootCollection").Below("LootCollection", "LCItems").Known(Cells<LootCollectionsScheme>(config, static row => row.LootItem), "LCItems")
            .Percentages("LootItemChance").Says("LootItemChance", static row => row.LootItemChance > 100
                ? Advice.Of($"{row.LootItemChance} counts as 100, since it is a percentage") : null).Ordered("LCMin", "LCMax")
            .Unique("LootItem").Below("LootItem", "LootItemID").Known(["Item", "currency"], "LootItemType")
            .Known("LootItemID", row => row.LootItemType == "Item" ? _items : _currencies).Ordered("LIMin", "LIMax");
        // Both lines start again from the whole table, because a row may belong to one list and
        // not to the other.
        loot.With("LCItems").Filled("LootItemChance", "LCMin", "LCMax");
        loot.With("LootItemID").Filled("LootItemType", "LIMin", "LIMax", "LootItemWeight");
    }

    /// <summary>
    /// The row types are only known to be classes here, so the caller passes how to read Type,
    /// which decides what Content may name. GetNames sorts by value and Skip(1) drops the first
    /// name, so a new member of ERewardsType with a lower value would change which one is refused.
    /// </summary>
    private void CheckRewards<T>(Rows<T> rows, string id, Func<T, string> type) where T : class
        => rows.Unique(id).Below(id, "Type").Known([.. Enum.GetNames<ERewardsType>().Skip(1)], "Type").Pairs("Type", "Content").Pairs("Type", "Value")
            .Known("Content", row => type(row) switch
        {
            nameof(ERewardsType.Currency) => _currencies,
            nameof(ERewardsType.Item) => _items,
            nameof(ERewardsType.Skin) => _skins,
            nameof(ERewardsType.LootCollection) => _loot,
            _ => null,
        });

    private void CheckShop()
    {
        // Products, chests and gold items stand side by side in this table, each with columns of
        // its own. A gift names a currency in ChestLootCollection, any other chest a loot
        // collection. A chest that is free or opened by an advert needs a cooldown or a daily
        // limit: 60 seconds with limit 0 passes, 0 with 0 doesn't.
        var shop = Rows<ConfigIAPScheme>()
            .Settings<ConfigIAP>().Known(_icons, "ShopItemIcon", "ChestItemIcon", "GoldItemIcon")
            .Known(_products, "ShopItemProductId").Unique("ShopItemProductId").Pairs("ShopItemIcon", "ShopItemProductId")
            .Known(_currencies, "ShopItemCurrency").Pairs("ShopItemCurrency", "ShopItemAmount")
            .Unique("ChestItemId").Unbroken("ChestItemId").Known(["chest", "gift"], "ChestItemType").Known(_words, "ChestItemTitle")
            .Known("ChestLootCollection", row => row.IsGift ? _currencies : _loot).Known(_currencies, "ChestItemPriceCurrency", "KeyType")
            .NoneOf(_neverHeld, Unpayable, "ChestItemPriceCurrency", "KeyType", "GoldItemPriceCurrency")
            .Pairs("ChestItemPriceCurrency", "ChestItemPriceAmount").Pairs("ChestItemId", "ChestLootCollection")
            .Says("ChestItemId", static row => row is { ChestItemId.Length: > 0, IsFree: false, ChestItemPriceCurrency: "", KeyType: "", RwPlacement: "" }
                ? "nothing opens this chest; write yes in IsFree, a price, a KeyType or an RwPlacement" : null)
            .Says("ChestDailyLimit", static row => (row.IsFree || row.RwPlacement.Length > 0) && row.ChestCooldownSeconds + row.ChestDailyLimit == 0
                ? "the player could open this chest without end; write a limit here or in ChestCooldownSeconds" : null)
            .Unique("GoldItemId").Pairs("GoldItemId", "GoldItemCurrency")
            .Known(_currencies, "GoldItemPriceCurrency", "GoldItemCurrency").Pairs("GoldItemPriceCurrency", "GoldItemPriceAmount");
        shop.With("ChestItemId").Filled("ChestItemType", "ChestItemTitle", "ChestItemIcon");
        shop.With("GoldItemId").Filled("GoldItemIcon", "GoldItemBaseValue", "GoldItemPriceCurrency");
        var products = Rows<StoreProduct>().Filled("ProductId").Unique("ProductId");

        // Offers from the external settings replace those of the table and are not merged with
        // them. For the type LootCollection, Content names a ChestItemId of the shop, not a
        // collection from the loot table.
        var offers = (_external.Offers() ?? Rows<OffersScheme>())
            .Unique("Offer_ID").Unique("Product_ID").Pairs("Offer_ID", "Product_ID").Below("Offer_ID", "Type")
            .Known(Names<EItemCategoryType>(), "Type").Known("Content", row => row.Type switch
        {
            nameof(EItemCategoryType.Currency) => _currencies,
            nameof(EItemCategoryType.Item) => _items,
            nameof(EItemCategoryType.Skin) => _skins,
            nameof(EItemCategoryType.LootCollection) => Cells<ConfigIAPScheme>(config, static row => row.ChestItemId),
            nameof(EItemCategoryType.Custom) => ["noads"],
            _ => null,
        }).Known(_products, "Product_ID").Known(_words, "Title", "Description").Known(_icons, "ButtonIcon", "ShopIcon", "PopupIcon")
            .Known([.. assets.NamesIn(OfferStyle.Folder)], "Style").AtMost(99, "it is a percentage, at most", "Discount");
        offers.With("Type").Filled("Content").Says("Value", static row => row is { Type: "Currency" or "Item", Value: 0 } ? "write a number above 0" : null);
        // Value1 and Value2 depend on the trigger: for BuildingLevel they are a building and its
        // level, otherwise Value2 isn't checked. Duration and Temporary need each other, so 600
        // seconds on another type is a fault, and so is Temporary with 0.
        offers.With("Offer_ID").Filled("Type", "Title", "Description", "Style", "ButtonIcon").Says("Value1", NoTrigger)
            .Says("Value2", row => row.TriggerType != EOfferTriggerType.BuildingLevel ? null
                : int.TryParse(row.Value2, out int level) && level > 0 ? TooHigh(row.Value1, level) : "write the level of the building")
            .Says("ShowElements", static row => row.ShowElements == 0 ? $"write one of: {string.Join(", ", Names<EOfferShowElements>())}" : null)
            .Says("DurationType", static row => row.Duration > 0 && row.DurationType != EOfferDurationType.Temporary
                ? $"{row.DurationType} offers have no Duration; write Temporary" : null)
            .Says("Duration", static row => row is { DurationType: EOfferDurationType.Temporary, Duration: 0 } ? "write for how many seconds it lasts" : null);
        // A misspelt product in either table would make the right one look unsold, so this waits
        // until both are complete and have no faults.
        if (shop.AreComplete && offers.AreComplete && !faults.Has("IapData.csv") && !faults.Has("OffersData.csv"))
        {
            products.Says("ProductId", product => shop.All.Any(row => row.ShopItemProductId == product.ProductId)
                || offers.All.Any(row => row.Product_ID == product.ProductId) ? null : Advice.Of("neither IapData.csv nor OffersData.csv sells this"));
        }
    }

    /// <summary>
    /// Each trigger other than BuildingLevel takes Value1 as the number of a goal. It is compared
    /// as text, so 07 doesn't match goal 7, and an empty cell is a fault too.
    /// </summary>
    private string? NoTrigger(OffersScheme offer) => offer.TriggerType == EOfferTriggerType.BuildingLevel
        ? _buildings.Contains(offer.Value1) ? null : Faults.Unknown(offer.Value1, _buildings)
        : config.RowsRead<MissionData>().Any(goal => $"{goal.Number}" == offer.Value1) ? null : $"there is no goal '{offer.Value1}'";
}
