using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>One copy of a solid as the graphics card receives it: the three rows of its matrix, additional light, and a colour laid over it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct Instance(Vector4 X, Vector4 Y, Vector4 Z, Vector3 Glow, Colour Tint)
{
    public const int Size = 64;

    public Instance(in Matrix4x4 place) : this(
        new Vector4(place.M11, place.M21, place.M31, place.M41),
        new Vector4(place.M12, place.M22, place.M32, place.M42),
        new Vector4(place.M13, place.M23, place.M33, place.M43),
        Vector3.Zero, Colour.Clear)
    {
    }
}
