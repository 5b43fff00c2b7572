using System.Reflection;
using Keepshore.Content.Buildings;
using Keepshore.Content.Effects;
using Keepshore.Content.Levels;
using Keepshore.Content.Windows.Character;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Rewarded;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Remote;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Data.Config;
using Xunit;

namespace Keepshore.Game.Tests.Content;

public sealed class TableTests
{
    /// <summary>The building that makes a currency or good available. All others are available from the start, or are gifts.</summary>
    private static readonly Dictionary<string, string> Sources = new()
    {
        ["RegularCoins"] = "BuildingTradeTent",
        ["Planks"] = "BuildingSawmill",
        ["Stone"] = "BuildingGateEast",
        ["Fish"] = "BuildingGateNorth",
        ["Grain"] = "BuildingGateNorth",
        ["Bread"] = "BuildingBakery",
        ["Iron"] = "BuildingSmithy",
        ["Glass"] = "BuildingMarket",
    };

    /// <summary>The bonuses of gear that need no skill: any other name would only be shown.</summary>
    private static readonly string[] Bonuses = ["AttackItemMultPercent", "HealthItemMultPercent", "AttackMultPercent", "HealthMultPercent",
        "MoveSpeedMultPercent", "AttackSpeedMultPercent", "IncDamageDecreasePercent"];

    private readonly ShippedConfig _shipped = new();
    private readonly Words _words = Words.Shipped;
    private readonly List<string> _unknown = [];

    private GameConfig Config => _shipped.Config;
    private Func<string, object?> Word => key => _words.Find(Words.SourceLanguage, key);

    [Fact]
    public void EveryNameInTheTablesExists()
    {
        Assert.Empty(_shipped.Messages);

        string[] items = [.. Config.GetItemsTableData().TableData.Select(row => row.ItemID).Where(id => id.Length > 0)];
        string[] skins = [.. Config.GetSkinsTableData().TableData.Select(row => row.SkinID)];
        var loot = Config.GetLootCollectionsTableData().TableData;
        string[] collections = [.. loot.Select(row => row.LootCollection)];
        string[] products = [.. Config.GetStoreData().Products.Select(product => product.ProductId)];
        var shop = Config.GetConfigIAPData();

        CheckNames(Config.GetItemsTableData().TableData, "item",
            row => [(row.Rarity, Config.GetRarityData), (row.Slot, Config.GetSlotItemData), (row.WeaponVariant, Config.GetWeaponData),
            (row.MergeResult, In(items)), (row.UpgradeCurrency, Config.GetCurrencyData), (row.Stats, Named<EUpgradeSequenceType>),
            (row.Icon, Config.GetIconItems), (row.Name, Word), (row.Name.Length > 0 ? row.Name + "_description" : "", Word),
            (row.BonusStat, name => In(Bonuses)(name) ?? Config.GetItemInventorySkillData().GetValueOrDefault(name)),
            (row.BonusStat.Length > 0 ? $"upgrade_caption_{row.BonusStat}" : "", Word), (row.MergeTarget, In("Item", "Slot", "Rarity"))]);
        Assert.All(Config.GetItemsTableData().TableData, static row => Assert.InRange(row.MergeCount, row.MergeTarget.Length > 0 ? 1 : 0, MergeWindow.Places));
        CheckNames(loot, "loot", row => [(row.LCItems, In([.. loot.Select(list => list.LootItem)])),
            (row.LootItemID, row.LootItemType == "Item" ? In(items) : Config.GetCurrencyData)]);
        CheckNames(Config.GetSkinsTableData().TableData, "skin", row => [(row.Icon, Config.GetIcon), (row.UnlockCurrency, Config.GetCurrencyData),
            (row.Name, Word), (row.Description, Word), (row.LockedDescription, Word)]);
        // The window offers only the price, so adverts would unlock the skin unasked.
        Assert.DoesNotContain(Config.GetSkinsTableData().TableData, static row => row.UnlockCurrency.Length > 0 && row.UnlockRW > 0);
        CheckNames(Config.GetIslandsTableData().TableData, "island",
            row => [(row.RewardLootCollection, In(collections)), (row.RewardCurrency1, Config.GetCurrencyData),
            (row.RewardCurrency2, Config.GetCurrencyData), (row.RewardCurrency3, Config.GetCurrencyData)]);
        CheckNames(Config.GetIslandsTableData().TableData, "island", row => [(row.CastleIcon, OnMap)]);
        CheckNames(Config.GetMapTableData().TableData, "map",
            row => [(row.Background, OnMap), (row.Connector, OnMap),
            .. ((string[])[row.Spot1, row.Spot2, row.Spot3, row.Spot4, row.Spot5]).Select(spot => (spot, (Func<string, object?>)OnMap))]);
        CheckNames(Config.GetBuildingsTableData().BuildingTable, "building", row => [(row.OverrideDescription, Word), (row.OverrideDisplayName, Word)]);
        CheckNames(Config.GetKeepsTableData().KeepsTableData, "worker",
            row => [(row.BuildingID, Config.GetBuildingData), (row.AllowedResAdd, Config.GetCurrencyData)]);
        CheckNames(Config.GetHousesTableData().HousesTableData, "house", row => [(row.BuildingID, Config.GetBuildingData)]);
        CheckNames(Config.GetConvertersTableData().ConvertersTableData, "market",
            row => [(row.ResourceDisposeCur, Config.GetCurrencyData), (row.CurrencyExchange, Config.GetCurrencyData)]);
        CheckNames(Config.GetCurrenciesData().TableData, "currency", row => [(row.CurrencyID, Config.GetCurrencyData)]);
        CheckNames(Config.GetLevelsConfigData().LevelsConfigData, "level",
            row => [(row.CurrencyID, Config.GetCurrencyData), (row.Icon, Config.GetIcon), (row.CaptionLoc, Word)]);
        CheckNames(Config.GetRecipesData().TableData, "recipe",
            row => [(row.BuildingId, Config.GetBuildingData), (row.RecipeBld, Config.GetRecipesData().Recipes.GetValueOrDefault)]);
        CheckNames(Config.GetMarketsData().MarketsTableData, "stall",
            row => [(row.BuildingID, Config.GetBuildingData), (row.CounterID, Config.GetBuildingData), (row.CashierId, Config.GetBuildingData)]);
        CheckNames(Config.analyticsBuildingsForLevelComplete.Split(' '), "analytics", id => [(id, Config.GetBuildingData)]);
        CheckNames(Config.ConfigTableData, "feature", row => [(row.ReqBuilding, Config.GetBuildingData), (row.UnlockIcon, Config.GetIcon)]);
        CheckNames(Config.GetUpgradeSequenceTableData().TableData, "lesson",
            row => [(row.ReqBuilding, Config.GetBuildingData), (row.UpgradeSequenceUnlock, Named<EUpgradeSequenceType>)]);
        CheckNames(shop.ConfigIAPTableData, "shop",
            row => [(row.ShopItemProductId, In(products)), (row.ShopItemCurrency, Config.GetCurrencyData), (row.ShopItemIcon, Config.GetIcon),
            (row.ChestItemIcon, Config.GetIcon), (row.ChestItemTitle, Word),
            (row.ChestLootCollection, row.ChestItemType == "gift" ? Config.GetCurrencyData : In(collections)),
            (row.ChestItemPriceCurrency, Config.GetCurrencyData),
            (row.KeyType, Config.GetCurrencyData), (row.GoldItemPriceCurrency, Config.GetCurrencyData),
            (row.GoldItemCurrency, Config.GetCurrencyData), (row.GoldItemIcon, Config.GetIcon)]);
        CheckNames(Config.GetConfigOffersData().TableData, "offer",
            row => [(row.Product_ID, In(products)), (row.ButtonIcon, Config.GetIcon), (row.ShopIcon, Config.GetIcon), (row.PopupIcon, Config.GetIcon),
            (row.Style, style => _shipped.Assets.Load<OfferStyle>($"{OfferStyle.Folder}/{style}")), (row.Title, Word), (row.Description, Word),
            (row.Content, row.Type switch
        {
            "Currency" => Config.GetCurrencyData,
            "Item" => In(items),
            "Skin" => In(skins),
            "LootCollection" => shop.GetChestsData().GetValueOrDefault,
            _ => In("noads"),
        })]);
        CheckNames(Config.GetRwUiOfferData().RwUiOfferTableData, "advert",
            row => [(row.SRCurrency, Config.GetCurrencyData), (row.SRIcon, Config.GetIcon), (row.SRCaption, Word)]);
        CheckNames(Config.GetRwChestData().RwChestsTableData, "advert chest", row => [(row.Icon, Config.GetIcon), (row.Caption, Word)]);
        CheckNames(Config.GetMissionsData().MissionTypeInfos, "mission", info => [(info.CaptionTemplate, Word)]);
        CheckNames(Config.CurrencyData.Values, "currency", currency => [(currency.GetCaptionForLocalize, Word)]);
        CheckNames(Config.GetUpgradeSequences(), "lesson", lesson => [(lesson.GetCaptionTemplateLocalize, Word)]);
        CheckNames(Config.BuildingData.Values.Where(static building => building.PricesBuild.Count > 0), "building",
            building => [($"building_caption_{building.Id}", Word), ($"building_description_{building.Id}", Word)]);
        CheckNames(Config.GetCharactersTableData().TableData.Select(row => Config.GetCharacterDataById(row.CharacterID)!)
            .Where(static character => character.Price is not null), "soldier", soldier => [(soldier.GetCaptionTemplateLocalize, Word)]);

        var orders = Config.GetMarketOrdersData().config;
        CheckNames(orders.queuedOrders.SelectMany(order => order.required.Concat(order.reward)), "order", line => [(line.Id!, Config.GetCurrencyData)]);
        CheckNames(orders.orderCurrencies.Keys, "order", id => [(id, Config.GetCurrenciesData().GetDataById)]);
        CheckNames(orders.buildingsAddOrdersCount.Keys, "order", id => [(id, Config.GetBuildingData)]);

        var days = Config.GetDailyRewardsTableData();
        CheckNames(days.TableData, "day",
            row => [(row.IdByDayNumber, days.DailyRewardListById.GetValueOrDefault), (row.ChestSequence, days.DailyRewardListById.GetValueOrDefault)]);
        CheckNames(Config.GetDailyMissionsData().TableData, "daily chest",
            row => [(row.ChestSequence, Config.GetDailyMissionsData().DailyRewardListById.GetValueOrDefault)]);
        CheckNames(days.DailyRewardListById.Values.Concat(Config.GetDailyMissionsData().DailyRewardListById.Values), "reward", reward =>
            [.. reward.Skins.Select(skin => (skin.Key, In(skins))), .. reward.Items.Select(item => (item.Key, In(items))),
            .. reward.LootCollections.Select(each => (each.Key, In(collections)))]);

        Assert.Empty(_unknown);
    }

    /// <summary>Otherwise a designer would have to read the code to find a setting.</summary>
    [Fact]
    public void EverySettingHasARow()
    {
        string[] others = [nameof(GameConfig.storeType), nameof(GameConfig.useRemoteConfig), nameof(GameConfig.ballistaPromoButtonEnable),
            nameof(GameConfig.ballistaPromoButtonDelay), nameof(GameConfig.ballistaPromoButtonDuration)];
        var settings = typeof(GameConfig).GetFields(BindingFlags.Instance | BindingFlags.Public).Where(field => Utilities.CanParse(field.FieldType))
            .Select(field => field.Name).Except(others);
        Assert.Equal(settings.Order(), Config.ConfigTableData.Select(row => row.Key).Where(key => key.Length > 0).Order());
    }

    [Fact]
    public void EveryBuildingCanBeUpgradedToItsLastLevel()
    {
        var levels = new Dictionary<string, int> { ["Castle"] = 1, ["CharacterLevel"] = Config.playerMaxLevel };
        bool hasGrown = true;
        while (hasGrown)
        {
            hasGrown = false;
            foreach (var building in Config.BuildingData.Values)
            {
                int level = levels.GetValueOrDefault(building.Id);
                if (level >= building.MaxLevel)
                    continue;
                var step = level == 0 ? null : Config.GetUpgradeBuildingData(building.Id)!.GetDataForLevel(level);
                if (!(step?.UpgradePrices ?? building.PricesBuild).All(price => price.Amount > 0 && IsAvailable(price))
                    || !(step?.RequiredBuildings ?? building.RequiredBuildings).All(each => levels.GetValueOrDefault(each.BuildingId) >= each.Level))
                {
                    continue;
                }
                levels[building.Id] = level + 1;
                hasGrown = true;
            }
        }
        Assert.Empty(Config.BuildingData.Values.Where(building => building.MaxLevel == 0 || levels.GetValueOrDefault(building.Id) < building.MaxLevel)
            .Select(building => building.Id));

        bool IsAvailable(CurrencyAmount price) => !Sources.TryGetValue(price.Id, out string? source) || levels.ContainsKey(source);
    }

    /// <summary>Without its row, a level would change nothing for the worker of the building.</summary>
    [Fact]
    public void EveryWorkerHasARowForEachLevelOfTheBuildingThatDrivesHim()
    {
        var rows = Config.GetKeepsTableData().GetBotDamageData();
        var employers = new HomeIsland().Make().FindAll<OcSetBotDamageFromBuildingLevel>(alsoInactive: true)
            .Select(static role => role.TargetBuilding ?? role.Object.Name);
        Assert.Equal(rows.ToDictionary(static row => row.Key, static row => row.Value.Count),
            employers.ToDictionary(static id => id, id => Config.GetBuildingData(id)!.MaxLevel));
    }

    [Fact]
    public void EveryMissionCanBeCompletedWhenItStarts()
    {
        var built = new Dictionary<string, int> { ["Castle"] = 1 };
        var story = Config.GetMissionsData().MissionsDatas;
        Assert.Equal(Enumerable.Range(1, story.Count), story.Select(mission => mission.Number));
        foreach (var mission in story.Concat(Config.GetDailyMissionsData().MissionsDatas))
        {
            // A stub is never shown, only its reward.
            Assert.True(mission.MissionType == "DummyMission" || Config.GetMissionCaptionTemplate(mission.MissionType).Length > 0, mission.ToString());
            Assert.NotNull(Config.GetIcon(mission.IconID));
            Assert.True(mission.RewardValue > 0 && Config.GetCurrencyData(mission.RewardCurrency) is not null, mission.ToString());
            Assert.True(Enum.TryParse(mission.ArrowType, out MissionArrowType _));
            Assert.True(CanBeCompleted(mission), mission.ToString());
        }
        // After its end, the last goal comes again at each start.
        Assert.DoesNotMatch("^(BuildBuilding|Unlock|Upgrade(Building|Skill)|GetLevel)", story[^1].MissionType);
        Assert.Empty(_shipped.Messages);

        bool CanBeCompleted(MissionData mission)
        {
            var building = Config.GetBuildingData(mission.ParamX);
            switch (mission.MissionType)
            {
                case "BuildBuilding_X":
                    return building is not null && built.TryAdd(building.Id, 1) && building.RequiredBuildings.All(CanBeMet);
                case "UpgradeBuilding_X_ToLevel_Y":
                    int level = int.Parse(mission.ParamY);
                    if (building is null || !built.TryGetValue(building.Id, out int before) || level <= before || level > building.MaxLevel)
                        return false;
                    built[building.Id] = level;
                    return Config.GetUpgradeBuildingData(building.Id)!.GetDataForLevel(level - 1).RequiredBuildings.All(CanBeMet);
                case "UpgradeSkill_X_ToLevel_Y":
                    var lesson = Config.GetUpgradeSequences().Single(lesson => lesson.Type.ToString() == mission.ParamX);
                    return lesson.Sequence.Count + 1 >= int.Parse(mission.ParamY)
                        && (lesson.RequiredBuilding.Length == 0 || built.ContainsKey(lesson.RequiredBuilding));
                case "UnlockBuildingByDestroyResource_X":
                    return building is not null;
                case "Pickup_Interactive_Object_X":
                    return HiddenChests.Positions.ContainsKey(mission.ParamX) && Word(mission.ParamX) is not null;
                case "DummyMission":
                    return true;
                default:
                    return int.Parse(mission.ParamX) > 0 && (mission.ParamY.Length == 0 || Config.GetCurrencyData(mission.ParamY) is not null)
                        && (mission.ParamZ.Length == 0 || built.ContainsKey(mission.ParamZ));
            }
        }

        // The level of an existing building may be too low, because the game then first sets its upgrade as a goal.
        bool CanBeMet(RequiredBuildingData required)
        {
            if (required.BuildingId == "CharacterLevel")
                return true;
            if (!built.TryGetValue(required.BuildingId, out int level))
                return false;
            built[required.BuildingId] = Math.Max(level, required.Level);
            return true;
        }
    }

    [Fact]
    public void TheHeroStrikesOnlyWhatHisSwordReaches()
    {
        float distance = Config.GetCharacterDataById("Keeper")!.AttackDistance;
        Assert.True(distance <= Strikes.SweepRange, $"{nameof(CharacterData.AttackDistance)} of the Keeper is {distance} m in CharactersData.csv, but his sword "
            + $"hits only within {nameof(Strikes)}.{nameof(Strikes.SweepRange)}, {Strikes.SweepRange} m: he would stop too far away and hit nothing");
    }

    /// <summary>Otherwise the window of a new level would show a building too late, or not at all.</summary>
    [Fact]
    public void ANewLevelShowsTheBuildingsThatItAllows()
    {
        var shown = Config.GetLevelsConfigData().LevelsConfigData.Select(static row => (row.LevelUpgrades, row.Icon)).ToHashSet();
        var allowed = Config.GetBuildingsTableData().BuildingTable.Where(static row => row.ReqBuilding1 == "CharacterLevel")
            .Select(static row => (row.ReqLV1, Icon: row.BuildLV == 1 ? row.BuildingID : $"{row.BuildingID}/{row.BuildLV}")).ToHashSet();
        Assert.NotEmpty(allowed);
        Assert.Subset(shown, allowed);
    }

    private static Func<string, object?> In(params string[] ids) => id => ids.Contains(id) ? id : null;

    private static object? Named<T>(string name) where T : struct, Enum => Enum.TryParse(name, out T value) ? value : null;

    private object? OnMap(string name) => _shipped.Assets.Load<object>($"{UiMap2DViewPresenter.Folder}/{name}");

    private void CheckNames<T>(IEnumerable<T> rows, string table, Func<T, (string Id, Func<string, object?> Find)[]> names)
        => _unknown.AddRange(rows.SelectMany(names).Where(name => name.Id.Length > 0 && name.Find(name.Id) is null).Select(name => $"{table}: {name.Id}"));
}
