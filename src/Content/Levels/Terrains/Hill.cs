namespace Keepshore.Content.Levels.Terrains;

/// <summary>A hill whose slope has the same width on all sides of its top.</summary>
/// <param name="SlopeWidth">Horizontal distance from the edge of the top to the foot, in metres.</param>
/// <param name="Side">The colour of the slope, when it differs from the ground round the hill.</param>
public sealed record Hill(Round Top, float SlopeWidth, float Height, Colour? Side = null)
{
    /// <summary>Distance over which the top and the foot of a wide slope are rounded, in metres.</summary>
    public const float RoundedEdge = 1.2f;

    /// <summary>Colour of the top, when it differs from the ground round the hill.</summary>
    public Colour? Cap { get; init; }

    /// <summary>Returns whether a thing of this radius would touch a slope that is too steep to stand on.</summary>
    public bool IsCliffAt(Vector2 place, float radius) => Height > SlopeWidth && Top.ToEdge(place) is var edge && edge > -radius && edge < SlopeWidth + radius;

    /// <summary>Returns whether the rectangles around two hills overlap.</summary>
    public bool Meets(Hill other)
    {
        var apart = Vector2.Abs(Top.Centre - other.Top.Centre) - Top.HalfAxes - other.Top.HalfAxes - new Vector2(SlopeWidth + other.SlopeWidth);
        return apart is { X: < 0, Y: < 0 };
    }

    /// <param name="toTop">Distance to the edge of the top in metres, negative on it.</param>
    public float HeightAt(float toTop)
    {
        float up = Math.Clamp(1 - toTop / SlopeWidth, 0, 1);
        if (SlopeWidth <= 2 * RoundedEdge)
            return Height * up;
        // Two parabolas and a straight line between them, which continue each other without an edge.
        float rounded = RoundedEdge / SlopeWidth, steepness = Height / (1 - rounded), toEnd = MathF.Min(up, 1 - up);
        float fromEnd = steepness * (toEnd < rounded ? toEnd * toEnd / (2 * rounded) : toEnd - rounded / 2);
        return up < .5f ? fromEnd : Height - fromEnd;
    }
}
