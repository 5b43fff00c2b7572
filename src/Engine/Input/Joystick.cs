using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Display;

namespace Keepshore.Engine.Input;

/// <summary>
/// An on-screen stick for presses that no canvas uses. It appears where the press began, and disappears when the press ends. A pointer that
/// moves beyond the stick's edge pulls it along, so the way back is always short.
/// </summary>
public sealed class Joystick(Screen screen)
{
    /// <summary>Maximum distance of the knob from the centre, in units of a canvas.</summary>
    public const float Radius = 130;

    private const float DeadZone = .12f;

    private Press? _press;
    private Press? _ignoredPress;

    public bool IsShown { get; private set; }

    /// <summary>Position on the screen, in pixels.</summary>
    public Vector2 Centre { get; private set; }

    /// <summary>Position of the knob relative to the centre, with a length of at most 1.</summary>
    public Vector2 Knob { get; private set; }

    /// <summary>The steering direction; exactly zero near the centre.</summary>
    public Vector2 Value { get; private set; }

    internal void Step(IReadOnlyList<Press> presses, bool isEnabled)
    {
        var before = _press;
        _press = null;
        for (int i = 0; isEnabled && i < presses.Count && _press is null; i++)
        {
            if (presses[i].Target is null && presses[i] != _ignoredPress)
                _press = presses[i];
        }
        IsShown = _press is not null;
        if (_press is null)
        {
            Knob = Value = default;
            return;
        }
        if (_press != before)
            Centre = _press.Start;
        float radius = Radius * screen.Scale;
        var offset = (_press.Position - Centre) / radius;
        Knob = offset.LengthSquared() > 1 ? Vector2.Normalize(offset) : offset;
        Centre = _press.Position - Knob * radius;
        Value = InputSystem.WithoutDeadZone(Knob, DeadZone);
    }

    /// <summary>Ends the use of the stick; the pointer has to be pressed again.</summary>
    internal void Release()
    {
        // Released twice, it still ignores the pointer that is held.
        _ignoredPress = _press ?? _ignoredPress;
        _press = null;
        IsShown = false;
        Knob = Value = default;
    }
}
