using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Construction;

/// <summary>Keeps the levels of the home buildings in the save, and restores them with partial payments and running work.</summary>
public sealed class BuildingRecords(
    IBuildingsProvider provider, IBuildTriggerZoneAddedReactiveSystem buildZones, IUpgradeTriggerZoneAddedReactiveSystem upgradeZones,
    IGameDataController data, Log log)
{
    private LevelVo Level => data.CurrentGameData.LevelVo;

    private Dictionary<string, BuildingVo> Saved => Level.BuildingVo;

    /// <summary>Guids of buildings that are paid for, but not built yet. Only those that the camera presents are listed.</summary>
    private List<string> Prepared => Level.BuildingBuildPrepare;

    public bool Has(BuildingView building) => Saved.ContainsKey(building.Guid);

    /// <summary>
    /// Returns the last level of the market, or of the building where the hero learns, which the save also knows apart from the level's buildings; 0 for
    /// others.
    /// </summary>
    public int GetLastLevel(BuildingView building)
        => building.Entity == provider.GetMarketEntity() ? data.CurrentGameData.LastMarketLevel
            : building.Entity == provider.GetCharacterUpgradeEntity() ? data.CurrentGameData.LastCharacterUpgradeLevel : 0;

    public void RestoreProcesses(BuildingView building)
    {
        building.SetHasUpgradeProcess(Level.BuildingsUpgradeProcessStart.ContainsKey(building.Guid));
        building.SetHasBuildProcess(!building.HasUpgradeProcess && Level.BuildingsBuildProcessStart.ContainsKey(building.Guid));
    }

    public void Restore()
    {
        // Copied, so that a building may change the saved data while it is restored.
        foreach (var (guid, saved) in Saved.ToArray())
        {
            if (provider.GetBuildingViewByGuid(guid) is { } building)
                RestoreState(building.Entity, saved);
        }
        foreach (var entity in provider.GetAllBuildings())
            RestoreProgress(entity);
        foreach (string guid in Prepared.ToArray())
        {
            if (provider.GetBuildingViewByGuid(guid) is { Level: 0 } building)
                buildZones.Build(building.Entity);
        }
    }

    public void RestoreState(GameEntity entity, BuildingVo building)
    {
        var view = entity.Building;
        view.RestoreState(building);
        if (view.Level > 0 && entity.HasBuildTrigger)
            buildZones.HideTriggerZone(entity);
    }

    /// <summary>Restores partial payments.</summary>
    public void RestoreProgress(GameEntity entity)
    {
        if (entity.HasBuildTrigger)
            buildZones.RestoreProgress(entity);
        if (entity.HasUpgradeTrigger)
            upgradeZones.RestoreProgress(entity);
    }

    /// <summary>
    /// Prepares the army's buildings at an island's landing. Some stand there as well and get their level from home; barracks are locked, since only
    /// their soldiers sail along.
    /// </summary>
    public void TransferLevels(List<ArmyTransferVo> transfers)
    {
        foreach (var transfer in transfers)
        {
            if (transfer.BuildingId is null || provider.GetBuildingViewById(transfer.BuildingId) is not { } building)
                continue;
            building.SetLevel(0);
            if (building.NedTransferLevel)
                building.SetLevel(transfer.Level);
            else
                building.Lock();
        }
    }

    public void SaveLevel(BuildingView view)
    {
        if (view.Guid.Length == 0)
        {
            log.Error($"[{nameof(BuildingsController)}] BuildingLevelUp error guid not set for building {view.Object.Name}, save data for this "
                + "building skipped");
            return;
        }
        Saved.GetOrAdd(view.Guid, static _ => new BuildingVo()).Level = view.Level;
    }

    public void Prepare(BuildingView building)
    {
        if (!Prepared.Contains(building.Guid))
            Prepared.Add(building.Guid);
    }

    public void EndPreparing(BuildingView building) => Prepared.Remove(building.Guid);
}
