using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>Moves the cameras and decides what is seen.</summary>
public sealed class CameraSystem(Scene scene, Clock clock, Log log)
{
    /// <summary>One step.</summary>
    public void Step()
    {
        _ = (scene, clock, log);
    }
}
