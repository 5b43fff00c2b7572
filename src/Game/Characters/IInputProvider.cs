using System.Numerics;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Characters;

/// <summary>Where the player steers the hero, and how long he has left the game alone.</summary>
public interface IInputProvider
{
    float Horizontal { get; }

    float Vertical { get; }

    Vector3 InputVector { get; }

    /// <summary>As the camera sees it: away from the player is away from the camera.</summary>
    Vector3 InputCameraVector { get; }

    bool IsMoveBlocked { get; }

    /// <summary>The count to the next advert for a game that is left alone; none while the player plays.</summary>
    Tween? EventInactivityTween { get; }

    /// <summary>Seconds left of that count.</summary>
    float ProgressInactivity { get; }

    /// <summary>Seconds of real time since the player last touched anything; 0 while he does.</summary>
    float InactivityDelayS { get; }

    /// <summary>Without it the stick is let go and gone.</summary>
    void ShowInput(bool value);

    void SetMoveBlocked(bool value);
}
