using System.Numerics;
using Keepshore.Engine.Cameras;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Presses;

namespace Keepshore.Engine.Input;

/// <summary>Turns what devices report into presses on the canvases and one stick: from keys, a finger, the mouse or a gamepad.</summary>
public sealed class InputSystem(PressSystem presses, Screen screen, Control control)
{
    private const float PadDeadZone = .2f;

    private KeySet _spentKeys;
    private bool _isPadSpent;

    /// <summary>What the devices say; written by the window or by a scripted player.</summary>
    public InputFrame Frame { get; } = new();

    /// <summary>The stick that a finger or the mouse draws on the free part of the screen.</summary>
    public Joystick Joystick { get; } = new(screen);

    /// <summary>Without it the player cannot steer; the canvases still get their presses. It goes as if he let go of everything.</summary>
    public bool HasStick
    {
        get;
        set
        {
            field = value;
            if (!value)
                ReleaseStick();
        }
    } = true;

    /// <summary>Where the player steers, x right, y away, at most 1 long; exactly zero at rest.</summary>
    public Vector2 Stick { get; private set; }

    /// <summary>Where he would steer if no window took his keys.</summary>
    public Vector2 Wish { get; private set; }

    /// <summary>The keys that went down for this step.</summary>
    public KeySet Pressed { get; private set; }

    /// <summary>The player did or held something in this step, with any device.</summary>
    public bool IsTouched { get; private set; }

    /// <summary>The gamepad is what he used last.</summary>
    public bool HasPadInHand { get; private set; }

    public void Step()
    {
        bool isFree = control.IsFree(Controls.Input);
        if (isFree)
            presses.Step(Frame);
        else
            presses.Drop();
        var pad = WithoutDeadZone(Frame.PadStick, PadDeadZone);
        bool hasPad = Frame.PadButtons != default || Frame.PadPressed != default || pad != default;
        IsTouched = hasPad || Frame.IsPointerDown || Frame.Keys != default || Frame.Pressed != default || Frame.Wheel != default;
        HasPadInHand = IsTouched ? hasPad : HasPadInHand;
        Joystick.Step(presses.Presses, HasStick);

        // Who held something when the stick was released has to let go first.
        _spentKeys &= Frame.Keys;
        _isPadSpent &= pad != default;
        Wish = Short(Joystick.Value + FromKeys(Frame.Keys.Except(_spentKeys)) + (_isPadSpent ? default : pad));
        Stick = !HasStick || !isFree ? default : presses.IsTyping || presses.Focus.TakesStick ? Joystick.Value : Wish;
        // Who walks on has done with the buttons, and his keys must not press one unseen.
        if (Stick != default)
            presses.Focus.Hide();
        Pressed = Frame.Pressed;
        Frame.Clear();
    }

    /// <summary>As if the player let go of everything: what is still held steers again only after it was lifted.</summary>
    public void ReleaseStick()
    {
        _spentKeys = Frame.Keys;
        _isPadSpent = true;
        Joystick.Release();
        Stick = default;
    }

    /// <summary>Zero near the middle, and from there on evenly up to 1.</summary>
    internal static Vector2 WithoutDeadZone(Vector2 stick, float zone)
    {
        float length = stick.Length();
        return length <= zone ? default : stick / length * Math.Min((length - zone) / (1 - zone), 1);
    }

    private static Vector2 FromKeys(KeySet keys)
    {
        return Short(new Vector2(One(Key.D, Key.Right) - One(Key.A, Key.Left), One(Key.W, Key.Up) - One(Key.S, Key.Down)));

        float One(Key letter, Key arrow) => keys.Has(letter) || keys.Has(arrow) ? 1 : 0;
    }

    private static Vector2 Short(Vector2 stick) => stick.LengthSquared() > 1 ? Vector2.Normalize(stick) : stick;
}
