using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>Flat-shaded triangles, each with three vertices of its own. Several models can show the same solid.</summary>
public sealed class Solid(string name, SolidVertex[] vertices)
{
    public string Name => name;
    public ReadOnlySpan<SolidVertex> Vertices => vertices;

    /// <summary>Points on it where something else can start, such as smoke over a chimney.</summary>
    public IReadOnlyList<Vector3> Outlets { get; init; } = [];

    public Bounds Bounds { get; } = Bounds.Around(vertices);

    /// <summary>Whether the line between two points, in the space of the solid, passes through one of its faces.</summary>
    public bool Intersects(Vector3 from, Vector3 to)
    {
        var offset = to - from;
        if (!Bounds.Intersects(from, offset))
            return false;
        for (int i = 0; i < vertices.Length; i += 3)
        {
            var corner = vertices[i].Position;
            var (side, other) = (vertices[i + 1].Position - corner, vertices[i + 2].Position - corner);
            var across = Vector3.Cross(offset, other);
            float size = Vector3.Dot(side, across);
            if (size == 0)
                continue;
            // Where the line meets the plane of the face, as shares of its two sides and of the line.
            var start = from - corner;
            var turned = Vector3.Cross(start, side);
            float u = Vector3.Dot(start, across) / size, v = Vector3.Dot(offset, turned) / size, at = Vector3.Dot(other, turned) / size;
            if (u >= 0 && v >= 0 && u + v <= 1 && at is > 0 and < 1)
                return true;
        }
        return false;
    }
}

/// <summary>A corner of a triangle.</summary>
public readonly record struct SolidVertex(Vector3 Position, Vector3 Normal, Colour Colour);
