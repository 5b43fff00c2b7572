using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Input;

/// <summary>Turns what devices report into one stick and into presses.</summary>
public sealed class InputSystem(Scene scene, Clock clock, Log log)
{
    /// <summary>One step.</summary>
    public void Step()
    {
        _ = (scene, clock, log);
    }
}
