/*
 * Holds one table of key pairs, which DeviceReader walks through both to translate a reported key
 * and to ask which keys are down.
 */
using Keepshore.Engine.Devices;
using Raylib_cs;

namespace Keepshore.Desktop.Devices;

/// <summary>Maps the keys of the window library to those of the game.</summary>
internal static class KeyMap
{
    /// <summary>
    /// Two device keys may lead to the same game key, as both Shift keys do; it then counts as down
    /// while either is held.
    /// </summary>
    public static readonly (KeyboardKey Device, Key Key)[] All =
    [
        .. Row(KeyboardKey.A, Key.A, 26),
        .. Row(KeyboardKey.Zero, Key.Digit0, 10),
        (KeyboardKey.Left, Key.Left),
        (KeyboardKey.Right, Key.Right),
        (KeyboardKey.Up, Key.Up),
        (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Enter, Key.Enter),
        (KeyboardKey.KpEnter, Key.Enter),
        (KeyboardKey.Escape, Key.Escape),
        (KeyboardKey.Space, Key.Space),
        (KeyboardKey.Tab, Key.Tab),
        (KeyboardKey.Backspace, Key.Backspace),
        (KeyboardKey.Home, Key.Home),
        (KeyboardKey.End, Key.End),
        (KeyboardKey.PageUp, Key.PageUp),
        (KeyboardKey.PageDown, Key.PageDown),
        (KeyboardKey.LeftShift, Key.Shift),
        (KeyboardKey.RightShift, Key.Shift),
        (KeyboardKey.LeftControl, Key.Control),
        (KeyboardKey.RightControl, Key.Control),
        (KeyboardKey.LeftAlt, Key.Alt),
        (KeyboardKey.RightAlt, Key.Alt),
        (KeyboardKey.Grave, Key.Backquote),
    ];

    /// <summary>
    /// Adds the same offset to both keys, so both enums have to number a row without gaps and in
    /// the same order: offset 2 from A pairs C with C. Otherwise keys would be mixed up without an
    /// error.
    /// </summary>
    private static IEnumerable<(KeyboardKey, Key)> Row(KeyboardKey device, Key key, int count)
        => Enumerable.Range(0, count).Select(i => (device + i, key + i));
}
