/*
 * Keeps the types of the game's configuration tables in one static array, so that code can go
 * through them without naming each class. It holds types only and no loaded data. GameConfig is
 * left out because it is the holder of these tables and not one of them.
 */
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Adverts;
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
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Composition;

/// <summary>All tables of the game besides <see cref="Data.Config.GameConfig"/>, which holds them. A new one has its line here.</summary>
public static class GameTables
{
    /// <summary>
    /// Built once, when the class is initialized, and shared by all readers. The field being
    /// readonly fixes the array but not its elements, so callers must only read it. Entries are in
    /// alphabetical order, from AdConfig to UpgradeSequenceData, which makes a missing or doubled
    /// one easy to spot.
    /// </summary>
    public static readonly Type[] All =
    [
        typeof(AdConfig),
        typeof(BallistaData),
        typeof(BuffsData),
        typeof(BuildingsTableData),
        typeof(CharactersData),
        typeof(ConfigIAP),
        typeof(ConvertersData),
        typeof(CurrenciesData),
        typeof(DailyMissionsData),
        typeof(DailyRewardsData),
        typeof(HousesData),
        typeof(InteractiveObjectsData),
        typeof(IslandsData),
        typeof(ItemsData),
        typeof(KeepsData),
        typeof(LevelsConfig),
        typeof(LootCollectionsData),
        typeof(MapData),
        typeof(MarketOrdersData),
        typeof(MarketsData),
        typeof(MissionsData),
        typeof(OffersData),
        typeof(RecipesData),
        typeof(RwChestsData),
        typeof(RwUiOfferData),
        typeof(SkinsData),
        typeof(StoreData),
        typeof(UpgradeSequenceData),
    ];
}
