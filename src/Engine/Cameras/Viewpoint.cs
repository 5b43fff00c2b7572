/*
 * Bundles a camera's pose and field of view into one value, so that two can be blended.
 */
using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Cameras;

/// <summary>Where a camera stands, how it looks and how wide.</summary>
internal readonly record struct Viewpoint(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    /// <summary>
    /// Stands at the offset itself, as if its targets' middle were the world's origin.
    /// </summary>
    public static readonly Viewpoint Normal = new(VirtualCamera.NormalOffset, Transform.Turn(VirtualCamera.NormalAngles), VirtualCamera.NormalFieldOfView);

    /// <summary>
    /// Share isn't clamped here; .25 between 40 and 60 degrees gives 45.
    /// </summary>
    public static Viewpoint Blend(in Viewpoint from, in Viewpoint to, float share) => new(
        Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share),
        float.Lerp(from.FieldOfView, to.FieldOfView, share));
}
