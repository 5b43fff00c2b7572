using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// A request to show something to the player. <see cref="Arrived"/>, <see cref="Shown"/> and <see cref="Returned"/> run once each, in
/// this order, even if the flight is interrupted or its target is gone. Only <see cref="Dispose"/> and the end of the level prevent them.
/// </summary>
public sealed class CameraFlight(ISceneItem target) : IDisposable
{
    private CameraMoment _reached;

    /// <summary>
    /// Seconds of real time that the camera waits at the hero before it leaves. If several flights wait, the shortest delay counts. There is
    /// none when the camera comes from another target, or when other code gives it back.
    /// </summary>
    public float Delay { get; init; }

    /// <summary>Metres per second of game time on the way to the target; null for the speed of the director.</summary>
    public float? Speed { get; init; }

    /// <summary>Seconds of real time at the target. They can still be changed during the flight: the camera goes on as soon as they are over.</summary>
    public float Stay { get; set; } = 1;

    /// <summary>Runs when the camera has reached the target.</summary>
    public Action? Arrived { get; init; }

    /// <summary>Runs after half of the stay: the moment to start whatever the player should see.</summary>
    public Action? Shown { get; init; }

    /// <summary>Runs when the flight no longer holds the player's control: the camera is back at the hero, or other code has taken it.</summary>
    public Action? Returned { get; init; }

    /// <summary>False from the last callback on, or once it was disposed.</summary>
    public bool IsActive { get; private set; } = true;

    internal Link<SceneObject> Target { get; } = target.Object;

    /// <summary>Ends it without further callbacks; the camera goes on to the next flight or returns to the hero.</summary>
    public void Dispose() => IsActive = false;

    /// <summary>Runs the callbacks that are still due, up to and including this moment.</summary>
    internal void RunCallbacks(CameraMoment last, Log log)
    {
        while (IsActive && _reached < last)
        {
            var callback = ++_reached switch
            {
                CameraMoment.Arrived => Arrived,
                CameraMoment.Shown => Shown,
                _ => Returned,
            };
            IsActive = _reached < CameraMoment.Returned;
            log.Guard(callback);
        }
    }
}

/// <summary>The moments of a camera flight, in their order.</summary>
internal enum CameraMoment { None, Arrived, Shown, Returned }
