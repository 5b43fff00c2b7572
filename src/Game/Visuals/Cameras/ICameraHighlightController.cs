using Keepshore.Engine.Cameras;
using Keepshore.Engine.Objects;
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Visuals.Cameras;

/// <summary>Shows the player what has opened: the camera flies there and comes back, one thing after another.</summary>
public interface ICameraHighlightController
{
    /// <param name="moveToBuildingComplete">The moment for what shall be seen to happen.</param>
    /// <returns>False when the building waits for its turn already.</returns>
    bool AddInQueue(BuildingView building, Action<BuildingView> moveToBuildingComplete);

    /// <param name="focusDelay">Seconds at the target.</param>
    /// <param name="completeFlyToTarget">The moment for what shall be seen to happen.</param>
    /// <param name="complete">The camera is home again.</param>
    /// <param name="isWide">Shows more than usual, for what is large.</param>
    /// <returns>Who disposes it ends it without further calls.</returns>
    CameraFlight MoveCameraToTarget(ISceneItem target, float focusDelay, Action? completeFlyToTarget = null, Action? complete = null, bool isWide = false);

    /// <summary>Calls back once nothing is shown or held back any more.</summary>
    void WaitBuildingHighlightComplete(Action complete);
}
