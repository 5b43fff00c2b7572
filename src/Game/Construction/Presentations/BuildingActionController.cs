using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Upgrades;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>
/// Builds paid buildings that the camera presents: it shows their construction, or visits the places that they have opened. What they unlock
/// waits until the player has seen that.
/// </summary>
public sealed class BuildingActionController(
    SignalBus signals, IBuildingsController buildings, IBuildTriggerZoneAddedReactiveSystem buildZones, IUpgradeBuildingController upgrades,
    ICameraHighlightController cameras, GameConfig gameConfig, PoolController pool, TweenSystem tweens,
    Lifetime lifetime) : IInitializable
{
    /// <summary>The trigger that opens the lock of a site.</summary>
    public const string Unlock = "unlock";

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
                float opening = trigger.AnimatorBuildActionCamera?.LengthOf("LockUnlock") ?? 0;
                cameras.MoveCameraToTarget(trigger.BuildActionCameraTarget ?? building.Object, opening + gameConfig.delayMoveToBuild,
                    () => Open(building, opening), isWide: true, shown: hold.Dispose);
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

    /// <summary>Opens the lock of the site, if it has one, and builds.</summary>
    /// <param name="seconds">Time until the lock is open.</param>
    private void Open(BuildingView building, float seconds)
    {
        if (building.IsGone)
            return;
        building.Entity.BuildTrigger.Data.AnimatorBuildActionCamera?.SetTrigger(Unlock);
        tweens.RealDelay(seconds, () => Build(building)).TiedTo(building);
    }

    private void Build(BuildingView building)
    {
        if (building.IsGone)
            return;
        buildZones.Build(building.Entity);
        var trigger = building.Entity.BuildTrigger.Data;
        if (trigger.FxBuildActionCamera is { } effect)
            pool.ShowEffect(effect, (trigger.RootFxBuildActionCamera ?? building.Object).Transform.Position);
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
