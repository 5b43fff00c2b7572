using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>A corner as the graphics card receives it.</summary>
/// <param name="Normal">Determines the brightness. One byte per axis, as in <paramref name="Outward"/>.</param>
/// <param name="Outward">Direction out of the whole solid at this corner, the same for all faces that meet there, so that an outline has no gaps.</param>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct MeshVertex(Vector3 Position, uint Normal, uint Outward, Colour Colour)
{
    public const int Size = 24;

    public static uint Pack(Vector3 direction)
    {
        return ToByte(direction.X) | ToByte(direction.Y) << 8 | ToByte(direction.Z) << 16;

        static uint ToByte(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
    }
}
