/*
 * Keeps one bit per key in a ulong; changes return a new set.
 */
namespace Keepshore.Engine.Input;

/// <summary>Some of the keys.</summary>
public readonly record struct KeySet(ulong Bits)
{
    public bool Has(Key key) => (Bits & Bit(key)) != 0;

    public KeySet With(Key key) => new(Bits | Bit(key));

    public KeySet Without(Key key) => new(Bits & ~Bit(key));

    public KeySet Except(KeySet others) => new(Bits & ~others.Bits);

    public static KeySet operator &(KeySet a, KeySet b) => new(a.Bits & b.Bits);

    /// <summary>
    /// The shift wraps at 64, so key 64 would share key 0's bit.
    /// </summary>
    private static ulong Bit(Key key) => 1UL << (int)key;
}
