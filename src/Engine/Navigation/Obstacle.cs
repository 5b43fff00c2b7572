using System.Numerics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// An area that agents cannot enter while it is live. A change applies from the next rebuild on. The sides of a box recede a little towards its corners, so
/// that a hero who runs straight at a wall slides past it.
/// </summary>
public sealed class Obstacle(Shape shape) : Collider(shape)
{
    /// <summary>Metres by which a side recedes per metre, and the length before a corner over which it does, in metres.</summary>
    private const float Slant = .2f, SlantLength = 3;

    /// <summary>Share of the slant that lies outside the box. The rest cuts off its corners, where a hero who passes must not walk through the wall.</summary>
    private const float Outside = .7f;

    /// <summary>Returns the distance from a place to the edge, in metres; negative inside. The height doesn't count, since obstacles stand upright.</summary>
    internal static float Distance(in PlacedShape shape, Vector2 place)
    {
        // X belongs to the two sides across the box's x axis, and Y to the other two.
        var (at, half) = (FromCentre(shape, place), HalfSizeOf(shape));
        var (atAlong, halfAlong) = (new Vector2(at.Y, at.X), new Vector2(half.Y, half.X));
        var length = Vector2.Min(halfAlong, new Vector2(SlantLength));
        var depth = Vector2.Min(length * Slant, half);
        var receded = depth * Vector2.Max(atAlong - halfAlong + length, Vector2.Zero) / Vector2.Max(length, new Vector2(1e-3f));
        return ToEdge(at - half + receded - depth * Outside) - shape.Radius;
    }

    /// <summary>Whether a place lies on a shape that is walked on. Its sides are straight.</summary>
    internal static bool Carries(in PlacedShape planks, Vector2 place) => ToEdge(FromCentre(planks, place) - HalfSizeOf(planks)) <= planks.Radius;

    private static Vector2 HalfSizeOf(in PlacedShape shape) => new(shape.HalfSize.X, shape.HalfSize.Z);

    /// <summary>Returns the distances from the centre along the shape's own axes.</summary>
    private static Vector2 FromCentre(in PlacedShape shape, Vector2 place)
    {
        var offset = place - shape.Centre.Flat;
        var right = shape.Right.Flat;
        return new Vector2(MathF.Abs(Vector2.Dot(offset, right)), MathF.Abs(offset.X * right.Y - offset.Y * right.X));
    }

    /// <param name="beyond">Distances beyond the sides of a box; negative inside.</param>
    private static float ToEdge(Vector2 beyond) => Vector2.Max(beyond, Vector2.Zero).Length() + Math.Min(0, Math.Max(beyond.X, beyond.Y));
}
