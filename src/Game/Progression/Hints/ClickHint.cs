using Keepshore.Engine.Cameras;

namespace Keepshore.Game.Progression.Hints;

/// <summary>
/// Shows again how to steer to a player who clicks on the ground, as if the hero would go there. He gets it at most twice until he leaves the island.
/// </summary>
public sealed class ClickHint(CanvasSystem canvases, Control control, IUiJoystickTutorialViewPresenter? help = null) : ITickable
{
    /// <summary>Maximum duration of a click, in seconds, and maximum distance between its start and its end, in units of a canvas.</summary>
    private const float MaxSeconds = .35f, MaxDistance = 8;

    /// <summary>Whether a press beside all widgets, which has been short until now, was going on in the last step.</summary>
    private bool _mayBeClick;
    private int _left = 2;

    public void Tick()
    {
        if (_left == 0)
            return;
        bool wasPressing = _mayBeClick, isPressing = canvases.Presses.Presses.Count > 0;
        _mayBeClick = isPressing && canvases.Presses.Presses[0] is { Widget: null, IsDrag: false, Seconds: < MaxSeconds } press
            && Vector2.Distance(press.Start, press.Position) <= MaxDistance * canvases.Screen.Scale;
        if (!wasPressing || isPressing || canvases.FocusHolder is not null || !control.IsFree(Controls.Movement))
            return;
        _left--;
        help?.ActivateScreenHelp(null);
    }
}
