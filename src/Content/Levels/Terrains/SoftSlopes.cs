using System.Runtime.InteropServices;

namespace Keepshore.Content.Levels.Terrains;

/// <summary>Gives all triangles of a slope the same normal where they meet, so that light flows over the slope instead of showing each triangle.</summary>
internal sealed class SoftSlopes
{
    private readonly Dictionary<(Vector3 Place, int Slope), Vector3> _normals = [];
    private readonly List<(List<SolidVertex> Vertices, int Index, int Slope)> _corners = [];

    /// <summary>Adds the last vertex of a list.</summary>
    /// <param name="slope">Number of the slope. At the edge between two slopes, each keeps its own normals.</param>
    /// <param name="normal">Normal of the triangle. The longer it is, the more it counts.</param>
    public void Add(List<SolidVertex> vertices, int slope, Vector3 normal)
    {
        _corners.Add((vertices, vertices.Count - 1, slope));
        CollectionsMarshal.GetValueRefOrAddDefault(_normals, (vertices[^1].Position, slope), out _) += normal;
    }

    /// <summary>Writes the common normals into all lists. Comes last, because a slope can be in several of them.</summary>
    public void Apply()
    {
        foreach (var (vertices, index, slope) in _corners)
            vertices[index] = vertices[index] with { Normal = Vector3.Normalize(_normals[(vertices[index].Position, slope)]) };
    }
}
