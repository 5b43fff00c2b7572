using System.Numerics;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Finds the second press of a double click. It must have no effect on a window that the first press opened, on whatever appeared when the first press closed one, or on
/// something that costs the player anything. The same goes for all presses that follow as quickly.
/// </summary>
internal sealed class DoubleClickFilter(CanvasSystem canvases)
{
    /// <summary>Maximum time between the two presses, in seconds.</summary>
    private const float MaxInterval = .4f;

    private Vector2 _place;
    private Canvas? _window;
    private float _seconds = float.PositiveInfinity;

    public void Step() => _seconds += Clock.StepLength;

    /// <summary>Returns whether to ignore a press, as the second one of a pair. Call it for each press, before the press has any effect.</summary>
    /// <param name="reach">Maximum distance between the two presses, in pixels.</param>
    /// <param name="isCostly">Whether the press would spend something.</param>
    public bool ShouldIgnore(Vector2 place = default, float reach = 0, bool isCostly = false)
    {
        var (lastPlace, lastWindow, interval) = (_place, _window, _seconds);
        _place = place;
        _window = canvases.FocusHolder;
        _seconds = 0;
        return interval < MaxInterval && (isCostly || lastWindow != _window) && Vector2.Distance(lastPlace, place) <= reach;
    }
}
