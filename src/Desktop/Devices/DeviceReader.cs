using System.Numerics;
using System.Text;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Devices;
using R3;
using Raylib_cs;

namespace Keepshore.Desktop.Devices;

/// <summary>Passes the state of keyboard, mouse and gamepad to the game. The window library reports a finger as the mouse.</summary>
public sealed class DeviceReader : IWindowPart, IDisposable
{
    /// <summary>Maximum number of gamepads that the window library supports.</summary>
    private const int MaxPads = 4;

    private static readonly (GamepadButton Device, PadButtons Button)[] Buttons =
    [
        (GamepadButton.RightFaceDown, PadButtons.Press),
        (GamepadButton.RightFaceRight, PadButtons.Back),
        (GamepadButton.MiddleRight, PadButtons.Menu),
        (GamepadButton.LeftFaceLeft, PadButtons.Left),
        (GamepadButton.LeftFaceRight, PadButtons.Right),
        (GamepadButton.LeftFaceUp, PadButtons.Up),
        (GamepadButton.LeftFaceDown, PadButtons.Down),
    ];

    private readonly InputFrame _frame;
    private readonly QuickClicks _quickClicks = new();
    private readonly HeldKeys _heldKeys = new();
    private readonly Func<bool> _isAnyKeyHeld;
    private readonly IDisposable _focus;

    /// <summary>Keys that the window library still reports although the player has let go of them.</summary>
    private KeySet _stale;

    /// <summary>Buttons of the gamepad that were pressed for another program, until the player lets go of them.</summary>
    private PadButtons _foreign;

    /// <param name="isAnyKeyHeld">Null to ask the system.</param>
    public DeviceReader(InputFrame frame, Observable<bool> focus, Func<bool>? isAnyKeyHeld = null)
    {
        _frame = frame;
        _isAnyKeyHeld = isAnyKeyHeld ?? _heldKeys.HasAny;
        _focus = focus.Subscribe(hasFocus =>
        {
            StayAbove(hasFocus);
            if (hasFocus)
            {
                _quickClicks.Clear();
                _foreign = ~PadButtons.None;
            }
            else
            {
                frame.Release();
            }
        });
    }

    public void Read()
    {
        ReadKeys();
        ReadMouse();
        ReadPad();
    }

    public void Dispose()
    {
        _focus.Dispose();
        _quickClicks.Dispose();
        _heldKeys.Dispose();
    }

    /// <summary>
    /// The window library keeps a full screen above all other windows, which would hide the program to which the player goes. Only the panels of some Linux
    /// desktops have to be covered, and only while he plays.
    /// </summary>
    private static void StayAbove(bool hasFocus)
    {
        if (!Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            return;
        if (hasFocus && OperatingSystem.IsLinux())
            Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    private void ReadKeys()
    {
        // A key that was pressed and released within one frame appears only in this queue.
        for (var hit = (KeyboardKey)Raylib.GetKeyPressed(); hit != KeyboardKey.Null; hit = (KeyboardKey)Raylib.GetKeyPressed())
        {
            foreach (var (device, key) in KeyMap.All)
            {
                if (device != hit)
                    continue;
                _frame.SetKey(key, true);
                _stale = _stale.Without(key);
            }
            if (hit == KeyboardKey.F11 || (hit is KeyboardKey.Enter or KeyboardKey.KpEnter && _frame.Keys.Has(Key.Alt)))
            {
                Raylib.ToggleBorderlessWindowed();
                StayAbove(true);
            }
        }
        var down = default(KeySet);
        foreach (var (device, key) in KeyMap.All)
        {
            if (Raylib.IsKeyDown(device))
                down = down.With(key);
            // That is how the library reports a stale key that is pressed again.
            if (Raylib.IsKeyPressedRepeat(device))
                _stale = _stale.Without(key);
        }
        // Otherwise the hero would walk on by himself, or Alt would keep all other keys from being pressed.
        _stale = down == default || _isAnyKeyHeld() ? _stale & down : down;
        _frame.SetKeys(down.Except(_stale));
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            _frame.Type(new Rune(character).ToString());
    }

    private void ReadMouse()
    {
        var size = new Vector2(Math.Max(1, Raylib.GetScreenWidth()), Math.Max(1, Raylib.GetScreenHeight()));
        var pixels = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var position = Raylib.GetMousePosition() / size * pixels;
        position.Y = pixels.Y - position.Y;
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (_quickClicks.Take(Raylib.IsMouseButtonPressed(MouseButton.Left), position) is { } place && !isDown && Raylib.IsCursorOnScreen())
        {
            position = place;
            _frame.SetPointer(PointerState.Mouse, position, true);
        }
        _frame.SetPointer(PointerState.Mouse, position, isDown);
        _frame.TurnWheel(Raylib.GetMouseWheelMoveV());
    }

    /// <summary>Combines all gamepads into one, since the first device may be one without a known layout, which reports nothing.</summary>
    private void ReadPad()
    {
        var (down, stick) = (PadButtons.None, Vector2.Zero);
        for (int pad = 0; pad < MaxPads; pad++)
        {
            if (!Raylib.IsGamepadAvailable(pad))
                continue;
            foreach (var (device, button) in Buttons)
            {
                if (Raylib.IsGamepadButtonDown(pad, device))
                    down |= button;
            }
            var pushed = new Vector2(Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftX), -Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftY));
            if (pushed.LengthSquared() > stick.LengthSquared())
                stick = pushed;
        }
        _foreign &= down;
        _frame.SetPad(down & ~_foreign);
        _frame.PadStick = stick;
    }
}
