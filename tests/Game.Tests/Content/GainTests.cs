using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Goods.Exchange;
using Keepshore.Game.Goods.Piles;
using Keepshore.Game.Goods.Production;
using Keepshore.Game.Goods.Trade;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Progression.Missions;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Tests.Buildings;
using Xunit;

namespace Keepshore.Game.Tests.Content;

/// <summary>Tests that each level of a building, a lesson or an item changes something, and what gifts are worth.</summary>
public sealed class GainTests : IDisposable
{
    private readonly Town _town = new();

    private GameConfig Config => _town.Config;

    public void Dispose() => _town.Dispose();

    /// <summary>
    /// More room alone isn't a gain, since the player can empty a pile in time, and more customers buy no more when the goods run out. A level that comes
    /// as a present may be for the eyes only.
    /// </summary>
    [Fact]
    public void EveryBuildingLevelHasANoticeableEffect()
    {
        var rows = Config.GetBuildingsTableData().BuildingTable;
        string[] withoutEffect =
        [
            .. rows.Where(row => row.BuildLV > 1 && !_town[row.BuildingID].Entity.HasUpgradeByCastleLevelUp)
                .Where(row => MeasureWork(row.BuildingID, row.BuildLV - 1).SequenceEqual(MeasureWork(row.BuildingID, row.BuildLV))
                    && !Opens(row.BuildingID, row.BuildLV))
                .Select(row => $"{row.BuildingID} {row.BuildLV}"),
        ];
        Assert.Empty(withoutEffect);

        // Returns whether the level opens a level of another building, a lesson, or a feature.
        bool Opens(string id, int level) => rows.Exists(row => row.ReqBuilding1 == id && row.ReqLV1 == level)
            || Config.GetUpgradeSequences().Any(lesson => lesson.RequiredBuilding == id && lesson.RequiredBuildingLevel == level)
            || Config.FeatureUnlockData.Values.Any(unlock => unlock.ReqBuilding == id && unlock.ReqBuildingLv == level);
    }

    /// <summary>Returns what a building does at a level, as numbers and names.</summary>
    private List<object?> MeasureWork(string id, int level)
    {
        _town[id].SetLevel(level);
        var entity = _town[id].Entity;
        var work = new List<object?>();
        if (entity.HasProductionCurrency)
            work.AddRange([entity.ProductionCurrency.Data.ProduceInterval(level), entity.ProductionCurrency.Data.ProduceValue(level)?.Amount]);
        if (entity.HasSetBotDamageFromBuildingLevel)
            work.Add(entity.SetBotDamageFromBuildingLevel.Data.GetValue(level));
        if (entity.HasSetBotPurchaseMultFromBuildingLevel)
            work.Add(entity.SetBotPurchaseMultFromBuildingLevel.Data.GetValue(level));
        if (entity.HasTradeTent)
            work.AddRange(entity.TradeTent.Data.GetResourceLevelDataAvailableByLevel(level)
                .Select(static good => (good.Currency.Id, good.CurrencyAmount!.Amount)));
        if (entity.HasCashier)
            work.Add(Config.GetMarketsData().GetCashierLevelData(id, level).ServiceSpeedBot);
        if (entity.HasRwCard)
            work.Add(entity.RwCard.Data.GetRewardTypeByLevel(level));
        if (entity.HasProductionCharacter)
            work.Add(entity.ProductionCharacter.Data.GetMaxUnits);
        if (entity.HasProductionAdvancedCharacter)
            work.Add(entity.ProductionAdvancedCharacter.Data.GetCurrentProductionAdvancedCharacterData);
        if (entity.HasResourceRecipes)
            work.Add(Config.GetRecipesData().BuildingsRecipeData[id].SlotData.Values.Count(slot => slot.UnlockBldLevel <= level));
        if (entity.HasResourcesDispose)
        {
            var goods = Config.GetConvertersTableData().ConvertersTableData;
            work.AddRange([goods.Count(good => good.SellFromLevel <= level), goods.Count(good => good.BuyFromLevel <= level)]);
        }
        return work;
    }

    /// <summary>A cashier rounds down.</summary>
    [Fact]
    public void EveryLevelOfACustomersHouseBringsMoreCoins()
    {
        _town["BuildingTradeTent"].LevelUp(1);
        var (tent, cashier) = (_town["BuildingTradeTent"].Entity.TradeTent.Data, _town["BuildingCashier"].Entity.Cashier.Data);
        Check("BuildingHouse1", multiplier => tent.GetPrice(_town.Game.MakeAmount("Wood", 4), multiplier));
        Check("BuildingHouse2", multiplier => cashier.GetPrice(_town.Game.MakeAmount("Bread", 1), multiplier));

        void Check(string house, Func<float, CurrencyAmount> priceOf)
        {
            var pay = _town[house].Entity.SetBotPurchaseMultFromBuildingLevel.Data;
            long[] coins = [.. Enumerable.Range(1, _town[house].BuildingData.MaxLevel).Select(level => priceOf(pay.GetValue(level)).Amount)];
            Assert.True(coins.SequenceEqual(coins.Distinct().Order()), $"{house}: {string.Join(", ", coins)}");
        }
    }

    [Fact]
    public void EveryLevelOfAWorkersHouseSavesABlow()
    {
        foreach (string id in (string[])["BuildingWoodcutter", "BuildingQuarry", "BuildingFarm", "BuildingWeir"])
        {
            var entity = _town[id].Entity;
            string good = entity.BuildingCollectionZone.Data.Good;
            var healths = _town.Game.Loop.Scene.FindAll<CollectedResource>(alsoInactive: true).Where(thing => thing.CollectedCurrency?.Id == good)
                .Select(static thing => thing.CurrentHealth).Distinct().ToList();
            float[] blows = [.. Enumerable.Range(1, _town[id].BuildingData.MaxLevel)
                .Select(level => healths.Sum(health => MathF.Ceiling(health / entity.SetBotDamageFromBuildingLevel.Data.GetValue(level))))];
            Assert.True(blows.SequenceEqual(blows.Distinct().OrderDescending()), $"{id}: {string.Join(", ", blows)}");
        }
    }

    /// <summary>A tool's damage is only a number on a sign until the hero needs one blow less for something.</summary>
    [Fact]
    public void EveryLevelOfAToolsLessonSavesABlow()
    {
        var (upgrades, gear, hero) = (_town.Game.Get<IUpgradeSequenceController>(), _town.Game.Get<IInventoryItemsProvider>(),
            _town.Game.Get<ICharactersController>().PlayerMain!);
        var things = _town.Game.Loop.Scene.FindAll<CollectedResource>(alsoInactive: true)
            .Where(static thing => thing.CurrentHealth > 0 && thing.GetWeaponTarget() is not null)
            .Select(thing => (gear.GetItemSchemeByItemType(thing.GetWeaponTarget()!.Id)!.Slot, Health: thing.CurrentHealth)).Distinct().ToList();
        foreach (var lesson in hero.CharacterData.UpgradeSequenceList.Where(static lesson => lesson.RequiredItemType.Length > 0))
        {
            float[] healths = [.. things.Where(thing => thing.Slot == lesson.RequiredItemType).Select(static thing => thing.Health)];
            int[] before = CountBlows();
            for (int level = 1; level <= lesson.Sequence.Count; level++)
            {
                upgrades.UpgradeCharacter(hero, lesson.Type);
                int[] now = CountBlows();
                Assert.True(now.Sum() < before.Sum(), $"Level {level} of {lesson.Type}: {string.Join(", ", now)} blows");
                before = now;
            }

            int[] CountBlows() => [.. healths.Select(health => (int)MathF.Ceiling(health / hero.GetItemBonusObjectDamageAdd(lesson.RequiredItemType)))];
        }
    }

    [Fact]
    public void EveryLevelOfALessonOrAnItemChangesAVisibleNumber()
    {
        var (upgrades, gear, hero) = (_town.Game.Get<IUpgradeSequenceController>(), _town.Game.Get<IInventoryItemsProvider>(),
            Config.GetCharacterDataById("Keeper")!);
        foreach (var lesson in hero.UpgradeSequenceList)
        {
            string[] shown = [lesson.Type.Format(hero.GetValue(lesson.Type, out _)),
                .. lesson.Sequence.Select((_, level) => lesson.Type.Format(upgrades.GetApplyValue(lesson.Type, level, hero)))];
            Assert.True(shown.Length > 1 && shown.Distinct().Count() == shown.Length, $"{lesson.Type}: {string.Join(", ", shown)}");
        }
        foreach (var item in Config.GetItemsTableData().TableData.Where(static row => row.ItemID.Length > 0))
        {
            foreach (string stat in gear.GetStatsDataById(item.ItemID).Keys)
            {
                string[] shown = [.. Enumerable.Range(1, item.UpgradeMaxLv)
                    .Select(level => Enum.Parse<EUpgradeSequenceType>(stat).Format(gear.GetItemModificator(stat, item.ItemID, level)))];
                Assert.True(shown.Distinct().Count() == shown.Length, $"{item.ItemID}: {string.Join(", ", shown)}");
            }
        }
    }

    /// <summary>While a building or a lesson takes its time, the goal that asks for it is only a countdown.</summary>
    [Fact]
    public void NothingKeepsThePlayerWaitingForLong()
    {
        const int MaxSeconds = 20;
        Assert.Empty(Config.GetBuildingsTableData().BuildingTable.Where(static row => row.BuildTime > MaxSeconds)
            .Select(static row => $"{row.BuildingID} {row.BuildLV}"));
        Assert.All(Config.GetUpgradeSequences(),
            static lesson => Assert.All(lesson.Sequence, static level => Assert.InRange(level.UpgradeTime, 0, MaxSeconds)));
    }

    /// <summary>
    /// Lowest number of coins that the eager player of <c>bench road</c> earned by trade in a minute, at the levels from 2 to 23: those up to 18 in about ten
    /// games, the later ones in fewer. At the levels 3, 7, 9 and 15 he mostly fights and builds, so those are his income when he trades.
    /// </summary>
    private static readonly int[] Income = [16, 27, 17, 24, 52, 115, 110, 116, 240, 283, 341, 248, 393, 340, 489, 516, 570, 973, 1224, 2537, 1905, 3729];

    /// <summary>The tables count the coins of gifts in minutes of work. The margin is for players who earn even less.</summary>
    [Fact]
    public void AMinuteOfWorkIsWorthLessThanThePlayerEarns()
    {
        const float Margin = .95f;
        var currencies = Config.GetCurrenciesData();
        var coins = currencies.GetDataById(GameConfig.REGULAR_COINS)!;
        Assert.All(Income.Index(),
            income => Assert.InRange(coins.SRValue * currencies.GetDataByLevel(income.Index + 2)!.GetMult(coins.SRMult), 1, income.Item * Margin));
    }

    /// <summary>Otherwise he would find out later that he has paid too much for what he needed.</summary>
    [Fact]
    public void TicketsAndGemsBringMostWhereThePlayerLacksSomething()
    {
        var (adverts, shop) = (Config.GetAdConfigData(), Config.GetConfigIAPData().ConfigIAPTableData.FindAll(static row => row.GoldItemId.Length > 0));
        float most = adverts.RwContextGetOfferMultiplier;
        Assert.All([adverts.RwGetCoinsMultiplier, adverts.RwBuildingCoinsMultiplier, adverts.RwUiOfferMultiplier, adverts.RwChestMultiplier,
            adverts.RwCartRewardMultiplier], minutes => Assert.InRange(minutes, 1, most));
        Assert.NotEmpty(shop);
        Assert.All(shop, pack =>
        {
            float minutes = pack.GoldItemBaseValue / pack.GoldItemPriceAmount;
            Assert.True(pack.GoldItemPriceCurrency == "Gem" ? minutes < most / adverts.RwContextGetOfferGemRatio : minutes <= most);
        });
    }

    /// <summary>Each load costs a ticket, and only what grows with the player is counted in minutes of work.</summary>
    [Fact]
    public void EveryLoadOfTheCartIsWorthMinutesOfWork()
    {
        var cart = _town["BuildingCart"];
        Assert.All(Enumerable.Range(1, cart.BuildingData.MaxLevel).Select(cart.Entity.RwCard.Data.GetRewardTypeByLevel),
            good => Assert.NotEqual("LevelRewardMultStatic", Config.GetCurrenciesData().GetDataById(good)!.SRMult));
    }

    /// <summary>Gems come slowly. Somebody who lacks them for a building would have to wait.</summary>
    [Fact]
    public void TheGoalsBringMoreThanEnoughGemsForABuilding()
    {
        var prices = Config.BuildingData.Keys.SelectMany(id => (Config.GetUpgradeBuildingData(id)?.ResourceLevels ?? []).Select(upgrade => (Id: id,
            Level: upgrade.Key + 1, Gems: upgrade.Value.UpgradePrices.Where(static price => price.Id == "Gem").Sum(static price => price.Amount))));
        Assert.All(prices.Where(static price => price.Gems > 0), price =>
        {
            var before = Config.GetMissionsData().MissionsDatas.TakeWhile(goal => (goal.ParamX, goal.ParamY) != (price.Id, $"{price.Level}"));
            Assert.InRange(price.Gems, 1, before.Where(static goal => goal.RewardCurrency == "Gem").Sum(static goal => goal.RewardValue) / 3);
        });
    }

    /// <summary>The goods stand in the table and in the code. What only the table has would be ordered, and couldn't be delivered.</summary>
    [Fact]
    public void AStallTakesTheGoodsThatItSells()
    {
        var markets = Config.GetMarketsData();
        Check("BuildingTradeTent", markets.GetDataFromLevelDown("BuildingTradeTent", int.MaxValue).SelectMany(static tent => tent.ResourceLevelData));
        Check("BuildingCounter", markets.GetCounterData("BuildingCounter")!.ResourceLevelData);

        void Check(string stall, IEnumerable<TradeTentResourceLevelData> goods) => Assert.Equal(
            goods.Select(static good => good.Currency.Id).Distinct().Order(), _town[stall].Object.Find<StockIntake>(alsoInactive: true)!.Goods.Order());
    }

    /// <summary>Otherwise coins would come from carrying goods from the market to the tent.</summary>
    [Fact]
    public void NoGoodFromTheMarketSellsForMoreAtTheTent()
    {
        var (tent, house) = (_town["BuildingTradeTent"], _town["BuildingHouse1"]);
        float most = house.Entity.SetBotPurchaseMultFromBuildingLevel.Data.GetValue(house.BuildingData.MaxLevel);
        Assert.All(tent.Entity.TradeTent.Data.GetResourceLevelDataAvailableByLevel(tent.BuildingData.MaxLevel), good => Assert.InRange(
            good.CurrencyAmount!.Amount * most, 1, Config.GetConvertersTableData().GetConvertByCurrencyId(good.Currency.Id)!.BuyPrice));
    }

    /// <summary>
    /// A stall takes all that fits, so its room limits what a stop by mistake costs. Otherwise it would take what the player saves for a goal.
    /// </summary>
    [Fact]
    public void AStallHasRoomForTwoCustomersButForNoMoreThanAFullQueue()
    {
        var markets = Config.GetMarketsData();
        int guests = markets.GetCashierLevelData("BuildingCashier", 1).MaximumQueueSize;
        var goods = markets.GetDataFromLevelDown("BuildingTradeTent", int.MaxValue)
            .SelectMany(static tent => tent.ResourceLevelData.Select(good => (Good: good, Queue: tent.MaximumQueueSize)))
            .Concat(markets.GetCounterData("BuildingCounter")!.ResourceLevelData.Select(good => (Good: good, Queue: guests)));
        Assert.All(goods, static stall =>
        {
            int largestOrder = stall.Good.MinMaxOrder.Max - 1;
            Assert.InRange(stall.Good.MaxCapacity, 2 * largestOrder, stall.Queue * largestOrder);
        });
    }

    [Fact]
    public void EachStarOfAnIslandBringsNoLessThanTheOneBefore()
    {
        var islands = Config.GetIslandsTableData();
        for (int island = 0; island < islands.TableData.Count; island++)
        {
            for (int stars = 1; stars < 3; stars++)
            {
                var (fewer, more) = (islands.GetRewardByStarsCount(island, stars), islands.GetRewardByStarsCount(island, stars + 1));
                Assert.All(fewer, amount => Assert.Contains(more, other => other.Id == amount.Id && other.Amount >= amount.Amount));
            }
        }
    }

    /// <summary>A player who can't fish or shear yet has paid for his chest too. Rods and shears are only added to something else.</summary>
    [Fact]
    public void EveryChestHasGearThatThePlayerCanUse()
    {
        string[] useful = ["Sword", "Axe", "Pickaxe"];
        var loot = Config.GetLootCollectionsTableData();
        string[] collections = [.. loot.TableData.Select(static row => row.LootCollection).Where(static id => id.Length > 0)];
        Assert.NotEmpty(collections);
        Assert.All(collections, id => Assert.Contains(
            loot.GetDraws(id)!, draw => draw is { LootItemChance: 100, LCMin: > 0 }
                && loot.GetList(draw.LCItems)!.All(item => useful.Contains(item.LootItemID.Split('_')[0]))));
    }

    /// <summary>Amounts of money grow with the player's level, so this is true at each of them.</summary>
    [Fact]
    public void EachChestOfADayHasMoreOfEverythingThanTheOneBefore()
    {
        var goals = Config.GetDailyMissionsData();
        var chests = goals.ChestsSequence.OrderBy(static chest => chest.Points).Select(chest => goals.DailyRewardListById[chest.Id]).ToList();
        Assert.True(chests.Count > 1);
        foreach (var (smaller, larger) in chests.Zip(chests.Skip(1)))
        {
            Assert.NotEmpty(smaller.Currencies);
            Assert.All(smaller.Currencies, amount => Assert.Contains(larger.Currencies, other => other.Id == amount.Id && other.Amount > amount.Amount));
            Assert.True(larger.LootCollections.Count >= smaller.LootCollections.Count);
        }
    }
}
