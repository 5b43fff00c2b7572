using System.Numerics;
using Keepshore.Engine.Canvases.Presses;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Timing;
using R3;

namespace Keepshore.Engine.Input;

/// <summary>
/// Turns the state of the devices into presses on the canvases and one steering direction, whether it comes from keys, a finger, the mouse or a gamepad.
/// </summary>
public sealed class InputSystem
{
    private const float PadDeadZone = .2f;

    /// <summary>Seconds without any input after which the player's hands rest.</summary>
    private const float RestTime = .5f;

    private readonly PressSystem _presses;
    private readonly Control _control;
    private Vector2 _pointer;
    private float _stillSeconds;

    public InputSystem(PressSystem presses, Screen screen, Control control)
    {
        (_presses, _control, Joystick) = (presses, control, new Joystick(screen));
        control.Changed.Select(static taken => taken.HasFlag(Controls.Stick)).DistinctUntilChanged().Where(static isTaken => isTaken)
            .Subscribe(_ => Joystick.Release());
    }

    /// <summary>The state of the devices; written by the window or by a scripted player.</summary>
    public InputFrame Frame { get; } = new();

    /// <summary>The on-screen stick for a finger or the mouse.</summary>
    public Joystick Joystick { get; }

    /// <summary>Whether the player can steer. Code that takes <see cref="Controls.Stick"/> releases the stick.</summary>
    public bool HasStick => _control.IsFree(Controls.Stick);

    /// <summary>The steering direction, x right, y away from the viewer. Its length is at most 1, and exactly 0 at rest.</summary>
    public Vector2 Stick { get; private set; }

    /// <summary>Whether the player pushes a direction on any device, even if nobody follows it at the moment.</summary>
    public bool IsSteering { get; private set; }

    /// <summary>The keys that went down since the previous step.</summary>
    public KeySet Pressed { get; private set; }

    /// <summary>Whether the player pressed or held anything in this step, on any device.</summary>
    public bool IsActive { get; private set; }

    /// <summary>
    /// Whether the player hasn't pressed, held or pointed at anything for a moment. A window that opens by itself then doesn't catch a click that was meant
    /// for something else.
    /// </summary>
    public bool IsResting => _stillSeconds >= RestTime;

    /// <summary>Whether the gamepad was the last device used.</summary>
    public bool UsesGamepad { get; private set; }

    public void Step()
    {
        bool isFree = _control.IsFree(Controls.Input);
        if (isFree)
            _presses.Step(Frame);
        else
            _presses.Drop();
        var pad = WithoutDeadZone(Frame.PadStick, PadDeadZone);
        bool hasPad = Frame.PadButtons != default || Frame.PadPressed != default || pad != default;
        IsActive = hasPad || Frame.IsPointerDown || Frame.Keys != default || Frame.Pressed != default || Frame.Wheel != default;
        UsesGamepad = IsActive ? hasPad : UsesGamepad;
        var pointer = Frame.Pointers.Count > 0 ? Frame.Pointers[0].Position : _pointer;
        _stillSeconds = IsActive || pointer != _pointer ? 0 : _stillSeconds + Clock.StepLength;
        _pointer = pointer;
        Joystick.Step(_presses.Presses, HasStick);

        IsSteering = Joystick.Value != default || pad != default || FromKeys(Frame.Keys) != default;
        Stick = !HasStick || !isFree ? default : _presses.IsTyping || _presses.Focus.TakesSteering
            ? Joystick.Value : Limit(Joystick.Value + FromKeys(Frame.Keys) + pad);
        // A player who walks on has finished with the buttons. Without the focus, his keys can't press one by accident.
        if (Stick != default)
            _presses.Focus.WalkOn();
        Pressed = Frame.Pressed;
        Frame.Clear();
    }

    /// <summary>Returns the direction of the stick. Its length is 0 inside the dead zone and rises evenly from there to 1.</summary>
    internal static Vector2 WithoutDeadZone(Vector2 stick, float zone)
    {
        float length = stick.Length();
        return length <= zone ? default : stick / length * Math.Min((length - zone) / (1 - zone), 1);
    }

    private static Vector2 FromKeys(KeySet keys)
    {
        return Limit(new Vector2(Held(Key.D, Key.Right) - Held(Key.A, Key.Left), Held(Key.W, Key.Up) - Held(Key.S, Key.Down)));

        float Held(Key letter, Key arrow) => keys.Has(letter) || keys.Has(arrow) ? 1 : 0;
    }

    private static Vector2 Limit(Vector2 stick) => stick.LengthSquared() > 1 ? Vector2.Normalize(stick) : stick;
}
