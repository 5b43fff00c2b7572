using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>One copy of a solid as the graphics card receives it: the columns of its matrix that yield x, y and z; then additional light and a tint.</summary>
/// <param name="Tint">Covers the solid's own colours by its alpha. Unlit solids are multiplied by it instead, and outlines are drawn in it.</param>
[StructLayout(LayoutKind.Sequential)]
internal record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Vector3 Glow, Colour Tint)
{
    public const int Size = 64;

    public Instance(in Matrix4x4 toWorld) : this(
        new Vector4(toWorld.M11, toWorld.M21, toWorld.M31, toWorld.M41),
        new Vector4(toWorld.M12, toWorld.M22, toWorld.M32, toWorld.M42),
        new Vector4(toWorld.M13, toWorld.M23, toWorld.M33, toWorld.M43),
        Vector3.Zero, Colour.Clear)
    {
    }
}
