using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>A soft round shadow under something that moves.</summary>
public sealed class BlobShadow(float radius) : Component
{
    /// <summary>Radius of the ring round a shadow, as a multiple of the shadow's radius.</summary>
    public const float RingSize = 1.4f;

    /// <summary>In metres, before the scale of the object.</summary>
    public float Radius { get; set; } = radius;

    /// <summary>The share of light that it takes away in its middle.</summary>
    public float Strength { get; set; } = .38f;

    /// <summary>A soft ring round the shadow, which makes this object easy to find among others; none when clear.</summary>
    public Colour Ring { get; set; } = Colour.Clear;

    /// <summary>Whether others who stand on the ring don't hide it.</summary>
    public bool IsInFront { get; set; }

    /// <summary>A thin outline of the ring, which makes it visible on ground of the same colour; none when clear.</summary>
    public Colour Edge { get; set; } = Colour.Clear;

    /// <summary>A fine line where the ring ends, for a distance that is shown on the ground; none when clear.</summary>
    public Colour Line { get; set; } = Colour.Clear;
}
