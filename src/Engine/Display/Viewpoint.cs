using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Display;

/// <summary>Position, direction and angle of a camera.</summary>
public readonly record struct Viewpoint(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    /// <summary>Offset of the game's usual camera from the hero, in metres.</summary>
    public static readonly Vector3 NormalOffset = new(0, 17, -22);
    public static readonly Vector3 NormalAngles = new(38.4f, 0, 0);
    public const float NormalFieldOfView = 38;

    public static readonly Viewpoint Normal = new(NormalOffset, Transform.RotationOf(NormalAngles), NormalFieldOfView);

    public static Viewpoint Blend(in Viewpoint from, in Viewpoint to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share));
}
