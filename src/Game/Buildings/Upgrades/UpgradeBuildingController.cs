/*
 * Answers two signals: one starts an upgrade, the other says that an upgrade has become available.
 * LevelUp blocks unlocks, raises the level directly or through Expand, and leaves the rest to
 * CompleteUpgrade, which releases the unlocks, announces the upgrade and sends the camera to the
 * buildings collected in _toHighlight. Answer fills that list and starts upgrades that need no
 * player. BuildingsController's block flag is shared by both paths and decides whether highlights
 * wait.
 */
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Sounds;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Buildings.Upgrades;

/// <summary>
/// Raises buildings by a level and shows it. Whoever asks finds the new level when the signal returns. What it unlocks waits until it
/// was shown.
/// </summary>
public sealed class UpgradeBuildingController(
    SignalBus signals,
    GameConfig gameConfig,
    IBuildingsController buildings,
    ICameraHighlightController cameras,
    TownProgress progress,
    PoolController pool,
    TweenSystem tweens,
    Lifetime lifetime) : IInitializable
{
    private readonly List<GameEntity> _toHighlight = [];

    public void Initialize()
    {
        signals.GetStream<SignalStartBuildingUpgrade>().Subscribe(signal => LevelUp(signal.Entity)).TiedTo(lifetime);
        signals.GetStream<SignalUpgradeAvailable>().Subscribe(signal => Answer(signal.Entity)).TiedTo(lifetime);
    }

    private void LevelUp(GameEntity entity)
    {
        var (building, trigger) = (entity.BuildingView.BuildingView, entity.UpgradeTrigger.Data);
        int from = building.Level;
        // Set before the level changes, so that what it unlocks is held back. An automatic upgrade
        // leaves the flag as it is, because CompleteUpgrade won't release it for one.
        buildings.BlockUnlockBuilding |= !trigger.AutoUpgrade;
        if (trigger.UpgradeAction == EBuildingUpgradeAction.CastleExpand)
        {
            Expand(building);
            progress.TellUpgraded(building, from);
            return;
        }
        building.Upgrade();
        progress.TellUpgraded(building, from);
        CompleteUpgrade(building);
    }

    /// <summary>The camera flies there first, and only then the walls grow.</summary>
    private void Expand(BuildingView building)
    {
        // Must come before LevelUp: the level counts at once, but the look stays old until Grow
        // lets it go.
        building.LevelView?.IsHeld = true;
        building.LevelUp();
        cameras.MoveCameraToTarget(building, gameConfig.delayMoveToBuild, Grow, () => CompleteUpgrade(building), isWide: true);

        void Grow()
        {
            // A building without a level view skips the effects, but CompleteUpgrade still runs,
            // being a callback of its own.
            if (building.LevelView is not { } look)
                return;
            look.IsHeld = false;
            look.ShowLevels();
            building.ShowAnimation("upgrade");
            pool.ShowEffect("Firework", building.Transform.Position);
            signals.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundTownHallFireWork));
        }
    }

    private void CompleteUpgrade(BuildingView building)
    {
        if (!building.Entity.UpgradeTrigger.Data.AutoUpgrade)
            buildings.UnlockBlockedBuildings();
        signals.Fire(new SignalBuildingUpgrade(building));
        Highlight();
    }

    private void Answer(GameEntity entity)
    {
        var trigger = entity.UpgradeTrigger.Data;
        if (trigger.ShouldHighlightWhenUpgradeAvailable && !_toHighlight.Contains(entity))
        {
            _toHighlight.Add(entity);
            // During a blocked upgrade the entity stays in the list until CompleteUpgrade calls
            // Highlight.
            if (!buildings.BlockUnlockBuilding)
                Highlight();
        }
        if (!trigger.AutoUpgrade)
            return;
        trigger.HasAutoUpgradeProcess = true;
        tweens.RealDelay(0, () =>
        {
            // Cleared before LevelUp, so whoever reacts to the upgrade no longer finds it pending.
            trigger.HasAutoUpgradeProcess = false;
            LevelUp(entity);
        }).TiedTo(entity.BuildingView.BuildingView);
    }

    /// <summary>The zones wait for the camera.</summary>
    private void Highlight()
    {
        foreach (var entity in _toHighlight)
        {
            var zone = entity.UpgradeTrigger.Data.UpgradeTriggerZone;
            // The zone is hidden only if the camera accepted the building, since the callback is
            // what brings it back. It then asks IsMeantToShow anew, as that may have changed
            // during the wait.
            if (cameras.AddInQueue(entity.BuildingView.BuildingView, _ => zone?.ShowSimple(zone.IsMeantToShow)))
                zone?.ShowSimple(false);
        }
        _toHighlight.Clear();
    }
}
