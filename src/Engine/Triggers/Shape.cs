using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Triggers;

/// <summary>
/// A box in the space of its object, expanded on all sides by a radius. For a capsule the box is a vertical line, so one rule serves both.
/// </summary>
public readonly record struct Shape(Vector3 Centre, Vector3 HalfSize, float Radius)
{
    public static Shape Box(Vector3 size, Vector3 centre = default) => new(centre, size / 2, 0);

    /// <param name="height">Distance from the lowest point to the highest, in metres.</param>
    public static Shape Capsule(float radius, float height, Vector3 centre = default)
        => new(centre, new Vector3(0, Math.Max(0, height / 2 - radius), 0), radius);

    /// <summary>Returns a capsule that stands on the position of its object.</summary>
    public static Shape Upright(float radius, float height) => Capsule(radius, height, new Vector3(0, height / 2, 0));

    public PlacedShape At(Transform transform)
    {
        var (rotation, scale) = (transform.Rotation, transform.Scale);
        return new PlacedShape(transform.Position + Vector3.Transform(Centre * scale, rotation), rotation, this, Vector3.Abs(scale));
    }
}
