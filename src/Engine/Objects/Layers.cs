namespace Keepshore.Engine.Objects;

/// <summary>A set of layers. An object is on one or none; cameras show several.</summary>
public readonly record struct Layers(uint Bits)
{
    public static readonly Layers None = new(0);
    public static readonly Layers Default = new(1);

    /// <summary>Objects that fly in front of panels and windows.</summary>
    public static readonly Layers Overlay = new(2);

    /// <summary>Objects that appear only in the pictures of picture cameras.</summary>
    public static readonly Layers Preview = new(4);

    /// <summary>Signs in the world. A camera that presents a building leaves them out.</summary>
    public static readonly Layers Signs = new(8);

    /// <summary>Everything that the screen shows behind panels and windows.</summary>
    public static readonly Layers World = ~(Overlay | Preview);

    public bool Overlap(Layers other) => (Bits & other.Bits) != 0;

    public static Layers operator |(Layers a, Layers b) => new(a.Bits | b.Bits);

    public static Layers operator &(Layers a, Layers b) => new(a.Bits & b.Bits);

    public static Layers operator ~(Layers a) => new(~a.Bits);
}
