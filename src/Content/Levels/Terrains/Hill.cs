using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>Ground that lies higher, with an even slope round it.</summary>
/// <param name="Side">The colour of the slope.</param>
public sealed record Hill(Round Top, float Slope, float Height, Colour Side)
{
    /// <summary>Grows on its top, if not the same as round it.</summary>
    public Colour? Cap { get; init; }

    /// <summary>Whether something of this radius would hang over a slope that is too steep to stand on.</summary>
    public bool IsCliffAt(Vector2 place, float radius) => Height > Slope && Top.ToEdge(place) is var edge && edge > -radius && edge < Slope + radius;

    /// <param name="toTop">Metres to the edge of its top, below zero on it.</param>
    public float HeightAt(float toTop) => Height * Math.Clamp(1 - toTop / Slope, 0, 1);
}
