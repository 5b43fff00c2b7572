using System.Numerics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>An area that agents cannot enter while it is live. A change applies from the next rebuild on.</summary>
public sealed class Obstacle(Shape shape) : Collider(shape)
{
    /// <summary>Returns the distance from a place to the edge, in metres; negative inside. The height doesn't count, since obstacles stand upright.</summary>
    internal static float Distance(in PlacedShape shape, Vector2 place)
    {
        var offset = place - new Vector2(shape.Centre.X, shape.Centre.Z);
        var right = new Vector2(shape.Right.X, shape.Right.Z);
        var beyond = new Vector2(
            MathF.Abs(Vector2.Dot(offset, right)) - shape.HalfSize.X,
            MathF.Abs(offset.X * right.Y - offset.Y * right.X) - shape.HalfSize.Z);
        return Vector2.Max(beyond, Vector2.Zero).Length() + Math.Min(0, Math.Max(beyond.X, beyond.Y)) - shape.Radius;
    }
}
