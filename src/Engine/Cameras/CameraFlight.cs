using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>
/// A wish to show something. Its three callbacks run once each and in this order, also when the flight is interrupted or
/// its target is gone; only when its owner disposes it, it ends silently.
/// </summary>
public sealed class CameraFlight(ISceneItem target) : IDisposable
{
    private int _told;

    /// <summary>Seconds of real time before the camera leaves home for it. Once the camera is away, nothing waits.</summary>
    public float Delay { get; init; }

    /// <summary>Seconds of real time at the target. Who does not know them yet sets them on the way: the camera goes on as soon as they are over.</summary>
    public float Stay { get; set; } = 1;

    /// <summary>The camera is there.</summary>
    public Action? Arrived { get; init; }

    /// <summary>Half of the stay is over: the moment for what shall be seen to happen.</summary>
    public Action? Shown { get; init; }

    /// <summary>The camera is home again and the player has control.</summary>
    public Action? Returned { get; init; }

    /// <summary>False once it has ended or was disposed.</summary>
    public bool IsWanted { get; private set; } = true;

    internal Link<SceneObject> Target { get; } = target.Object;

    /// <summary>Ends it without any further callback; the camera goes on to the next one or home.</summary>
    public void Dispose() => IsWanted = false;

    /// <summary>Gives out the callbacks up to the given one that did not run yet.</summary>
    internal void Tell(CameraMoment last, Log log)
    {
        while (IsWanted && _told < (int)last)
        {
            var callback = ++_told switch
            {
                (int)CameraMoment.Arrived => Arrived,
                (int)CameraMoment.Shown => Shown,
                _ => Returned,
            };
            IsWanted = _told < (int)CameraMoment.Returned;
            log.Guard(callback);
        }
    }
}

/// <summary>The moments of a camera flight, in their order.</summary>
internal enum CameraMoment { None, Arrived, Shown, Returned }
