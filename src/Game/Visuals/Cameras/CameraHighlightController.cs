/*
 * Sends the camera to buildings as they unlock, and to targets that other code asks for. After the
 * level has started, an unlock that qualifies hides the building's trigger zone and goes through
 * AddInQueue to the director; the flight's Shown callback then leads to Open, which builds or
 * shows the zone. The set _waiting keeps a building from being queued twice. Initialize must run
 * first, as it sets the director's speed and pause and makes the subscriptions.
 */
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Signals;
using R3;

namespace Keepshore.Game.Visuals.Cameras;

/// <inheritdoc cref="ICameraHighlightController"/>
public sealed class CameraHighlightController(
    SignalBus signals,
    IBuildingsController buildings,
    IBuildTriggerZoneAddedReactiveSystem buildZones,
    CameraDirector director,
    GameConfig gameConfig,
    Lifetime lifetime) : ICameraHighlightController, IInitializable
{
    private readonly HashSet<BuildingView> _waiting = [];
    /// <summary>
    /// Set by the first level start and not cleared here; unlocks before that cause no flight and
    /// leave their zones untouched.
    /// </summary>
    private bool _isLevelStart;

    public void Initialize()
    {
        (director.Speed, director.Pause) = (gameConfig.speedMoveToUnlock, gameConfig.delayBeforeMoveToUnlock);
        signals.GetStream<SignalLevelStart>().Subscribe(_ => _isLevelStart = true).TiedTo(lifetime);
        signals.GetStream<SignalMoveCameraToTarget>().Subscribe(signal => MoveCameraToTarget(signal.Target.Object, gameConfig.delayMoveToUnlock)).TiedTo(lifetime);
        buildings.OnBuildingUnlock.Subscribe(ShowUnlocked).TiedTo(lifetime);
    }

    public bool AddInQueue(BuildingView building, Action<BuildingView> moveToBuildingComplete)
    {
        if (!_waiting.Add(building))
            return false;
        // With a build trigger the camera looks at the zone, where the building is to be built,
        // and otherwise at the building itself.
        ISceneItem target = building.Entity.HasBuildTrigger ? building.Entity.BuildTrigger.Data.BuildTriggerZone : building;
        director.Fly(new CameraFlight(target)
        {
            Stay = gameConfig.delayMoveToUnlock,
            Arrived = () => signals.Fire(new SignalPlaySoundFx(gameConfig.GetSoundData().soundBuildingHighlight)),
            Shown = () =>
            {
                // Removed before the callback, so that the callback can queue the same building
                // again.
                _waiting.Remove(building);
                moveToBuildingComplete(building);
            },
        });
        return true;
    }

    /// <summary>
    /// Requests made here bypass _waiting, so the same target can be flown to repeatedly.
    /// </summary>
    public void MoveCameraToTarget(ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null)
        => director.Fly(new CameraFlight(target) { Stay = focusDelay, Arrived = completeFlyToTarget, Returned = complete });

    public void WaitBuildingHighlightComplete(Action complete) => director.WhenIdle(complete);

    private void ShowUnlocked(BuildingView building)
    {
        if (!_isLevelStart || building.IsEnemy || !building.Entity.HasBuildTrigger || building.Entity.BuildTrigger.Data is not { ShouldHighlightCamera: true } trigger)
            return;
        // Hidden until the flight shows the place; Open brings it back unless the building gets
        // built.
        trigger.BuildTriggerZone.Show(false);
        AddInQueue(building, Open);
    }

    private void Open(BuildingView building)
    {
        // The building may have been built while its flight was pending; its zone then stays
        // hidden.
        if (building.Level > 0)
            return;
        var trigger = building.Entity.BuildTrigger.Data;
        if (trigger.AutoBuild)
            buildZones.Build(building.Entity);
        else
            trigger.BuildTriggerZone.Show(true);
    }
}
