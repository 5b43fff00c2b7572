namespace Keepshore.Engine.Loop;

/// <summary>What drawing may cost.</summary>
public sealed class Quality
{
    public bool HasShadows { get; set; } = true;

    /// <summary>Frames drawn in a second, if the machine is quick enough.</summary>
    public int FrameRate { get; set; } = Clock.StepsPerSecond;
}
