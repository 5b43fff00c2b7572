using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>A hill with an even slope round its top.</summary>
/// <param name="Side">The colour of the slope, when it differs from the ground round the hill.</param>
public sealed record Hill(Round Top, float Slope, float Height, Colour? Side = null)
{
    /// <summary>Colour of the top, when it differs from the ground round the hill.</summary>
    public Colour? Cap { get; init; }

    /// <summary>Returns whether a thing of this radius would touch a slope that is too steep to stand on.</summary>
    public bool IsCliffAt(Vector2 place, float radius) => Height > Slope && Top.ToEdge(place) is var edge && edge > -radius && edge < Slope + radius;

    /// <summary>Returns whether the areas round two hills overlap.</summary>
    public bool Meets(Hill other)
    {
        var apart = Vector2.Abs(Top.Centre - other.Top.Centre) - Top.HalfAxes - other.Top.HalfAxes - new Vector2(Slope + other.Slope);
        return apart is { X: < 0, Y: < 0 };
    }

    /// <param name="toTop">Distance to the edge of the top in metres, negative on it.</param>
    public float HeightAt(float toTop) => Height * Math.Clamp(1 - toTop / Slope, 0, 1);
}
