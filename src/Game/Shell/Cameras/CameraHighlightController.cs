using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Shell.Pools;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Visuals;
using R3;

namespace Keepshore.Game.Shell.Cameras;

/// <summary>Shows things to the player: the camera flies to one after the other, and then back to the hero.</summary>
public interface ICameraHighlightController
{
    /// <summary>Shows a building where the player can do something new.</summary>
    /// <param name="moveToBuildingComplete">Called after half of the camera's stay, to show what has changed; not if the building is gone.</param>
    /// <returns>False if the building has been added before and was not shown yet.</returns>
    bool AddInQueue(BuildingView building, Action<BuildingView> moveToBuildingComplete);

    /// <param name="focusDelay">Seconds for which the camera stays at the target.</param>
    /// <param name="completeFlyToTarget">Called when the camera has reached the target.</param>
    /// <param name="complete">Called when the camera has returned, or when other code has taken it.</param>
    /// <param name="isWide">Whether the view is widened, for large targets.</param>
    /// <param name="shown">Called after half of the stay. Flights that it requests run before the camera returns.</param>
    /// <returns>The flight. Disposing it ends it without further callbacks.</returns>
    CameraFlight MoveCameraToTarget(ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null, bool isWide = false, Action? shown = null);

    /// <summary>Calls back as soon as the camera is at the hero and no unlocked building still has to be shown.</summary>
    void WaitBuildingHighlightComplete(Action complete);

    /// <summary>
    /// Same as <see cref="WaitBuildingHighlightComplete"/>, but also waits until no window is open and the hero isn't paying. For windows that open
    /// by themselves.
    /// </summary>
    void WaitForPlayer(Action complete);
}

/// <inheritdoc cref="ICameraHighlightController"/>
public sealed class CameraHighlightController(
    SignalBus signals,
    IBuildingsController buildings,
    IBuildTriggerZoneAddedReactiveSystem buildZones,
    ITargetCameraController cameras,
    CameraDirector director,
    PoolController pool,
    CanvasSystem canvases,
    ICurrencyController purse,
    GameConfig gameConfig,
    Lifetime lifetime) : ICameraHighlightController, IInitializable
{
    private readonly HashSet<BuildingView> _notShown = [];
    private bool _hasLevelStarted;

    public void Initialize()
    {
        director.Speed = gameConfig.speedMoveToUnlock;
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _hasLevelStarted = true).TiedTo(lifetime);
        signals.GetStream<SignalMoveCameraToTarget>().Subscribe(signal => MoveCameraToTarget(signal.Target.Object, gameConfig.delayMoveToUnlock)).TiedTo(lifetime);
        buildings.OnBuildingUnlock.Subscribe(ShowUnlocked).TiedTo(lifetime);
    }

    public bool AddInQueue(BuildingView building, Action<BuildingView> moveToBuildingComplete)
    {
        if (!_notShown.Add(building))
            return false;
        ISceneItem target = building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone : building;
        director.Fly(new CameraFlight(target)
        {
            Delay = gameConfig.delayBeforeMoveToUnlock,
            Stay = gameConfig.delayMoveToUnlock,
            Arrived = () => PlaySound(building.Entity),
            Shown = () =>
            {
                _notShown.Remove(building);
                if (building.IsGone)
                    return;
                pool.ShowEffect("Ring", target.Object.Transform.Position);
                signals.Fire(new SignalPlayFeedback(building.FeedbackAvailableForBuilding));
                moveToBuildingComplete(building);
            },
        });
        return true;
    }

    public CameraFlight MoveCameraToTarget(ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null, bool isWide = false, Action? shown = null)
    {
        return director.Fly(new CameraFlight(target)
        {
            Stay = focusDelay,
            Arrived = () =>
            {
                if (isWide)
                    Widen();
                completeFlyToTarget?.Invoke();
            },
            Shown = shown,
            Returned = complete,
        });
    }

    public void WaitBuildingHighlightComplete(Action complete)
    {
        director.WhenIdle(() =>
        {
            // Unlocks that are held back still have to be shown.
            if (buildings.BlockUnlockBuilding)
                WaitBuildingHighlightComplete(complete);
            else
                complete();
        });
    }

    public void WaitForPlayer(Action complete)
    {
        WaitBuildingHighlightComplete(Check);

        void Check()
        {
            if (canvases.Presses.Back.IsAnythingOpen || purse.IsPaying)
                WaitBuildingHighlightComplete(Check);
            else
                complete();
        }
    }

    /// <summary>Widens the view until the camera has returned, even if the flight is cancelled.</summary>
    private void Widen()
    {
        cameras.CameraOut();
        director.WhenIdle(() => cameras.CameraIn());
    }

    private void PlaySound(GameEntity entity)
    {
        var sounds = gameConfig.GetSoundData();
        signals.Fire(new SignalPlaySoundFx(entity.HasRwCard || entity.HasRwChest ? sounds.soundTargetHighlight : sounds.soundBuildingHighlight));
    }

    private void ShowUnlocked(BuildingView building)
    {
        if (!_hasLevelStarted || building.IsEnemy || !building.Entity.HasBuildTrigger || building.Entity.BuildTrigger.Data is not { ShouldHighlightCamera: true } trigger)
            return;
        trigger.BuildTriggerZone.Show(false);
        AddInQueue(building, BuildOrShowZone);
    }

    private void BuildOrShowZone(BuildingView building)
    {
        if (building.Level > 0)
            return;
        var trigger = building.Entity.BuildTrigger.Data;
        if (trigger.AutoBuild)
            buildZones.Build(building.Entity);
        else
            trigger.BuildTriggerZone.Show(true);
    }
}

public sealed record SignalMoveCameraToTarget(Transform Target);
