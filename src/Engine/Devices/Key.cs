namespace Keepshore.Engine.Devices;

/// <summary>The keys that the game can read, named after a US keyboard. A <see cref="KeySet"/> has room for 64.</summary>
public enum Key
{
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Left, Right, Up, Down,
    Enter, Escape, Space, Tab, Backspace, Home, End, PageUp, PageDown, Shift, Control, Alt, Backquote,
}

/// <summary>A set of keys, one bit for each.</summary>
public readonly record struct KeySet(ulong Bits)
{
    public bool Has(Key key) => (Bits & Bit(key)) != 0;

    public KeySet With(Key key) => new(Bits | Bit(key));

    public KeySet Without(Key key) => new(Bits & ~Bit(key));

    public KeySet Except(KeySet others) => new(Bits & ~others.Bits);

    public static KeySet operator &(KeySet a, KeySet b) => new(a.Bits & b.Bits);

    public static KeySet operator |(KeySet a, KeySet b) => new(a.Bits | b.Bits);

    private static ulong Bit(Key key) => 1UL << (int)key;
}
