using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// A request to show something to the player. Its three callbacks run once each and in this order, even if the flight is
/// interrupted or its target is gone. Only <see cref="Dispose"/> ends it without them.
/// </summary>
public sealed class CameraFlight(ISceneItem target) : IDisposable
{
    private int _reached;

    /// <summary>Seconds of real time before the camera leaves the hero. It has no effect while the camera is already away.</summary>
    public float Delay { get; init; }

    /// <summary>Seconds of real time at the target. They can still be changed during the flight: the camera goes on as soon as they are over.</summary>
    public float Stay { get; set; } = 1;

    /// <summary>Runs when the camera has reached the target.</summary>
    public Action? Arrived { get; init; }

    /// <summary>Runs after half of the stay: the moment to start whatever the player should see.</summary>
    public Action? Shown { get; init; }

    /// <summary>Runs when the camera is back at the hero and the player has control.</summary>
    public Action? Returned { get; init; }

    /// <summary>False once it has ended or was disposed.</summary>
    public bool IsActive { get; private set; } = true;

    internal Link<SceneObject> Target { get; } = target.Object;

    /// <summary>Ends it without further callbacks; the camera goes on to the next flight or returns to the hero.</summary>
    public void Dispose() => IsActive = false;

    /// <summary>Runs the callbacks up to the given moment that have not run yet.</summary>
    internal void RunCallbacks(CameraMoment last, Log log)
    {
        while (IsActive && _reached < (int)last)
        {
            var callback = ++_reached switch
            {
                (int)CameraMoment.Arrived => Arrived,
                (int)CameraMoment.Shown => Shown,
                _ => Returned,
            };
            IsActive = _reached < (int)CameraMoment.Returned;
            log.Guard(callback);
        }
    }
}

/// <summary>The moments of a camera flight, in their order.</summary>
internal enum CameraMoment { None, Arrived, Shown, Returned }
