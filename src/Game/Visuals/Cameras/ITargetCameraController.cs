using System.Numerics;
using Keepshore.Engine.Cameras;

namespace Keepshore.Game.Visuals.Cameras;

/// <summary>
/// Chooses among the cameras of a level, and widens the view. All of them follow the director's focus, which sticks to the
/// hero; whoever takes <see cref="Controls.Camera"/> may move it, and when he gives it back the view finds home by itself.
/// </summary>
public interface ITargetCameraController
{
    /// <summary>The one that was chosen last; none in a level without cameras.</summary>
    VirtualCamera? VirtualCamera { get; }

    /// <summary>Something else than the hero is shown.</summary>
    bool IsBlockFollowToLeader { get; }

    /// <summary>Shows another place at once, without a glide.</summary>
    void SetPositionTo(Vector3 position);

    /// <summary>The normal view from now on, counted from 1. Beyond the ends it is the first or the last camera.</summary>
    void SetCameraPreset(int preset);

    void CameraOut(Action? complete = null);

    void CameraIn(Action? complete = null);

    /// <summary>Wide at once.</summary>
    void SetCameraInFov();

    /// <param name="checkPriority">Leaves things as they are when the running camera stands later in the level.</param>
    void SetVirtualCamera(VirtualCamera camera, bool checkPriority);

    void SetDefaultCamera();
}
