/*
 * Goes through the buildings that have an entry in the level's accumulated build or upgrade
 * payments, and refunds those whose step is closed now. FindPaid resolves the keys to buildings;
 * Migrate then checks build payments first and upgrade payments second, and leaves the refund
 * itself to the matching zone system. Construct must supply the services before.
 */
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;

namespace Keepshore.Game.Migrations;

/// <summary>Returns what the player has paid for buildings and levels that now require something else first.</summary>
public sealed class ClosedPaymentMigration : ABalanceMigrationStrategy
{
    private IGameDataController _data = null!;
    private IBuildingsProvider _buildings = null!;
    private IBuildingsController _controller = null!;
    private IUpgradeProvider _upgrades = null!;
    private IBuildTriggerZoneAddedReactiveSystem _buildZones = null!;
    private IUpgradeTriggerZoneAddedReactiveSystem _upgradeZones = null!;

    public void Construct(
        IGameDataController data, IBuildingsProvider buildings, IBuildingsController controller, IUpgradeProvider upgrades,
        IBuildTriggerZoneAddedReactiveSystem buildZones, IUpgradeTriggerZoneAddedReactiveSystem upgradeZones)
    {
        _data = data;
        _buildings = buildings;
        _controller = controller;
        _upgrades = upgrades;
        _buildZones = buildZones;
        _upgradeZones = upgradeZones;
    }

    public override void Migrate()
    {
        var level = _data.CurrentGameData.LevelVo;
        foreach (var building in FindPaid(level.BuildZoneAccumulated))
        {
            // An entry of a building at level 1, for example, is left alone here, even if the
            // building is locked.
            if (building is { Level: 0, Entity.HasBuildTrigger: true } && !_controller.IsUnlocked(building))
                _buildZones.Refund(building.Entity);
        }
        foreach (var building in FindPaid(level.UpgradeZoneAccumulated))
        {
            if (building.Entity.HasUpgradeTrigger && !_upgrades.CanUpgrade(building.Entity, out _))
                _upgradeZones.Refund(building.Entity);
        }
    }

    /// <summary>
    /// Keys without a building give null and drop out. The list is complete before the first
    /// refund, so the loops don't enumerate the dictionary while refunds run.
    /// </summary>
    private List<BuildingView> FindPaid(Dictionary<string, Dictionary<string, long>> payments)
        => [.. payments.Keys.Select(_buildings.GetBuildingViewByGuid).OfType<BuildingView>()];
}
