using System.Numerics;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Finds the second press of a double click. It must have no effect on a window that the first press opened, on whatever appeared when the first press
/// closed one, or on something that costs the player anything. The same goes for all presses that follow as quickly.
/// </summary>
internal sealed class DoubleClickFilter(CanvasSystem canvases)
{
    /// <summary>
    /// Maximum time between the two presses, in seconds. On one price in a window it is shorter, because somebody who looks may buy several levels in a row,
    /// four a second.
    /// </summary>
    private const float MaxInterval = .4f, MaxIntervalOnPrice = .2f;

    /// <summary>Delay of the second press that these times allow for, in seconds: the two of a double click are .15 s apart at most.</summary>
    private const float UsualDelay = .05f;

    private Vector2 _place;
    private Canvas? _window;
    private Widget? _widget;
    private float _seconds = float.PositiveInfinity;

    /// <summary>Further delay of the second press on a slow machine, which reads it late, in seconds.</summary>
    private float _delay;

    /// <summary>Whether the last press belonged to a quick series during which something else has come to the place of the pointer.</summary>
    private bool _isSeries;

    public void Step(InputFrame frame) => (_seconds, _delay) = (_seconds + Clock.StepLength, Math.Max(0, frame.Interval - UsualDelay));

    /// <summary>Returns whether to ignore a press, as the second one of a pair. Call it for each press, before the press has any effect.</summary>
    /// <param name="widget">The widget that the press would reach.</param>
    /// <param name="place">Where a pointer presses. Keys have no place.</param>
    /// <param name="reach">Maximum distance between the two presses, in pixels. Fingers and trackpads rarely touch the same point twice.</param>
    public bool ShouldIgnore(Widget? widget, Vector2 place = default, float reach = 0)
    {
        var (lastPlace, lastWindow, lastWidget, interval) = (_place, _window, _widget, _seconds);
        (_place, _window, _widget, _seconds) = (place, canvases.FocusHolder, widget, -_delay);
        bool isNear = Vector2.Distance(lastPlace, place) <= reach;
        // Keys lead to another widget only if the player moves the focus there.
        _isSeries = interval < MaxInterval && isNear && (_isSeries || lastWindow != _window || reach > 0 && lastWidget != widget);
        bool isCostly = widget is { IsCostly: true };
        bool isSamePrice = isCostly && widget == lastWidget;
        // Only somebody who has paused looks at the price.
        bool isSeen = isSamePrice && _window is not null && !_isSeries;
        bool isIgnored = interval < (isSeen ? MaxIntervalOnPrice : MaxInterval) && (isSamePrice || (isCostly || lastWindow != _window) && isNear);
        if (isIgnored && isCostly)
            widget!.Refuse();
        return isIgnored;
    }
}
