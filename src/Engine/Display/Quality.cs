using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Display;

/// <summary>Drawing options that trade looks for speed.</summary>
public sealed class Quality
{
    /// <summary>Shadows that models cast in the sun.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>Soft round shadows at the feet of people. The coloured rings round them stay.</summary>
    public bool HasBlobShadows { get; set; } = true;

    /// <summary>Outlines of the models that have one.</summary>
    public bool HasOutlines { get; set; } = true;

    /// <summary>Maximum number of frames drawn per second.</summary>
    public int FrameRate { get; set; } = Clock.StepsPerSecond;
}
