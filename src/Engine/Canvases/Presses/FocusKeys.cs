using System.Numerics;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Canvases.Presses;

/// <summary>
/// Reads from keys and gamepad how the player moves the focus. Tab and the gamepad's D-pad always do; the keys and the stick that steer the hero do so
/// only in a window. Whatever goes down before he has noticed a new window is meant for the game, and has no effect until it is let go. Somebody who was
/// walking takes a moment longer to notice it.
/// </summary>
internal sealed class FocusKeys
{
    /// <summary>Minimum deflection of the gamepad's stick that moves the focus; 1 is the maximum.</summary>
    private const float MinDeflection = .6f;

    /// <summary>Seconds between two moves of the focus while a key is held.</summary>
    private const float MoveInterval = .11f;

    /// <summary>Time for which the keys that steer the hero are still meant for him, in seconds.</summary>
    private const float WalkTime = 1;

    private readonly Repeat _moves = new(MoveInterval), _tabs = new(MoveInterval);
    private bool _isStickPushed;
    private KeySet _heldKeys;
    private PadButtons _heldButtons;
    private bool _isStickHeld;

    /// <summary>Seconds since the player last steered the hero.</summary>
    private float _timeSinceWalk = float.PositiveInfinity;

    /// <summary>Where to move the focus now; zero for nowhere.</summary>
    public Vector2 Direction { get; private set; }

    /// <summary>Whether to move the focus to the next widget in order.</summary>
    public bool IsTab { get; private set; }

    public bool IsPress { get; private set; }

    /// <summary>Number of pages to scroll down, negative for up; infinite for the ends of the list.</summary>
    public float Pages { get; private set; }

    /// <summary>Whether the player uses keys or gamepad in this step.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether the player was walking so recently that he goes on with it, although a window has opened.</summary>
    public bool IsWalking => _timeSinceWalk < WalkTime;

    /// <summary>Ignores everything that was held before this step, until it is let go.</summary>
    public void IgnoreHeld(InputFrame frame)
    {
        _heldKeys = frame.Keys.Except(frame.Pressed);
        _heldButtons = frame.PadButtons & ~frame.PadPressed;
        _isStickHeld = _isStickPushed;
    }

    /// <param name="isInWindow">Whether the keys and the stick that steer the hero move the focus.</param>
    public void Step(InputFrame frame, bool isInWindow)
    {
        bool isSteering = DirectionOf(frame.Keys, default, frame.PadStick.Length() > MinDeflection ? frame.PadStick : default, isInWindow: true) != default;
        _timeSinceWalk = isSteering && !isInWindow ? 0 : _timeSinceWalk + Clock.StepLength;
        isInWindow &= !IsWalking;
        _heldKeys &= frame.Keys;
        _heldButtons &= frame.PadButtons;
        _isStickHeld &= frame.PadStick.Length() > MinDeflection;
        Direction = DirectionOf(frame, isInWindow);
        IsTab = _tabs.Step(frame.Pressed.Has(Key.Tab), frame.Keys.Except(_heldKeys).Has(Key.Tab));
        IsPress = frame.Pressed.Has(Key.Enter) || frame.Pressed.Has(Key.Space) || frame.HasPressed(PadButtons.Press);
        Pages = isInWindow ? PagesOf(frame.Pressed) : 0;
        IsActive = frame.Keys != default || frame.Pressed != default || frame.PadButtons != default || frame.PadPressed != default || _isStickPushed;
    }

    private Vector2 DirectionOf(InputFrame frame, bool isInWindow)
    {
        bool wasPushed = _isStickPushed;
        _isStickPushed = frame.PadStick.Length() > MinDeflection;
        var stick = _isStickPushed && !_isStickHeld ? frame.PadStick : default;
        var pressed = DirectionOf(frame.Pressed, frame.PadPressed, wasPushed ? default : stick, isInWindow);
        var held = DirectionOf(frame.Keys.Except(_heldKeys), frame.PadButtons & ~_heldButtons, stick, isInWindow);
        return !_moves.Step(pressed != default, held != default) ? default : pressed != default ? pressed : held;
    }

    private static Vector2 DirectionOf(KeySet keys, PadButtons buttons, Vector2 stick, bool isInWindow)
    {
        if (!isInWindow)
            (keys, stick) = (default, default);
        return stick + new Vector2(
            Held(Key.D, Key.Right, PadButtons.Right) - Held(Key.A, Key.Left, PadButtons.Left),
            Held(Key.W, Key.Up, PadButtons.Up) - Held(Key.S, Key.Down, PadButtons.Down));

        float Held(Key letter, Key arrow, PadButtons button) => keys.Has(letter) || keys.Has(arrow) || (buttons & button) != 0 ? 1 : 0;
    }

    private static float PagesOf(KeySet pressed)
        => pressed.Has(Key.PageDown) ? 1 : pressed.Has(Key.PageUp) ? -1
            : pressed.Has(Key.End) ? float.PositiveInfinity : pressed.Has(Key.Home) ? float.NegativeInfinity : 0;
}
