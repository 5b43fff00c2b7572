namespace Keepshore.Engine.Loop;

/// <summary>What drawing may cost.</summary>
public sealed class Quality
{
    /// <summary>Of what stands still.</summary>
    public bool HasShadows { get; set; } = true;

    /// <summary>Soft ones below all that moves.</summary>
    public bool HasBlobShadows { get; set; } = true;

    /// <summary>Edges round what is marked.</summary>
    public bool HasOutlines { get; set; } = true;

    /// <summary>Frames drawn in a second, if the machine is quick enough.</summary>
    public int FrameRate { get; set; } = Clock.StepsPerSecond;
}
