using Keepshore.Engine.Input;

namespace Keepshore.Game.Ui;

/// <summary>
/// Keeps a window that has opened by itself out of the player's way. Until he can have seen it, it takes no press and doesn't stop his hero. After that, a
/// short push chooses a button, and a longer one walks on. Once he can have read the window, it closes then, but not for a walk that he began before he saw
/// it: the window may offer him a choice.
/// </summary>
public sealed class UnaskedWindows(InputSystem devices, CanvasSystem canvases, Clock clock, LastUnaskedWindow last) : ITickable, IDisposable
{
    /// <summary>Time in which a press was still meant for something else, in seconds.</summary>
    private const float SeeTime = .7f;

    /// <summary>Time that the player needs to read the window, in seconds.</summary>
    private const float ReadTime = 1.2f;

    /// <summary>Time for which he has to steer to walk on, in seconds. A shorter push chooses a button.</summary>
    private const float WalkTime = .25f;

    /// <summary>Length of a drag beside the window that steers the hero, in units of a canvas.</summary>
    private const float DragLength = 16;

    private UiViewCanvasGroup? _window;
    private float _steeringTime;

    /// <summary>Whether the player has stopped steering since he could see the window.</summary>
    private bool _hasStopped;

    /// <summary>Seconds since such a window opened; infinite before the first one.</summary>
    public double SecondsSinceLast => clock.Realtime - last.OpenedAt;

    /// <param name="window">A window that has just opened. <see cref="UiViewCanvasGroup.Back"/> closes it.</param>
    public void Watch(UiViewCanvasGroup window)
    {
        Release();
        (_window, last.OpenedAt, _steeringTime, _hasStopped) = (window, clock.Realtime, 0, false);
        TakePresses(window, false);
        devices.SteersBesideWindow = true;
    }

    public void Tick()
    {
        if (_window is not { } window)
            return;
        // The player may open the same window himself later.
        if (!window.IsShow())
        {
            Release();
            return;
        }
        // While it fades out, it is no longer in the way either.
        if (window.IsClosing)
        {
            TakePresses(window, false);
            return;
        }
        double age = clock.Realtime - last.OpenedAt;
        if (!window.CanvasGroup.StopsPresses && age >= SeeTime && !IsPressingSomethingElse())
            TakePresses(window, true);
        // The player has opened another window in front of it, which gets his keys.
        if (canvases.FocusHolder is { } front && front != window.Object.Require<Canvas>())
        {
            (_steeringTime, devices.SteersBesideWindow) = (0, false);
            return;
        }
        SteerBeside(window);
        bool isSteering = devices.UnblockedStick != default;
        _steeringTime = isSteering ? _steeringTime + Clock.StepLength : 0;
        _hasStopped |= !isSteering && age >= SeeTime;
        bool walksOn = _steeringTime >= WalkTime;
        devices.SteersBesideWindow = walksOn || age < SeeTime || isSteering && devices.SteersBesideWindow;
        if (walksOn && _hasStopped && age >= ReadTime)
            window.Back?.Invoke();
    }

    /// <summary>Ends the watch when the level ends with the window open, since the input outlives the level.</summary>
    public void Dispose() => Release();

    private static void TakePresses(UiViewCanvasGroup window, bool value)
    {
        window.CanvasGroup.StopsPresses = value;
        window.Object.Require<Canvas>().HoldsFocus = value;
    }

    private void Release()
    {
        if (_window is not { } window)
            return;
        _window = null;
        devices.SteersBesideWindow = false;
        if (!window.IsGone)
            TakePresses(window, true);
    }

    /// <summary>Whether a press that began before the window took any hasn't ended.</summary>
    private bool IsPressingSomethingElse()
    {
        foreach (var press in canvases.Presses.Presses)
        {
            if (press.Widget is not null)
                return true;
        }
        return false;
    }

    /// <summary>Lets drags that begin beside the window's body steer the hero, as they do without it.</summary>
    private void SteerBeside(UiViewCanvasGroup window)
    {
        foreach (var press in canvases.Presses.Presses)
        {
            if (press.Target is { } target && target.IsWithin(window.Object) && !target.IsWithin(window.Body.Object)
                && Vector2.Distance(press.Start, press.Position) > DragLength * canvases.Screen.Scale)
                press.Detach();
        }
    }
}

/// <summary>Remembers across levels when the last window opened that nobody had asked for.</summary>
public sealed class LastUnaskedWindow
{
    /// <summary>In seconds of real time.</summary>
    public double OpenedAt { get; set; } = double.NegativeInfinity;
}
