using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Display;

/// <summary>Drawing options that trade looks for speed.</summary>
public sealed class Quality
{
    /// <summary>Shadows of static objects.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>Soft round shadows below moving objects.</summary>
    public bool HasBlobShadows { get; set; } = true;

    /// <summary>Outlines round marked objects.</summary>
    public bool HasOutlines { get; set; } = true;

    /// <summary>Maximum number of frames drawn per second.</summary>
    public int FrameRate { get; set; } = Clock.StepsPerSecond;
}
