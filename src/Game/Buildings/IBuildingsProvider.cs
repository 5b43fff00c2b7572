using Keepshore.Engine.Entities;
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

    GameEntity? GetRwWeapon();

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
