namespace Keepshore.Engine.Animation;

/// <summary>
/// A clip on a layer and what chooses it. With a trigger it starts at once and runs to its end; else it plays while its
/// condition holds and none above it on the layer does. Without a clip a trigger ends what another one started.
/// </summary>
public sealed record Motion(Clip? Clip)
{
    public string? Trigger { get; init; }

    /// <summary>A flag or number that must be above <see cref="Above"/>; none holds always.</summary>
    public string? While { get; init; }

    public float Above { get; init; }

    /// <summary>A triggered clip stays in its last pose until the next trigger.</summary>
    public bool Holds { get; init; }

    /// <summary>A number that multiplies the speed; it is 1 until somebody sets it.</summary>
    public string? SpeedBy { get; init; }

    /// <summary>Seconds in which the clip takes over from the one before.</summary>
    public float Blend { get; init; } = .12f;
}
