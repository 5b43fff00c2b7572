/*
 * Looks up entities by the component that marks their role, and hands out groups that are created
 * once per role and then reused. Most lookups go through Buildings, which also demands a building
 * view, while Any accepts entities without one. Methods for a single result enumerate such a group
 * and stop at the first match, or compare all candidates where the order matters. The save and
 * transfer code finds its buildings here by key or by definition id.
 */
using Keepshore.Engine.Entities;
using Keepshore.Game.Battle.Islands;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Buildings;

/// <summary>
/// Finds buildings and a few other objects. Groups list them in the order in which they were added; methods for a single one return the first,
/// or null if there is none. Destroyed ones are excluded.
/// </summary>
public interface IBuildingsProvider
{
    /// <summary>
    /// Includes locked, unbuilt and enemy buildings, since only the view component is asked for.
    /// Like the other group methods, it returns the cached group itself, so copy it before doing
    /// anything that may add or remove members during a loop.
    /// </summary>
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

    /// <summary>Returns the militia yards, where the hero orders soldiers.</summary>
    Group<GameEntity> GetProduceZones();

    /// <summary>
    /// Members have the attack component from which BuildingView.AttackSpeed takes its value.
    /// </summary>
    Group<GameEntity> GetAttackBuildings();

    Group<GameEntity> GetBallista();

    /// <summary>Returns the gates of an island, including closed ones.</summary>
    Group<GameEntity> GetOpenIslands();

    /// <summary>Returns the courts of enemy castles. The castle at home is <see cref="GetCastleExpandMain"/>.</summary>
    Group<GameEntity> GetCastles();

    Group<GameEntity> GetSquadRepairBuildings();

    Group<GameEntity> GetUpgradeByCastleLevelUp();

    Group<GameEntity> GetUnlockByCastleLevelUp();

    Group<GameEntity> GetCollectionZones();

    /// <summary>
    /// Members need not have a building view, so check for one before reading it. The same holds
    /// for the other groups that are fetched through Any.
    /// </summary>
    Group<GameEntity> GetRwChests();

    Group<GameEntity> GetGiveItemOnDestroy();

    Group<GameEntity> GetProductionCurrencies();

    Group<GameEntity> GetSetBotDamageFromBuildingLevel();

    Group<GameEntity> GetSetBotAllowedResourcesFromBuildingLevel();

    Group<GameEntity> GetSetBotPurchaseMultFromBuildingLevel();

    /// <summary>
    /// Returns the entity, for callers that need its components; GetTownHall returns the view of
    /// the same one.
    /// </summary>
    GameEntity? GetTownHallEntity();

    /// <summary>Returns the building where the player exchanges all that he has of a currency: the market.</summary>
    GameEntity? GetMarketEntity();

    GameEntity? GetCharacterUpgradeEntity();

    GameEntity? GetUnitUpgradeEntity();

    GameEntity? GetCharacterLevelEntity();

    GameEntity? GetWarehouseEntity();

    GameEntity? GetHireRecruit();

    GameEntity? GetTradeTent();

    GameEntity? GetCashier();

    /// <summary>
    /// Unlike the other single entities here, this one may lack a building view.
    /// </summary>
    GameEntity? GetCurrenciesExchange();

    BuildingView? GetTownHall();

    /// <summary>
    /// Looks for a different component than GetCastles, so the two do not stand in for each other.
    /// </summary>
    BuildingView? GetCastleExpandMain();

    /// <summary>Returns the open gate with the highest sort order, or the first one if several have it.</summary>
    OcOpenIsland? GetActiveOpenIsland();

    /// <summary>
    /// Null is a normal result, for example for a saved key whose building is not in the scene; the
    /// restore code skips such entries.
    /// </summary>
    BuildingView? GetBuildingViewByGuid(string guid);

    /// <param name="id">Id of the building's definition.</param>
    BuildingView? GetBuildingViewById(string id);
}

/// <inheritdoc cref="IBuildingsProvider"/>
public sealed class BuildingsProvider(GameContext context) : IBuildingsProvider
{
    /// <summary>Groups by role, created on first use.</summary>
    private readonly Dictionary<Matcher<GameEntity>, Group<GameEntity>> _groups = [];

    /// <summary>
    /// The role is the view itself, so both conditions are the same and the group holds every
    /// building that is not destroyed.
    /// </summary>
    public Group<GameEntity> GetAllBuildings() => Buildings(GameMatcher.BuildingView);

    public Group<GameEntity> GetBuildTriggerEntities() => Buildings(GameMatcher.BuildTrigger);

    public Group<GameEntity> GetUpgradeTriggerEntities() => Buildings(GameMatcher.UpgradeTrigger);

    public Group<GameEntity> GetProductionsCharacter() => Buildings(GameMatcher.ProductionCharacter);

    public Group<GameEntity> GetProductionsAdvanceCharacter() => Buildings(GameMatcher.ProductionAdvancedCharacter);

    public Group<GameEntity> GetProductionResourcesBot() => Buildings(GameMatcher.ProductionResourcesBot);

    public Group<GameEntity> GetProductionTradeBot() => Buildings(GameMatcher.ProductionTraderBot);

    public Group<GameEntity> GetProductionCounterTradeBot() => Buildings(GameMatcher.ProductionCounterTraderBot);

    public Group<GameEntity> GetProductionSellerBot() => Buildings(GameMatcher.ProductionSellerBot);

    public Group<GameEntity> GetProductionTransporterBot() => Buildings(GameMatcher.ProductionResourcesTransportBot);

    public Group<GameEntity> GetProduceZones() => Buildings(GameMatcher.ProduceZone);

    public Group<GameEntity> GetAttackBuildings() => Buildings(GameMatcher.BuildingAttack);

    public Group<GameEntity> GetBallista() => Buildings(GameMatcher.Ballista);

    /// <summary>
    /// Whether a gate is activated plays no part here; GetActiveOpenIsland filters by that.
    /// </summary>
    public Group<GameEntity> GetOpenIslands() => Buildings(GameMatcher.OpenIsland);

    public Group<GameEntity> GetCastles() => Buildings(GameMatcher.Castle);

    public Group<GameEntity> GetSquadRepairBuildings() => Buildings(GameMatcher.BuildingSquadRepair);

    public Group<GameEntity> GetUpgradeByCastleLevelUp() => Buildings(GameMatcher.UpgradeByCastleLevelUp);

    public Group<GameEntity> GetUnlockByCastleLevelUp() => Buildings(GameMatcher.UnlockByCastleLevelUp);

    public Group<GameEntity> GetCollectionZones() => Buildings(GameMatcher.BuildingCollectionZone);

    /// <summary>
    /// Asks for the role alone, so chests that are not buildings are found too.
    /// </summary>
    public Group<GameEntity> GetRwChests() => Any(GameMatcher.RwChest);

    public Group<GameEntity> GetGiveItemOnDestroy() => Any(GameMatcher.GiveItemOnDestroy);

    public Group<GameEntity> GetProductionCurrencies() => Any(GameMatcher.ProductionCurrency);

    public Group<GameEntity> GetSetBotDamageFromBuildingLevel() => Any(GameMatcher.SetBotDamageFromBuildingLevel);

    public Group<GameEntity> GetSetBotAllowedResourcesFromBuildingLevel() => Any(GameMatcher.SetBotAllowedResourcesFromBuildingLevel);

    public Group<GameEntity> GetSetBotPurchaseMultFromBuildingLevel() => Any(GameMatcher.SetBotPurchaseMultFromBuildingLevel);

    public GameEntity? GetTownHallEntity() => First(Buildings(GameMatcher.TownHall));

    public GameEntity? GetMarketEntity() => First(Buildings(GameMatcher.ResourceExchanger));

    /// <summary>
    /// The component alone is not enough, because it also carries a feature type. Entities with
    /// another type are passed over, and the result is null if none has the wanted one.
    /// </summary>
    public GameEntity? GetCharacterUpgradeEntity()
    {
        foreach (var entity in Buildings(GameMatcher.BuildingCharacterUpgrade))
        {
            if (entity.BuildingCharacterUpgrade.Data.FeatureType == EFeatureUnlockType.CharUpgrades)
                return entity;
        }
        return null;
    }

    public GameEntity? GetUnitUpgradeEntity() => First(Buildings(GameMatcher.UnitUpgrade));

    public GameEntity? GetCharacterLevelEntity() => First(Buildings(GameMatcher.BuildingCharacterLevel));

    public GameEntity? GetWarehouseEntity() => First(Buildings(GameMatcher.Warehouse));

    public GameEntity? GetHireRecruit() => First(Buildings(GameMatcher.HireRecruits));

    public GameEntity? GetTradeTent() => First(Buildings(GameMatcher.TradeTent));

    public GameEntity? GetCashier() => First(Buildings(GameMatcher.Cashier));

    public GameEntity? GetCurrenciesExchange() => First(Any(GameMatcher.CurrenciesExchange));

    /// <summary>
    /// The group guarantees a view on any entity found, so null means only that there is no town
    /// hall.
    /// </summary>
    public BuildingView? GetTownHall() => GetTownHallEntity()?.Building;

    public BuildingView? GetCastleExpandMain() => First(Buildings(GameMatcher.CastleExpandMain))?.Building;

    public OcOpenIsland? GetActiveOpenIsland()
    {
        OcOpenIsland? highest = null;
        foreach (var entity in GetOpenIslands())
        {
            var gate = entity.OpenIsland.Data;
            // The comparison is strict, so a tie keeps the earlier gate. With activated gates of
            // order 1, 3 and 3, the second one is returned; a closed gate of order 5 would be
            // ignored.
            if (gate.IsActivated && (highest is null || gate.SortOrder > highest.SortOrder))
                highest = gate;
        }
        return highest;
    }

    public BuildingView? GetBuildingViewByGuid(string guid)
    {
        // Scans all buildings on each call, so keep the result rather than asking repeatedly in a
        // loop.
        foreach (var entity in GetAllBuildings())
        {
            if (entity.Building.Guid == guid)
                return entity.Building;
        }
        return null;
    }

    public BuildingView? GetBuildingViewById(string id)
    {
        // Several buildings can share a definition, and only the first is returned. Use the key to
        // reach a particular one.
        foreach (var entity in GetAllBuildings())
        {
            if (entity.Building.BuildingData.Id == id)
                return entity.Building;
        }
        return null;
    }

    /// <summary>
    /// Adds the view as a second condition, so that callers can read the building of each member
    /// without a check.
    /// </summary>
    private Group<GameEntity> Buildings(Matcher<GameEntity> role) => With(role, GameMatcher.BuildingView);

    /// <summary>
    /// Passing the role twice adds no further condition.
    /// </summary>
    private Group<GameEntity> Any(Matcher<GameEntity> role) => With(role, role);

    private Group<GameEntity> With(Matcher<GameEntity> role, Matcher<GameEntity> other)
    {
        // The key is the role without the second condition, so each role has to be requested
        // through either Buildings or Any, not both. If a role were first fetched through
        // Buildings, a later call through Any would get the group limited to buildings. The group
        // is not rebuilt later, so it has to follow changes of its entities by itself.
        if (!_groups.TryGetValue(role, out var group))
            _groups.Add(role, group = context.GetGroup(Matcher<GameEntity>.AllOf(role, other).AndNoneOf(GameMatcher.Destroyed)));
        return group;
    }

    private static GameEntity? First(Group<GameEntity> group)
    {
        // Leaves the loop at the first member, which gives null for an empty group instead of an
        // exception.
        foreach (var entity in group)
            return entity;
        return null;
    }
}
