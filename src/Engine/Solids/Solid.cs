using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>Flat-shaded triangles with a colour each: three vertices a triangle. Shared by all models that show it.</summary>
public sealed class Solid(string name, SolidVertex[] vertices)
{
    public string Name => name;

    public ReadOnlySpan<SolidVertex> Vertices => vertices;

    /// <summary>Places on it where something else may begin, such as smoke over a chimney.</summary>
    public IReadOnlyList<Vector3> Marks { get; init; } = [];

    public Bounds Bounds { get; } = Bounds.Around(vertices);
}

/// <summary>A corner of a triangle.</summary>
public readonly record struct SolidVertex(Vector3 Position, Vector3 Normal, Colour Colour);
