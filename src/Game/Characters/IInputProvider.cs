using System.Numerics;

namespace Keepshore.Game.Characters;

/// <summary>Where the player steers the hero.</summary>
public interface IInputProvider
{
    float Horizontal { get; }

    float Vertical { get; }

    Vector3 InputVector { get; }

    /// <summary>As the camera sees it: away from the player is away from the camera.</summary>
    Vector3 InputCameraVector { get; }

    bool IsMoveBlocked { get; }

    void ShowInput(bool value);

    void SetMoveBlocked(bool value);
}
