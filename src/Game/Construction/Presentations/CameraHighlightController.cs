using Keepshore.Engine.Cameras;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Cameras;
using Keepshore.Game.Data.Config;

namespace Keepshore.Game.Construction.Presentations;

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
    CameraFlight MoveCameraToTarget(
        ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null, bool isWide = false, Action? shown = null);

    /// <summary>Calls back as soon as the camera is at the hero and no unlocked building still has to be shown.</summary>
    void WaitBuildingHighlightComplete(Action complete);
}

/// <inheritdoc cref="ICameraHighlightController"/>
public sealed class CameraHighlightController(
    BuildingHighlights highlights, ITargetCameraController cameras, CameraDirector director, GameConfig gameConfig, SignalBus signals, Lifetime lifetime)
    : ICameraHighlightController, IInitializable
{
    public void Initialize()
    {
        director.Speed = gameConfig.speedMoveToUnlock;
        signals.GetStream<SignalMoveCameraToTarget>().Subscribe(signal => MoveCameraToTarget(signal.Target.Object, gameConfig.delayMoveToUnlock))
            .TiedTo(lifetime);
    }

    public bool AddInQueue(BuildingView building, Action<BuildingView> moveToBuildingComplete) => highlights.Add(building, moveToBuildingComplete);

    public CameraFlight MoveCameraToTarget(
        ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null, bool isWide = false, Action? shown = null)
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

    public void WaitBuildingHighlightComplete(Action complete) => highlights.WhenShown(complete);

    /// <summary>Widens the view until the camera has returned, even if the flight is cancelled.</summary>
    private void Widen()
    {
        cameras.CameraOut();
        director.WhenIdle(() => cameras.CameraIn());
    }
}

public sealed record SignalMoveCameraToTarget(Transform Target);
