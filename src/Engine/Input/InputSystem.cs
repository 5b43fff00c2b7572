using System.Numerics;
using Keepshore.Engine.Loop;

namespace Keepshore.Engine.Input;

/// <summary>Turns what devices report into one stick and into presses.</summary>
public sealed class InputSystem(Clock clock)
{
    /// <summary>What the devices say; written by the window or by a scripted player.</summary>
    public InputFrame Frame { get; } = new();

    /// <summary>Where the player steers, x right, y away, at most 1 long; exactly zero at rest.</summary>
    public Vector2 Stick { get; private set; }

    /// <summary>One step.</summary>
    public void Step()
    {
        _ = clock;
        Frame.Clear();
    }
}
