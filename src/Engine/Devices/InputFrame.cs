using System.Numerics;

namespace Keepshore.Engine.Devices;

/// <summary>
/// The state of all input devices. The window or a scripted player writes it before a step. Single events, such as a typed letter,
/// are collected until a step has read them.
/// </summary>
public sealed class InputFrame
{
    private readonly List<PointerState> _pointers = [];

    /// <summary>The mouse stays in the list, a finger only until the step after it was lifted.</summary>
    public IReadOnlyList<PointerState> Pointers => _pointers;

    /// <summary>The keys that are held down.</summary>
    public KeySet Keys { get; private set; }

    /// <summary>
    /// The keys that went down since the last step, even if they are up again. Alt and the keys pressed while it is held are left out, since they are
    /// commands for the window.
    /// </summary>
    public KeySet Pressed { get; private set; }

    /// <summary>Text typed since the last step.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Notches that the mouse wheel was turned since the last step; a positive y is away from the player, a positive x to the left.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>The raw position of the gamepad's left stick, each axis from -1 to 1, y up.</summary>
    public Vector2 PadStick { get; set; }

    /// <summary>Time between two readings of the devices, in seconds. On a slow machine a press may be that much older than the step that gets it.</summary>
    public float Interval { get; set; }

    public PadButtons PadButtons { get; private set; }
    public PadButtons PadPressed { get; private set; }
    public bool IsPointerDown => _pointers.Exists(static pointer => pointer.IsDown || pointer.WentDown);

    public bool HasPressed(PadButtons button) => (PadPressed & button) != 0;

    public void SetPointer(int id, Vector2 position, bool isDown)
    {
        int index = _pointers.Count - 1;
        while (index >= 0 && _pointers[index].Id != id)
            index--;
        var before = index < 0 ? new PointerState(id, position, false) : _pointers[index];
        var now = new PointerState(id, position, isDown, before.WentDown || isDown && !before.IsDown);
        if (index < 0)
            _pointers.Add(now);
        else
            _pointers[index] = now;
    }

    public void SetKey(Key key, bool isDown) => SetKeys(isDown ? Keys.With(key) : Keys.Without(key));

    /// <param name="down">All keys that are down; the others are up.</param>
    public void SetKeys(KeySet down)
    {
        if (!down.Has(Key.Alt))
            Pressed |= down.Except(Keys);
        Keys = down;
    }

    public void SetPad(PadButtons down)
    {
        PadPressed |= down & ~PadButtons;
        PadButtons = down;
    }

    public void Type(string text) => Typed += text;

    public void TurnWheel(Vector2 wheel) => Wheel += wheel;

    /// <summary>Releases everything, as when the window loses the focus.</summary>
    public void Release()
    {
        for (int i = 0; i < _pointers.Count; i++)
            _pointers[i] = _pointers[i] with { IsDown = false };
        Keys = default;
        PadButtons = default;
        PadStick = default;
    }

    /// <summary>Clears the single events and removes lifted fingers.</summary>
    internal void Clear()
    {
        for (int i = _pointers.Count - 1; i >= 0; i--)
        {
            if (_pointers[i] is { IsDown: false, Id: not PointerState.Mouse })
                _pointers.RemoveAt(i);
            else
                _pointers[i] = _pointers[i] with { WentDown = false };
        }
        Pressed = default;
        PadPressed = default;
        Typed = "";
        Wheel = default;
    }
}

/// <summary>A finger or the mouse.</summary>
/// <param name="Id"><see cref="Mouse"/>, or the number of a finger, which stays the same while it touches.</param>
/// <param name="Position">In pixels from the lower left corner of the window, y up.</param>
/// <param name="WentDown">Whether it was pressed since the last step, even if it is up again.</param>
public readonly record struct PointerState(int Id, Vector2 Position, bool IsDown, bool WentDown = false)
{
    public const int Mouse = 0;
}

/// <summary>Buttons of a gamepad, named by what they do in the game.</summary>
[Flags]
public enum PadButtons
{
    None = 0,

    /// <summary>The lowest of the four buttons on the right.</summary>
    Press = 1,

    /// <summary>The right one of the four.</summary>
    Back = 2,
    Menu = 4,
    Left = 8,
    Right = 16,
    Up = 32,
    Down = 64,
}
