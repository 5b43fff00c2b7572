using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>A soft round shadow at the foot of something that moves.</summary>
public sealed class BlobShadow(float radius) : Component
{
    public float Radius { get; set; } = radius;

    /// <summary>How much light it takes away in its middle.</summary>
    public float Strength { get; set; } = .38f;
}
