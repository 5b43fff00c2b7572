using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Finds the second press of a double click. It must have no effect on a window that the first press opened, on whatever appeared when the first press
/// closed one, or on something that costs the player anything. The same goes for all presses that follow as quickly, and for later ones on something costly
/// as long as the pointer stays where it has closed a window.
/// </summary>
internal sealed class DoubleClickFilter(CanvasSystem canvases)
{
    /// <summary>Maximum time between the two presses, in seconds.</summary>
    private const float MaxInterval = .4f;

    private Vector2 _place;
    private Canvas? _window;
    private Widget? _costly;
    private float _seconds = float.PositiveInfinity;

    public void Step() => _seconds += Clock.StepLength;

    /// <summary>Returns whether to ignore a press, as the second one of a pair. Call it for each press, before the press has any effect.</summary>
    /// <param name="reach">Maximum distance between the two presses, in pixels.</param>
    /// <param name="costly">The widget that the press would reach, if that spends something. Fingers and trackpads rarely touch the same point of it
    /// twice.</param>
    public bool ShouldIgnore(Vector2 place = default, float reach = 0, Widget? costly = null)
    {
        var (lastPlace, lastWindow, lastCostly, interval) = (_place, _window, _costly, _seconds);
        _place = place;
        _window = canvases.FocusHolder;
        _costly = costly;
        _seconds = 0;
        // Whoever clicks through one window after the other doesn't aim at what appears under the pointer when the last one has closed.
        if (costly is not null && lastWindow is not null && _window is null && Vector2.Distance(lastPlace, place) <= reach)
        {
            (_place, _window) = (lastPlace, lastWindow);
            return true;
        }
        if (interval >= MaxInterval)
            return false;
        bool isSameWidget = costly is not null && costly == lastCostly;
        return isSameWidget || (costly is not null || lastWindow != _window) && Vector2.Distance(lastPlace, place) <= reach;
    }
}
