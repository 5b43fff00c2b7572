using System.Numerics;

namespace Keepshore.Engine.Entities;

/// <summary>
/// A set of components of a context, one bit for each, so that a match takes a few instructions. UInt128 is not used, since code with it cannot be
/// compiled ahead of time.
/// </summary>
internal readonly record struct ComponentBits(ulong Low, ulong High)
{
    public const int MaxCount = 128;

    public bool IsEmpty => (Low | High) == 0;
    public int Count => BitOperations.PopCount(Low) + BitOperations.PopCount(High);

    // A shift uses its count modulo 64.
    public static ComponentBits Of(int index) => index < 64 ? new(1ul << index, 0) : new(0, 1ul << index);

    public bool Has(int index) => ((index < 64 ? Low : High) >> index & 1) != 0;

    public static ComponentBits operator |(ComponentBits a, ComponentBits b) => new(a.Low | b.Low, a.High | b.High);

    public static ComponentBits operator &(ComponentBits a, ComponentBits b) => new(a.Low & b.Low, a.High & b.High);

    public static ComponentBits operator ~(ComponentBits a) => new(~a.Low, ~a.High);
}
