/*
 * Offers the stick's direction to movement code and measures how long the player has not touched
 * the screen. LateTick drives the second part: a touch clears the start time and the countdown,
 * and the first step without one starts both. A countdown that runs out requests an interstitial.
 */
using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Input;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Signals;

namespace Keepshore.Game.Characters;

/// <inheritdoc cref="IInputProvider"/>
public sealed class InputProvider(
    InputSystem input, CameraSystem cameras, Control control, SignalBus signals, GameConfig config, TweenSystem tweens, Clock clock, Lifetime lifetime)
    : IInputProvider, ILateTickable
{
    private bool _isBlocked;
    private double? _inactivityBeginTimeS;

    public float Horizontal => input.Stick.X;

    public float Vertical => input.Stick.Y;

    public Vector3 InputVector => new(Horizontal, 0, Vertical);

    /// <summary>
    /// Setting Y to 0 after the rotation keeps the direction level but can shorten it: with a
    /// camera pitched down by 60 degrees, a full push forward has length 0.5.
    /// </summary>
    public Vector3 InputCameraVector
        => cameras.Active is { } camera ? Vector3.Transform(InputVector, camera.Transform.Rotation) with { Y = 0 } : InputVector;

    /// <summary>
    /// Either cause blocks on its own, and the vectors above still report the stick, so callers
    /// must check this too.
    /// </summary>
    public bool IsMoveBlocked => _isBlocked || !control.IsFree(Controls.Movement);

    public Tween? EventInactivityTween { get; private set; }

    /// <summary>
    /// Seconds left, not a share; a touch leaves the last value in place.
    /// </summary>
    public float ProgressInactivity { get; private set; }

    public float InactivityDelayS => _inactivityBeginTimeS is { } begin ? (float)(clock.Realtime - begin) : 0;

    public void ShowInput(bool value) => input.HasStick = value;

    public void SetMoveBlocked(bool value) => _isBlocked = value;

    public void LateTick()
    {
        if (input.IsTouched)
        {
            _inactivityBeginTimeS = null;
            EventInactivityTween?.Kill();
            EventInactivityTween = null;
            return;
        }
        _inactivityBeginTimeS ??= clock.Realtime;
        EventInactivityTween ??= CountDown(config.GetAdConfigData().AdEventInactivityTime);
    }

    private Tween CountDown(float seconds)
    {
        ProgressInactivity = seconds;
        return tweens.Value(seconds, 0, seconds, left => ProgressInactivity = left).Ease(Eases.Linear).TiedTo(lifetime).Then(() =>
        {
            // Lets the next LateTick without a touch start another countdown, while
            // InactivityDelayS keeps growing.
            EventInactivityTween = null;
            signals.Fire(new SignalShowInterstitial("ad_interstitial_event_inactivity"));
        });
    }
}
