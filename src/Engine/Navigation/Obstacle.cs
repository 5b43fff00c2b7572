using System.Numerics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>An area that agents cannot enter while it is live. A change applies from the next rebuild on.</summary>
public sealed class Obstacle(Shape shape) : Collider(shape)
{
    /// <summary>Whether a place lies on a shape that is walked on.</summary>
    internal static bool Carries(in PlacedShape planks, Vector2 place)
    {
        var (offset, right) = (place - planks.Centre.Flat, planks.Right.Flat);
        var at = new Vector2(MathF.Abs(Vector2.Dot(offset, right)), MathF.Abs(offset.X * right.Y - offset.Y * right.X));
        return Vector2.Max(at - new Vector2(planks.HalfSize.X, planks.HalfSize.Z), Vector2.Zero).Length() <= planks.Radius;
    }
}
