using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>Ground that lies higher, with an even slope round it.</summary>
/// <param name="Side">The colour of the slope.</param>
public sealed record Hill(Round Top, float Slope, float Height, Colour Side)
{
    public float HeightAt(Vector2 place) => Height * Math.Clamp(1 - Top.ToEdge(place) / Slope, 0, 1);
}
