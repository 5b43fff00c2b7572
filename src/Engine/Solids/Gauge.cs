using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>A bar that shows how much is left of something. It always faces the viewer and is not lit.</summary>
/// <param name="width">Width of a full bar, in metres.</param>
public sealed class Gauge(float width, Colour colour) : Component
{
    public float Width => width;
    public Colour Colour => colour;

    /// <summary>Whether people and other bars before it don't hide it.</summary>
    public bool IsInFront { get; init; }

    /// <summary>From 0 to 1.</summary>
    public float Share { get; set; } = 1;

    /// <summary>The share from which the bar is falling to <see cref="Share"/>. The part between them has its own colour.</summary>
    public float PreviousShare { get; set; } = 1;
}
