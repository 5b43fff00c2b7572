using Keepshore.Game.Buildings.Upgrades;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Cameras;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;

namespace Keepshore.Game.Buildings.Presentations;

/// <summary>
/// Builds paid buildings that the camera presents: it shows their construction, or visits the places that they have opened. What they unlock
/// waits until the player has seen that.
/// </summary>
public sealed class BuildingActionController(
    SignalBus signals, IBuildingsController buildings, IBuildTriggerZoneAddedReactiveSystem buildZones, IUpgradeBuildingController upgrades,
    ICameraHighlightController cameras, GameConfig gameConfig, PoolController pool, Lifetime lifetime) : IInitializable
{
    /// <summary>True from the start of the level on.</summary>
    private bool _isLevelStart;

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _isLevelStart = true).TiedTo(lifetime);
        buildings.OnBuildingBuildPrepare.Subscribe(Present).TiedTo(lifetime);
    }

    private void Present(BuildingView building)
    {
        var trigger = building.Entity.BuildTrigger.Data;
        // A building that was already paid for when the level was loaded is built without a presentation.
        if (!_isLevelStart)
        {
            Build(building);
            return;
        }
        var hold = buildings.HoldUnlocks();
        switch (trigger.BuildAction)
        {
            case EBuildingBuildAction.CameraTargetOutIn:
                cameras.MoveCameraToTarget(trigger.BuildActionCameraTarget ?? building.Object, gameConfig.delayMoveToBuild, () => Build(building),
                    isWide: true, shown: hold.Dispose);
                break;
            case EBuildingBuildAction.CastleExpand:
                upgrades.ShowUpgradeFxCastleExpandCamera(building.Entity, hold.Dispose, () => Build(building));
                break;
            case EBuildingBuildAction.FlyToTarget:
                buildZones.Build(building.Entity, () => Visit(trigger.FlyToTargets, hold));
                break;
            default:
                throw new ArgumentOutOfRangeException($"{building.Object.Name} has {trigger.BuildAction}");
        }
    }

    private void Build(BuildingView building)
    {
        if (building.IsGone)
            return;
        buildZones.Build(building.Entity);
        if (building.Entity.BuildTrigger.Data.FxBuildActionCamera is { } effect)
            pool.ShowEffect(effect, building.Transform.Position);
    }

    /// <summary>Visits all targets, one after another.</summary>
    private void Visit(IReadOnlyList<FlyToTarget> targets, IDisposable hold)
    {
        if (targets.Count == 0)
            hold.Dispose();
        foreach (var (i, target) in targets.Index())
        {
            target.ActiveOnFocus?.IsActive = false;
            cameras.MoveCameraToTarget(target.Target, target.FocusOnTargetDelay, () => target.ActiveOnFocus?.IsActive = true,
                shown: i == targets.Count - 1 ? hold.Dispose : null);
        }
    }
}
