namespace Keepshore.Engine.Objects;

/// <summary>A set of layers; an object lies on one, cameras and queries look at several.</summary>
public readonly record struct Layers(uint Bits)
{
    public static readonly Layers None = new(0);
    public static readonly Layers Default = new(1);

    /// <summary>Things that fly over the canvases.</summary>
    public static readonly Layers Overlay = new(2);

    /// <summary>Things seen only by cameras that draw into a picture.</summary>
    public static readonly Layers Preview = new(4);

    /// <summary>What is written in the world. A camera that shows a thing alone leaves it out.</summary>
    public static readonly Layers Signs = new(8);

    /// <summary>What the screen shows below the canvases.</summary>
    public static readonly Layers World = ~(Overlay | Preview);

    public bool Overlap(Layers other) => (Bits & other.Bits) != 0;

    public static Layers operator |(Layers a, Layers b) => new(a.Bits | b.Bits);

    public static Layers operator &(Layers a, Layers b) => new(a.Bits & b.Bits);

    public static Layers operator ~(Layers a) => new(~a.Bits);
}
