/*
 * Turns building unlocks and outside requests into camera flights that the director runs. An
 * unlock hides the building's trigger zone and goes through the same Add as other callers, with a
 * callback that builds the building or shows the zone again. A set of buildings whose flight has
 * not yet shown them keeps a building from being queued twice. Initialize has to run before
 * unlocks are raised, since it makes the subscriptions.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Construction.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;
using Keepshore.Game.Services.Scenes;
using Keepshore.Game.Visuals;

namespace Keepshore.Game.Construction.Presentations;

/// <summary>
/// Shows the player the buildings where he can do something new, one after the other. It adds each unlocked building itself, whose mark appears when
/// the camera is there.
/// </summary>
public sealed class BuildingHighlights(
    IBuildingsController buildings, IBuildTriggerZoneAddedReactiveSystem buildZones, CameraDirector director, PoolController pool, GameConfig config,
    SignalBus signals, Lifetime lifetime) : IInitializable
{
    private readonly HashSet<BuildingView> _notShown = [];
    /// <summary>
    /// Unlocks that arrive before SignalLevelStart get no flight, and their zones are left as they
    /// are.
    /// </summary>
    private bool _hasLevelStarted;

    public void Initialize()
    {
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _hasLevelStarted = true).TiedTo(lifetime);
        buildings.OnBuildingUnlock.Subscribe(ShowUnlocked).TiedTo(lifetime);
    }

    /// <inheritdoc cref="ICameraHighlightController.AddInQueue"/>
    public bool Add(BuildingView building, Action<BuildingView> shown)
    {
        // The first request wins: a second one for a waiting building returns false, and its
        // callback is dropped.
        if (!_notShown.Add(building))
            return false;
        ISceneItem target = building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone : building;
        director.Fly(new CameraFlight(target)
        {
            Delay = config.delayBeforeMoveToUnlock,
            Stay = config.delayMoveToUnlock,
            Arrived = () => PlaySound(building.Entity),
            Shown = () =>
            {
                // Removed before the check for a gone building, so no entry stays behind, and
                // before the callback, which may therefore add the building again.
                _notShown.Remove(building);
                if (building.IsGone)
                    return;
                pool.ShowEffect("Ring", target.Object.Transform.Position);
                signals.Fire(new SignalPlayFeedback(building.FeedbackAvailableForBuilding));
                shown(building);
            },
        });
        return true;
    }

    /// <inheritdoc cref="ICameraHighlightController.WaitBuildingHighlightComplete"/>
    public void WhenShown(Action complete)
    {
        // While unlocks are blocked, the wait is registered anew, so complete runs only once an
        // idle callback finds the block lifted.
        director.WhenIdle(() =>
        {
            // Unlocks that are held back still have to be shown.
            if (buildings.BlockUnlockBuilding)
                WhenShown(complete);
            else
                complete();
        });
    }

    private void PlaySound(GameEntity entity)
    {
        var sounds = config.GetSoundData();
        signals.Fire(new SignalPlaySoundFx(entity.HasRwCard || entity.HasRwChest ? sounds.soundTargetHighlight : sounds.soundBuildingHighlight));
    }

    private void ShowUnlocked(BuildingView building)
    {
        if (!_hasLevelStarted || building.IsEnemy || !building.Entity.HasBuildTrigger
            || building.Entity.BuildTrigger.Data is not { ShouldHighlightCamera: true } trigger)
            return;
        trigger.BuildTriggerZone.Show(false);
        Add(building, BuildOrShowZone);
    }

    private void BuildOrShowZone(BuildingView building)
    {
        // The building may have been built while its flight was waiting; at level 1, for example,
        // it is neither built again nor given back its zone.
        if (building.Level > 0)
            return;
        var trigger = building.Entity.BuildTrigger.Data;
        if (trigger.AutoBuild)
            buildZones.Build(building.Entity);
        else
            trigger.BuildTriggerZone.Show(true);
    }
}
