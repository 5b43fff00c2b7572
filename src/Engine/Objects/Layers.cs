namespace Keepshore.Engine.Objects;

/// <summary>A set of layers; an object lies on one, cameras and queries look at several.</summary>
public readonly record struct Layers(uint Bits)
{
    public static readonly Layers None = new(0);
    public static readonly Layers Default = new(1);
    public static readonly Layers All = new(uint.MaxValue);

    public bool Overlap(Layers other) => (Bits & other.Bits) != 0;

    public static Layers operator |(Layers a, Layers b) => new(a.Bits | b.Bits);

    public static Layers operator ~(Layers a) => new(~a.Bits);
}
