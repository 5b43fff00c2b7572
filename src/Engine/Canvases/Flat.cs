using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Two-dimensional matrices of transforms, for the canvases.</summary>
internal static class Flat
{
    /// <summary>Converts a space with y up into one with y down, and back.</summary>
    public static readonly Matrix3x2 Flip = Matrix3x2.CreateScale(1, -1);

    /// <summary>From an object's space to its parent's.</summary>
    public static Matrix3x2 Local(Transform transform)
    {
        var (x, y) = (Vector3.Transform(Vector3.UnitX, transform.LocalRotation), Vector3.Transform(Vector3.UnitY, transform.LocalRotation));
        var (scale, position) = (transform.LocalScale, transform.LocalPosition);
        return new Matrix3x2(x.X * scale.X, x.Y * scale.X, y.X * scale.Y, y.Y * scale.Y, position.X, position.Y);
    }

    /// <summary>From an object's space to the screen, for canvases on the screen.</summary>
    public static Matrix3x2 World(Transform transform)
    {
        ref readonly var world = ref transform.World;
        return new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
    }

    /// <summary>From a space that starts in the upper left corner of an area, y down, to the space in which the area is given, y up.</summary>
    public static Matrix3x2 FromUpperLeft(in Area area) => new(1, 0, 0, -1, area.Min.X, area.Max.Y);
}
