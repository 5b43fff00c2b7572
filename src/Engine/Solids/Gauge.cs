using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Solids;

/// <summary>A bar that shows how much is left of something. It turns to the viewer, and neither light nor shade changes its colour.</summary>
/// <param name="width">Of a full one, in units of the world.</param>
public sealed class Gauge(float width, Colour colour) : Component
{
    public float Width => width;

    public Colour Colour => colour;

    /// <summary>From 0 to 1.</summary>
    public float Share { get; set; } = 1;

    /// <summary>What there was a moment ago; the part that is gone is pale.</summary>
    public float Former { get; set; } = 1;
}
