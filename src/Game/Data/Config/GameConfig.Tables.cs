using Keepshore.Engine.Assets;
using Keepshore.Engine.Logging;
using Keepshore.Game.Battle.Tables;
using Keepshore.Game.Buildings.Tables;
using Keepshore.Game.Characters.Tables;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Economy.Tables;
using Keepshore.Game.Inventory.Tables;
using Keepshore.Game.Monetization.Tables;
using Keepshore.Game.Progression.Tables;

namespace Keepshore.Game.Data.Config;

/// <remarks>The tables, each as the object that reads and answers for it.</remarks>
public sealed partial class GameConfig
{
    private readonly AdConfig _ads;
    private readonly BallistaData _ballista = new();
    private readonly BuffsData _buffs = new();
    private readonly BuildingsTableData _buildings;
    private readonly CharactersData _characters;
    private readonly ConvertersData _converters;
    private readonly CurrenciesData _currencies = new();
    private readonly DailyMissionsData _dailyMissions;
    private readonly DailyRewardsData _dailyRewards;
    private readonly HousesData _houses = new();
    private readonly ConfigIAP _iap;
    private readonly InteractiveObjectsData _interactiveObjects = new();
    private readonly IslandsData _islands;
    private readonly ItemsData _items = new();
    private readonly KeepsData _keeps = new();
    private readonly LevelsConfig _levels;
    private readonly LootCollectionsData _lootCollections = new();
    private readonly MapData _map = new();
    private readonly MarketOrdersData _marketOrders;
    private readonly MarketsData _markets;
    private readonly MissionsData _missions = new();
    private readonly OffersData _offers = new();
    private readonly RecipesData _recipes;
    private readonly RwChestsData _rwChests = new();
    private readonly RwUiOfferData _rwUiOffer = new();
    private readonly SkinsData _skins = new();
    private readonly UpgradeSequenceData _upgradeSequence;

    public GameConfig(AssetStore assets, Log log)
    {
        _assets = assets;
        _log = log;
        _writer = new FieldWriter(log);
        _ads = new AdConfig(this);
        _buildings = new BuildingsTableData(this, log);
        _characters = new CharactersData(this, log);
        _converters = new ConvertersData(this);
        _dailyMissions = new DailyMissionsData(this, log);
        _dailyRewards = new DailyRewardsData(this, log);
        _iap = new ConfigIAP(this);
        _islands = new IslandsData(this, log);
        _levels = new LevelsConfig(this);
        _marketOrders = new MarketOrdersData(this);
        _markets = new MarketsData(this, log);
        _recipes = new RecipesData(this);
        _upgradeSequence = new UpgradeSequenceData(this, log);
    }

    /// <summary>Reads all tables, which completes the definitions. May be called again when the pages have changed.</summary>
    public void ImportTables(ITablePages pages)
    {
        var importer = new SheetImporter(pages, _writer, _log);
        foreach (var table in (ReadOnlySpan<DataContainerBase>)
        [
            this, _ads, _ballista, _buffs, _buildings, _characters, _converters, _currencies, _dailyMissions, _dailyRewards, _houses, _iap,
            _interactiveObjects, _islands, _items, _keeps, _levels, _lootCollections, _map, _marketOrders, _markets, _missions, _offers,
            _recipes, _rwChests, _rwUiOffer, _skins, _upgradeSequence,
        ])
        {
            importer.Import(table);
        }
    }

    public AdConfig GetAdConfigData() => _ads;

    public BallistaData GetBallistaData() => _ballista;

    public BuffsData GetConfigBuffsData() => _buffs;

    public BuildingsTableData GetBuildingsTableData() => _buildings;

    public CharactersData GetCharactersTableData() => _characters;

    public ConfigIAP GetConfigIAPData() => _iap;

    public ConvertersData GetConvertersTableData() => _converters;

    public CurrenciesData GetCurrenciesData() => _currencies;

    public DailyMissionsData GetDailyMissionsData() => _dailyMissions;

    public DailyRewardsData GetDailyRewardsTableData() => _dailyRewards;

    public HousesData GetHousesTableData() => _houses;

    public InteractiveObjectsData GetInteractiveObjectsData() => _interactiveObjects;

    public IslandsData GetIslandsTableData() => _islands;

    public ItemsData GetItemsTableData() => _items;

    public KeepsData GetKeepsTableData() => _keeps;

    public LevelsConfig GetLevelsConfigData() => _levels;

    public LootCollectionsData GetLootCollectionsTableData() => _lootCollections;

    public MapData GetMapTableData() => _map;

    public MarketOrdersData GetMarketOrdersData() => _marketOrders;

    public MarketsData GetMarketsData() => _markets;

    public MissionsData GetMissionsData() => _missions;

    public OffersData GetConfigOffersData() => _offers;

    public RecipesData GetRecipesData() => _recipes;

    public RwChestsData GetRwChestData() => _rwChests;

    public RwUiOfferData GetRwUiOfferData() => _rwUiOffer;

    public SkinsData GetSkinsTableData() => _skins;

    public UpgradeSequenceData GetUpgradeSequenceTableData() => _upgradeSequence;
}
