/*
 * Holds the vertices of a solid in a buffer on the graphics card and draws ranges of them, placed
 * and tinted by instances from a buffer the caller owns. Convert turns a solid into packed
 * vertices, which the constructor uploads. The vertex array remembers the layout of attributes 0
 * to 3 from then on, while Draw points 4 to 8 at the instances again on each call.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Solids;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>A solid in the graphics card's memory.</summary>
internal sealed unsafe class SolidMesh : IDisposable
{
    private readonly uint _array;
    private readonly uint _vertices;

    public SolidMesh(MeshVertex[] vertices)
    {
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (MeshVertex* data = vertices)
            _vertices = Rlgl.LoadVertexBuffer(data, vertices.Length * MeshVertex.Size, false);
        // Each attribute reads from the buffer bound at this moment, so the upload has to come
        // first. The offsets follow the fields of MeshVertex: 12 bytes of position, then 4 each
        // for normal, outward direction and colour.
        Attribute(0, 3, Gl.Float, MeshVertex.Size, 0);
        Attribute(1, 4, Gl.Byte, MeshVertex.Size, 12);
        Attribute(2, 4, Gl.Byte, MeshVertex.Size, 16);
        Attribute(3, 4, Gl.UnsignedByte, MeshVertex.Size, 20);
        Rlgl.DisableVertexArray();
    }

    public static MeshVertex[] Convert(Solid solid)
    {
        // Vertices at the same position share the sum of their normals.
        var outward = new Dictionary<Vector3, Vector3>();
        foreach (ref readonly var vertex in solid.Vertices)
            CollectionsMarshal.GetValueRefOrAddDefault(outward, vertex.Position, out _) += vertex.Normal;
        var vertices = new MeshVertex[solid.Vertices.Length];
        for (int i = 0; i < vertices.Length; i++)
        {
            // Three perpendicular normals, once each, add up to (1, 1, 1) and give about .58 per
            // axis. Normals that cancel out give zero instead of a division by zero.
            ref readonly var vertex = ref solid.Vertices[i];
            var direction = outward[vertex.Position];
            vertices[i] = new MeshVertex(vertex.Position, MeshVertex.Pack(vertex.Normal),
                MeshVertex.Pack(direction / Math.Max(direction.Length(), 1e-6f)), vertex.Colour);
        }
        return vertices;
    }

    /// <summary>Uploads the same vertices in another order.</summary>
    public void Update(MeshVertex[] vertices)
    {
        // The buffer keeps the size it got in the constructor, so the array must not be longer.
        fixed (MeshVertex* data = vertices)
            Rlgl.UpdateVertexBuffer(_vertices, data, vertices.Length * MeshVertex.Size, 0);
    }

    /// <summary>
    /// Draws some of the buffer's instances, each with a range of its vertices. A range that doesn't start at 0 is possible for a single instance only.
    /// </summary>
    public void Draw(uint instanceBuffer, int first, int count, int from, int to)
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.EnableVertexBuffer(instanceBuffer);
        // Moving the attributes' start to the first instance lets both kinds of draw begin there;
        // the plain one reads just that instance and ignores the count.
        int at = first * Instance.Size;
        PerInstance(4, 4, Gl.Float, at);
        PerInstance(5, 4, Gl.Float, at + 16);
        PerInstance(6, 4, Gl.Float, at + 32);
        PerInstance(7, 3, Gl.Float, at + 48);
        PerInstance(8, 4, Gl.UnsignedByte, at + 60);
        if (from == 0)
            Rlgl.DrawVertexArrayInstanced(0, to, count);
        else
            Rlgl.DrawVertexArray(from, to - from);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
    }

    private static void PerInstance(uint location, int components, int type, int offset)
    {
        Attribute(location, components, type, Instance.Size, offset);
        Rlgl.SetVertexAttributeDivisor(location, 1);
    }

    private static void Attribute(uint location, int components, int type, int stride, int offset)
    {
        // Bytes are normalised, to -1 to 1 if signed and 0 to 1 if not; floats pass unchanged.
        Rlgl.SetVertexAttribute(location, components, type, type != Gl.Float, stride, offset);
        Rlgl.EnableVertexAttribute(location);
    }
}
