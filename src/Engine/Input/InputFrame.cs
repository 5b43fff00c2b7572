using System.Numerics;

namespace Keepshore.Engine.Input;

/// <summary>
/// What the devices say. The window, or a scripted player, writes it before a step; what happens only once, such as a typed letter,
/// is added up until a step has read it.
/// </summary>
public sealed class InputFrame
{
    private readonly List<PointerState> _pointers = [];

    /// <summary>The mouse is here also while it is up, fingers only while they touch and in the step in which they leave.</summary>
    public IReadOnlyList<PointerState> Pointers => _pointers;

    /// <summary>The keys that are down.</summary>
    public KeySet Keys { get; private set; }

    /// <summary>The keys that went down since the last step, even if they are up again. Together with Alt they are commands for the window and mean nothing here.</summary>
    public KeySet Pressed { get; private set; }

    /// <summary>Letters typed since the last step.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Notches turned since the last step; up and away from the player is positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>The left stick of the gamepad as it is, each axis from -1 to 1, y up.</summary>
    public Vector2 PadStick { get; set; }

    public PadButtons PadButtons { get; private set; }

    public PadButtons PadPressed { get; private set; }

    public bool IsPointerDown => _pointers.Exists(static pointer => pointer.IsDown || pointer.WentDown);

    public bool HasPressed(PadButtons button) => (PadPressed & button) != 0;

    public void SetPointer(int id, Vector2 position, bool isDown)
    {
        int at = _pointers.Count - 1;
        while (at >= 0 && _pointers[at].Id != id)
            at--;
        var before = at < 0 ? new PointerState(id, position, false) : _pointers[at];
        var now = new PointerState(id, position, isDown, before.WentDown || isDown && !before.IsDown);
        if (at < 0)
            _pointers.Add(now);
        else
            _pointers[at] = now;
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

    public void Turn(Vector2 wheel) => Wheel += wheel;

    /// <summary>Lets go of everything, as when the window loses the focus.</summary>
    public void Release()
    {
        for (int i = 0; i < _pointers.Count; i++)
            _pointers[i] = _pointers[i] with { IsDown = false };
        Keys = default;
        PadButtons = default;
        PadStick = default;
    }

    /// <summary>Forgets what happened only once.</summary>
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

/// <summary>A finger, or the mouse, which counts as one.</summary>
/// <param name="Id"><see cref="Mouse"/>, or a finger's, which it keeps while it touches.</param>
/// <param name="Position">In pixels from the lower left corner of the window, y up.</param>
/// <param name="WentDown">It was pressed since the last step, even if it is up again by now.</param>
public readonly record struct PointerState(int Id, Vector2 Position, bool IsDown, bool WentDown = false)
{
    /// <summary>The mouse's id.</summary>
    public const int Mouse = 0;
}

/// <summary>Buttons of a gamepad, named by what they do here.</summary>
[Flags]
public enum PadButtons
{
    None = 0,

    /// <summary>The lowest of the four on the right.</summary>
    Press = 1,

    /// <summary>The right one of the four.</summary>
    Back = 2,
    Menu = 4,
    Left = 8,
    Right = 16,
    Up = 32,
    Down = 64,
}
