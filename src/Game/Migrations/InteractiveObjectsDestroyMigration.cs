using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Levels;
using Keepshore.Game.Inventory.Finds;

namespace Keepshore.Game.Migrations;

/// <summary>
/// Removes the resources that don't grow again and the finds, for an update that places others instead. The player gets the items of the finds, and an
/// amount that depends on his level.
/// </summary>
public sealed class InteractiveObjectsDestroyMigration : ABalanceMigrationStrategy
{
    /// <summary>Amounts for players up to each level. Of the valid ones, the player gets that of the lowest level that isn't below his own.</summary>
    public (int Level, CurrencyAmount? Amount)[] settings = [];

    public string buildingHouse1Id = "BuildingHouse1";

    /// <summary>The smithy. It is built for players who already have the house.</summary>
    public string buildingBlacksmithId = "BuildingBlacksmithUnlock";

    private ICollectedResourceController _resources = null!;
    private IGameDataController _data = null!;
    private LeftFinds _finds = null!;
    private IPlayerService _players = null!;
    private ICurrencyController _purse = null!;
    private IBuildingsProvider _buildings = null!;
    private IBuildTriggerZoneAddedReactiveSystem _zones = null!;
    private Log _log = null!;

    public void Construct(
        ICollectedResourceController resources, IGameDataController data, LeftFinds finds, IPlayerService players, ICurrencyController purse,
        IBuildingsProvider buildings, IBuildTriggerZoneAddedReactiveSystem zones, Log log)
    {
        _resources = resources;
        _data = data;
        _finds = finds;
        _players = players;
        _purse = purse;
        _buildings = buildings;
        _zones = zones;
        _log = log;
    }

    public override void Migrate()
    {
        _resources.DestroyAllNonRepairCollectedResources();
        _log.Info($"[{nameof(InteractiveObjectsDestroyMigration)}] DestroyAllOcGiveItemWithOcSaveDestroyedMapGuid");
        int level = _players.Player.Level.CurrentValue;
        if (settings.OrderBy(static entry => entry.Level)
            .FirstOrDefault(entry => entry.Level >= level && entry.Amount is { IsValid: true }).Amount is { } compensation)
            _purse.AddCurrency(compensation);
        _finds.TakeAll();
        _data.Save();
        if (_buildings.GetBuildingViewById(buildingBlacksmithId) is { Level: <= 0 } smithy
            && _buildings.GetBuildingViewById(buildingHouse1Id) is { Level: not 0 })
            _zones.Build(smithy.Entity);
    }
}
