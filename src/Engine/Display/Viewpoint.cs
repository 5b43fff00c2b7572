using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Display;

/// <summary>Position, rotation and vertical field of view of a camera, the latter in degrees.</summary>
public readonly record struct Viewpoint(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    /// <summary>Default offset of a camera from what it follows, in metres.</summary>
    public static readonly Vector3 NormalOffset = new(0, 17, -22);

    /// <summary>In degrees.</summary>
    public static readonly Vector3 NormalAngles = new(38.4f, 0, 0);

    public const float NormalFieldOfView = 38;

    public static readonly Viewpoint Normal = new(NormalOffset, Transform.RotationOf(NormalAngles), NormalFieldOfView);

    public static Viewpoint Blend(in Viewpoint from, in Viewpoint to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share));
}
