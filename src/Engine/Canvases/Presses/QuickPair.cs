using System.Numerics;
using Keepshore.Engine.Loop;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Finds the second press of a quick pair, such as a double click. It means nothing to a window that the first press opened, or to what
/// that one uncovered.
/// </summary>
internal sealed class QuickPair(CanvasSystem canvases)
{
    /// <summary>Seconds from the first press to the second.</summary>
    private const float Pause = .4f;

    private Vector2 _place;
    private Canvas? _window;
    private float _seconds = float.PositiveInfinity;

    public void Step() => _seconds += Clock.StepLength;

    /// <summary>Called for each press, before it does anything.</summary>
    /// <param name="reach">How far apart the two may be, in pixels.</param>
    public bool IsAstray(Vector2 place = default, float reach = 0)
    {
        var (before, window, seconds) = (_place, _window, _seconds);
        (_place, _window, _seconds) = (place, canvases.FocusHolder, 0);
        return seconds < Pause && window != _window && Vector2.Distance(before, place) <= reach;
    }
}
