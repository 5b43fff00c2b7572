using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Presses;

namespace Keepshore.Engine.Input;

/// <summary>
/// A stick that appears where a press lands beside all canvases, and is gone when it is lifted. A pointer that goes beyond its edge takes
/// it along, so that turning round is always the same short way.
/// </summary>
public sealed class Joystick(Screen screen)
{
    /// <summary>How far the knob goes, in units of a canvas.</summary>
    public const float Radius = 130;

    private const float DeadZone = .12f;

    private Press? _press;
    private Press? _spent;

    public bool IsShown { get; private set; }

    /// <summary>On the screen, in pixels.</summary>
    public Vector2 Centre { get; private set; }

    /// <summary>The knob's place from the centre, at most 1 long.</summary>
    public Vector2 Knob { get; private set; }

    /// <summary>Where it steers; exactly zero near the centre.</summary>
    public Vector2 Value { get; private set; }

    internal void Step(IReadOnlyList<Press> presses, bool isThere)
    {
        var before = _press;
        _press = null;
        for (int i = 0; isThere && i < presses.Count && _press is null; i++)
        {
            if (presses[i].Target is null && presses[i] != _spent)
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
        var way = (_press.Position - Centre) / radius;
        Knob = way.LengthSquared() > 1 ? Vector2.Normalize(way) : way;
        Centre = _press.Position - Knob * radius;
        Value = InputSystem.WithoutDeadZone(Knob, DeadZone);
    }

    /// <summary>As if the finger were lifted; it has to land anew.</summary>
    internal void Release()
    {
        _spent = _press;
        _press = null;
        IsShown = false;
        Knob = Value = default;
    }
}
