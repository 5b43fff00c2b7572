using Keepshore.Engine.Entities;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>Finds buildings by what they are. Those that are about to go are not found any more.</summary>
public interface IBuildingsProvider
{
    /// <summary>In the order in which they came, as in all answers.</summary>
    Group<GameEntity> GetAllBuildings();

    Group<GameEntity> GetBuildTriggerEntities();

    Group<GameEntity> GetUpgradeTriggerEntities();

    Group<GameEntity> GetProductionsCharacter();

    Group<GameEntity> GetProductionsAdvanceCharacter();

    Group<GameEntity> GetProductionResourcesBot();

    Group<GameEntity> GetProductionTradeBot();

    Group<GameEntity> GetProductionCounterTradeBot();

    Group<GameEntity> GetProductionSellerBot();

    Group<GameEntity> GetProductionTransporterBot();

    Group<GameEntity> GetProduceZones();

    Group<GameEntity> GetAttackBuildings();

    Group<GameEntity> GetBallista();

    Group<GameEntity> GetOpenIslands();

    Group<GameEntity> GetCastles();

    Group<GameEntity> GetSquadRepairBuildings();

    Group<GameEntity> GetUpgradeByCastleLevelUp();

    Group<GameEntity> GetUnlockByCastleLevelUp();

    Group<GameEntity> GetCollectionZones();

    Group<GameEntity> GetRwChests();

    Group<GameEntity> GetGiveItemOnDestroy();

    Group<GameEntity> GetProductionCurrencies();

    Group<GameEntity> GetSetBotDamageFromBuildingLevel();

    Group<GameEntity> GetSetBotAllowedResourcesFromBuildingLevel();

    Group<GameEntity> GetSetBotPurchaseMultFromBuildingLevel();

    /// <summary>The first of its kind or none, as all that follow.</summary>
    GameEntity? GetTownHallEntity();

    GameEntity? GetMarketEntity();

    GameEntity? GetCharacterUpgradeEntity();

    GameEntity? GetUnitUpgradeEntity();

    GameEntity? GetCharacterLevelEntity();

    GameEntity? GetWarehouseEntity();

    GameEntity? GetHireRecruit();

    GameEntity? GetTradeTent();

    GameEntity? GetCashier();

    GameEntity? GetCurrenciesExchange();

    BuildingView? GetTownHall();

    BuildingView? GetCastleExpandMain();

    /// <summary>The open gate that counts most; the first among equals.</summary>
    OcOpenIsland? GetActiveOpenIsland();

    BuildingView? GetBuildingViewByGuid(string guid);

    /// <param name="id">Of its definition.</param>
    BuildingView? GetBuildingViewById(string id);
}

/// <inheritdoc cref="IBuildingsProvider"/>
public sealed class BuildingsProvider(GameContext context) : IBuildingsProvider
{
    private readonly Group<GameEntity> _allBuildings = context.GetGroup(Buildings());
    private readonly Group<GameEntity> _buildTriggerEntities = context.GetGroup(Buildings(GameMatcher.BuildTrigger));
    private readonly Group<GameEntity> _upgradeTriggerEntities = context.GetGroup(Buildings(GameMatcher.UpgradeTrigger));
    private readonly Group<GameEntity> _productionsCharacter = context.GetGroup(Buildings(GameMatcher.ProductionCharacter));
    private readonly Group<GameEntity> _productionsAdvanceCharacter = context.GetGroup(Buildings(GameMatcher.ProductionAdvancedCharacter));
    private readonly Group<GameEntity> _productionResourcesBot = context.GetGroup(Buildings(GameMatcher.ProductionResourcesBot));
    private readonly Group<GameEntity> _productionTradeBot = context.GetGroup(Buildings(GameMatcher.ProductionTraderBot));
    private readonly Group<GameEntity> _productionCounterTradeBot = context.GetGroup(Buildings(GameMatcher.ProductionCounterTraderBot));
    private readonly Group<GameEntity> _productionSellerBot = context.GetGroup(Buildings(GameMatcher.ProductionSellerBot));
    private readonly Group<GameEntity> _productionTransporterBot = context.GetGroup(Buildings(GameMatcher.ProductionResourcesTransportBot));
    private readonly Group<GameEntity> _produceZones = context.GetGroup(Buildings(GameMatcher.ProduceZone));
    private readonly Group<GameEntity> _attackBuildings = context.GetGroup(Buildings(GameMatcher.BuildingAttack));
    private readonly Group<GameEntity> _ballista = context.GetGroup(Buildings(GameMatcher.Ballista));
    private readonly Group<GameEntity> _openIslands = context.GetGroup(Buildings(GameMatcher.OpenIsland));
    private readonly Group<GameEntity> _castles = context.GetGroup(Buildings(GameMatcher.Castle));
    private readonly Group<GameEntity> _squadRepairBuildings = context.GetGroup(Buildings(GameMatcher.BuildingSquadRepair));
    private readonly Group<GameEntity> _upgradeByCastleLevelUp = context.GetGroup(Buildings(GameMatcher.UpgradeByCastleLevelUp));
    private readonly Group<GameEntity> _unlockByCastleLevelUp = context.GetGroup(Buildings(GameMatcher.UnlockByCastleLevelUp));
    private readonly Group<GameEntity> _collectionZones = context.GetGroup(Buildings(GameMatcher.BuildingCollectionZone));
    private readonly Group<GameEntity> _rwChests = context.GetGroup(Any(GameMatcher.RwChest));
    private readonly Group<GameEntity> _giveItemOnDestroy = context.GetGroup(Any(GameMatcher.GiveItemOnDestroy));
    private readonly Group<GameEntity> _productionCurrencies = context.GetGroup(Any(GameMatcher.ProductionCurrency));
    private readonly Group<GameEntity> _setBotDamageFromBuildingLevel = context.GetGroup(Any(GameMatcher.SetBotDamageFromBuildingLevel));
    private readonly Group<GameEntity> _setBotAllowedResourcesFromBuildingLevel = context.GetGroup(Any(GameMatcher.SetBotAllowedResourcesFromBuildingLevel));
    private readonly Group<GameEntity> _setBotPurchaseMultFromBuildingLevel = context.GetGroup(Any(GameMatcher.SetBotPurchaseMultFromBuildingLevel));
    private readonly Group<GameEntity> _townHallEntity = context.GetGroup(Buildings(GameMatcher.TownHall));
    private readonly Group<GameEntity> _marketEntity = context.GetGroup(Buildings(GameMatcher.ResourceExchanger));
    private readonly Group<GameEntity> _characterUpgradeEntity = context.GetGroup(Buildings(GameMatcher.BuildingCharacterUpgrade));
    private readonly Group<GameEntity> _unitUpgradeEntity = context.GetGroup(Buildings(GameMatcher.UnitUpgrade));
    private readonly Group<GameEntity> _characterLevelEntity = context.GetGroup(Buildings(GameMatcher.BuildingCharacterLevel));
    private readonly Group<GameEntity> _warehouseEntity = context.GetGroup(Buildings(GameMatcher.Warehouse));
    private readonly Group<GameEntity> _hireRecruit = context.GetGroup(Buildings(GameMatcher.HireRecruits));
    private readonly Group<GameEntity> _tradeTent = context.GetGroup(Buildings(GameMatcher.TradeTent));
    private readonly Group<GameEntity> _cashier = context.GetGroup(Buildings(GameMatcher.Cashier));
    private readonly Group<GameEntity> _currenciesExchange = context.GetGroup(Any(GameMatcher.CurrenciesExchange));
    private readonly Group<GameEntity> _castleExpandMain = context.GetGroup(Buildings(GameMatcher.CastleExpandMain));

    public Group<GameEntity> GetAllBuildings() => _allBuildings;

    public Group<GameEntity> GetBuildTriggerEntities() => _buildTriggerEntities;

    public Group<GameEntity> GetUpgradeTriggerEntities() => _upgradeTriggerEntities;

    public Group<GameEntity> GetProductionsCharacter() => _productionsCharacter;

    public Group<GameEntity> GetProductionsAdvanceCharacter() => _productionsAdvanceCharacter;

    public Group<GameEntity> GetProductionResourcesBot() => _productionResourcesBot;

    public Group<GameEntity> GetProductionTradeBot() => _productionTradeBot;

    public Group<GameEntity> GetProductionCounterTradeBot() => _productionCounterTradeBot;

    public Group<GameEntity> GetProductionSellerBot() => _productionSellerBot;

    public Group<GameEntity> GetProductionTransporterBot() => _productionTransporterBot;

    public Group<GameEntity> GetProduceZones() => _produceZones;

    public Group<GameEntity> GetAttackBuildings() => _attackBuildings;

    public Group<GameEntity> GetBallista() => _ballista;

    public Group<GameEntity> GetOpenIslands() => _openIslands;

    public Group<GameEntity> GetCastles() => _castles;

    public Group<GameEntity> GetSquadRepairBuildings() => _squadRepairBuildings;

    public Group<GameEntity> GetUpgradeByCastleLevelUp() => _upgradeByCastleLevelUp;

    public Group<GameEntity> GetUnlockByCastleLevelUp() => _unlockByCastleLevelUp;

    public Group<GameEntity> GetCollectionZones() => _collectionZones;

    public Group<GameEntity> GetRwChests() => _rwChests;

    public Group<GameEntity> GetGiveItemOnDestroy() => _giveItemOnDestroy;

    public Group<GameEntity> GetProductionCurrencies() => _productionCurrencies;

    public Group<GameEntity> GetSetBotDamageFromBuildingLevel() => _setBotDamageFromBuildingLevel;

    public Group<GameEntity> GetSetBotAllowedResourcesFromBuildingLevel() => _setBotAllowedResourcesFromBuildingLevel;

    public Group<GameEntity> GetSetBotPurchaseMultFromBuildingLevel() => _setBotPurchaseMultFromBuildingLevel;

    public GameEntity? GetTownHallEntity() => First(_townHallEntity);

    public GameEntity? GetMarketEntity() => First(_marketEntity);

    public GameEntity? GetCharacterUpgradeEntity() => First(_characterUpgradeEntity);

    public GameEntity? GetUnitUpgradeEntity() => First(_unitUpgradeEntity);

    public GameEntity? GetCharacterLevelEntity() => First(_characterLevelEntity);

    public GameEntity? GetWarehouseEntity() => First(_warehouseEntity);

    public GameEntity? GetHireRecruit() => First(_hireRecruit);

    public GameEntity? GetTradeTent() => First(_tradeTent);

    public GameEntity? GetCashier() => First(_cashier);

    public GameEntity? GetCurrenciesExchange() => First(_currenciesExchange);

    public BuildingView? GetTownHall() => GetTownHallEntity()?.BuildingView.BuildingView;

    public BuildingView? GetCastleExpandMain() => First(_castleExpandMain)?.BuildingView.BuildingView;

    public OcOpenIsland? GetActiveOpenIsland()
    {
        OcOpenIsland? first = null;
        foreach (var entity in _openIslands)
        {
            var island = entity.OpenIsland.Data;
            if (island.IsActivated && (first is null || island.SortOrder > first.SortOrder))
                first = island;
        }
        return first;
    }

    public BuildingView? GetBuildingViewByGuid(string guid)
    {
        foreach (var entity in _allBuildings)
        {
            if (entity.BuildingView.BuildingView.Guid == guid)
                return entity.BuildingView.BuildingView;
        }
        return null;
    }

    public BuildingView? GetBuildingViewById(string id)
    {
        foreach (var entity in _allBuildings)
        {
            if (entity.BuildingView.BuildingView.BuildingData.Id == id)
                return entity.BuildingView.BuildingView;
        }
        return null;
    }

    private static Matcher<GameEntity> Buildings(params ReadOnlySpan<Matcher<GameEntity>> roles) => Any([GameMatcher.BuildingView, .. roles]);

    private static Matcher<GameEntity> Any(params ReadOnlySpan<Matcher<GameEntity>> roles) => Matcher<GameEntity>.AllOf(roles).AndNoneOf(GameMatcher.Destroyed);

    private static GameEntity? First(Group<GameEntity> group)
    {
        foreach (var entity in group)
            return entity;
        return null;
    }
}
