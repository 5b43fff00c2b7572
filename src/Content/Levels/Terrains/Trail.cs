using System.Numerics;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>A trodden path through some points of the map.</summary>
public sealed class Trail(float width, params Vector2[] points)
{
    /// <summary>Metres to the edge of the path, below zero on it.</summary>
    public float ToEdge(Vector2 place)
    {
        float nearest = float.MaxValue;
        for (int i = 1; i < points.Length; i++)
        {
            var (from, way) = (points[i - 1], points[i] - points[i - 1]);
            float along = Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(place, from + way * along));
        }
        // Feet never keep to a ruler.
        return MathF.Sqrt(nearest) - width / 2 - .22f * MathF.Sin(place.X * 1.1f + MathF.Sin(place.Y * .9f)) * MathF.Sin(place.Y * 1.3f);
    }
}
