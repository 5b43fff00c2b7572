using Keepshore.Engine.Cameras;
using Keepshore.Engine.Input;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Characters.Hero;

/// <summary>The direction in which the player steers the hero, and the time since his last input. In an idle game, it requests an advert.</summary>
public interface IInputProvider
{
    float Horizontal { get; }

    float Vertical { get; }

    Vector3 InputVector { get; }

    /// <summary>The steered direction in the world, as the camera sees it: up on the stick leads away from it. Not normalised.</summary>
    Vector3 InputCameraVector { get; }

    bool IsMoveBlocked { get; }

    /// <summary>The countdown to the next advert in an idle game; null while the player touches anything.</summary>
    Tween? EventInactivityTween { get; }

    /// <summary>Seconds left in that countdown.</summary>
    float ProgressInactivity { get; }

    /// <summary>Seconds of real time since the player's last input; 0 while he touches anything.</summary>
    float InactivityDelayS { get; }

    /// <summary>Lets the player steer, or releases and hides the stick.</summary>
    void ShowInput(bool value);

    void SetMoveBlocked(bool value);
}

/// <inheritdoc cref="IInputProvider"/>
public sealed class InputProvider(
    InputSystem input, CameraSystem cameras, Control control, SignalBus signals, GameConfig config, TweenSystem tweens, Clock clock, Lifetime lifetime)
    : IInputProvider, ILateTickable
{
    private IDisposable? _hidden, _blocked;
    private double? _inactivityBeginTimeS;

    public float Horizontal => input.Stick.X;
    public float Vertical => input.Stick.Y;
    public Vector3 InputVector => new(Horizontal, 0, Vertical);

    public Vector3 InputCameraVector => Vector3.Transform(InputVector, cameras.Active?.Transform.Rotation ?? Quaternion.Identity) with { Y = 0 };

    public bool IsMoveBlocked => !control.IsFree(Controls.Movement);
    public Tween? EventInactivityTween { get; private set; }
    public float ProgressInactivity { get; private set; }
    public float InactivityDelayS => _inactivityBeginTimeS is { } begin ? (float)(clock.Realtime - begin) : 0;

    public void ShowInput(bool value) => Take(ref _hidden, Controls.Stick, !value);

    public void SetMoveBlocked(bool value) => Take(ref _blocked, Controls.Movement, value);

    public void LateTick()
    {
        if (input.IsActive)
        {
            _inactivityBeginTimeS = null;
            EventInactivityTween?.Kill();
            EventInactivityTween = null;
            return;
        }
        _inactivityBeginTimeS ??= clock.Realtime;
        EventInactivityTween ??= CountDown(config.GetAdConfigData().AdEventInactivityTime);
    }

    private void Take(ref IDisposable? token, Controls what, bool isTaken)
    {
        if (isTaken)
        {
            token ??= control.Take(what).TiedTo(lifetime);
            return;
        }
        token?.Dispose();
        token = null;
    }

    private Tween CountDown(float seconds)
    {
        ProgressInactivity = seconds;
        return tweens.Value(seconds, 0, seconds, left => ProgressInactivity = left).Ease(Eases.Linear).TiedTo(lifetime).Then(() =>
        {
            EventInactivityTween = null;
            signals.Fire(new SignalShowInterstitial("ad_interstitial_event_inactivity"));
        });
    }
}
