using System.Numerics;
using System.Runtime.Intrinsics;
using Keepshore.Engine.Triggers;

namespace Keepshore.Engine.Navigation;

/// <summary>
/// The outline of an obstacle: straight sides, none of which faces a direction in which keys steer the hero, nor one halfway between two of them. He slides
/// past it where he would stop at a wall that faces him.
/// </summary>
internal readonly struct ObstacleSides
{
    /// <summary>Number of directions, which begin along the axes. A side and the one opposite share a place in a vector.</summary>
    private const int Directions = 16;

    /// <summary>Metres by which a side recedes per metre, up to a length in metres.</summary>
    private const float Slant = .2f, SlantLength = 3;

    /// <summary>Share of the slant that lies outside a box. The rest cuts off its corners, where a hero who passes must not walk through the wall.</summary>
    private const float Outside = .7f;

    private static readonly Vector256<float> FacingX = MakeFacings(MathF.Cos), FacingY = MakeFacings(MathF.Sin);

    private readonly Vector2 _centre, _right, _most;
    private readonly Vector256<float> _reach;

    public ObstacleSides(in PlacedShape shape)
    {
        (_centre, _right) = (shape.Centre.Flat, shape.Right.Flat);
        var half = new Vector2(shape.HalfSize.X, shape.HalfSize.Z);
        var slant = Vector2.Min(new Vector2(half.Y, half.X), new Vector2(SlantLength)) * Slant;
        // A long wall is straight in its middle, and a thin fence stays thin. Other obstacles keep all of their corners.
        _most = half + Vector2.Min(slant, half) * Outside + new Vector2(shape.Radius * 1.02f + .02f);
        var (along, across) = (Vector256.Abs(FacingX * _right.X + FacingY * _right.Y), Vector256.Abs(FacingY * _right.X - FacingX * _right.Y));
        var inside = Vector256.ConditionalSelect(Vector256.GreaterThan(along, across), Vector256.Create(slant.X), Vector256.Create(slant.Y)) * (1 - Outside);
        _reach = along * half.X + across * half.Y + Vector256.Create(shape.Radius) - inside;
    }

    /// <summary>
    /// Returns the distance from a place to the nearest side, in metres; negative inside. The height doesn't count, since obstacles stand upright.
    /// </summary>
    public float Distance(Vector2 place)
    {
        var offset = place - _centre;
        var beyond = Vector256.Abs(FacingX * offset.X + FacingY * offset.Y) - _reach;
        var four = Vector128.Max(beyond.GetLower(), beyond.GetUpper());
        var own = Vector2.Abs(new Vector2(Vector2.Dot(offset, _right), offset.X * _right.Y - offset.Y * _right.X)) - _most;
        return MathF.Max(MathF.Max(MathF.Max(four[0], four[1]), MathF.Max(four[2], four[3])), MathF.Max(own.X, own.Y));
    }

    private static Vector256<float> MakeFacings(Func<float, float> part)
    {
        Span<float> parts = stackalloc float[Directions / 2];
        for (int i = 0; i < parts.Length; i++)
            parts[i] = part((i + .5f) * MathF.Tau / Directions);
        return Vector256.Create<float>(parts);
    }
}
