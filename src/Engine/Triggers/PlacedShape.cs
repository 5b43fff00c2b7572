using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Triggers;

/// <summary>A shape at its place in the world.</summary>
public readonly record struct PlacedShape
{
    private const float Tolerance = 1e-4f;
    private const int MaxTurns = 32;

    private readonly Vector3 _right;
    private readonly Vector3 _up;
    private readonly Vector3 _forward;

    internal PlacedShape(Vector3 centre, Quaternion rotation, in Shape shape, Vector3 scale)
    {
        Centre = centre;
        _right = Vector3.Transform(Vector3.UnitX, rotation);
        _up = Vector3.Transform(Vector3.UnitY, rotation);
        _forward = Vector3.Transform(Vector3.UnitZ, rotation);
        HalfSize = shape.HalfSize * scale;
        Radius = shape.Radius * Math.Max(scale.X, scale.Z);
        IsEmpty = scale.X * scale.Y * scale.Z < 1e-9f;
        var reach = Vector3.Abs(_right) * HalfSize.X + Vector3.Abs(_up) * HalfSize.Y + Vector3.Abs(_forward) * HalfSize.Z
            + new Vector3(Radius);
        Bounds = new Bounds(centre - reach, centre + reach);
    }

    public Vector3 Centre { get; }
    public Vector3 HalfSize { get; }
    public float Radius { get; }
    public Bounds Bounds { get; }
    public Vector3 Right => _right;

    /// <summary>Whether it is scaled to nothing. Then it overlaps nothing.</summary>
    public bool IsEmpty { get; }

    /// <summary>Returns the distance from a point to the surface, in metres; zero or less inside.</summary>
    public float Distance(Vector3 point) => Vector3.Distance(point, NearestInBox(point)) - Radius;

    public bool Overlaps(in PlacedShape other)
    {
        if (IsEmpty || other.IsEmpty || !BoundsTouch(other.Bounds))
            return false;
        float reach = Radius + other.Radius + Tolerance;
        // Alternating between the nearest points of the two boxes converges to their smallest distance.
        var there = other.Centre;
        for (int turn = 0; turn < MaxTurns; turn++)
        {
            var here = NearestInBox(there);
            var next = other.NearestInBox(here);
            if (Vector3.DistanceSquared(here, next) <= reach * reach)
                return true;
            if (turn > 0 && Vector3.DistanceSquared(next, there) < Tolerance * Tolerance)
                return false;
            there = next;
        }
        return false;
    }

    /// <summary>Returns the distance to the surface along a line of this length, or null if the line misses. The direction must have length one.</summary>
    internal float? Hit(Vector3 from, Vector3 direction, float length)
    {
        float distance = 0;
        while (distance <= length)
        {
            float free = Distance(from + direction * distance);
            if (free <= Tolerance)
                return distance;
            distance += free;
        }
        return null;
    }

    private bool BoundsTouch(in Bounds other)
        => Bounds.Min.X <= other.Max.X && Bounds.Max.X >= other.Min.X
        && Bounds.Min.Y <= other.Max.Y && Bounds.Max.Y >= other.Min.Y
        && Bounds.Min.Z <= other.Max.Z && Bounds.Max.Z >= other.Min.Z;

    private Vector3 NearestInBox(Vector3 point)
    {
        var offset = point - Centre;
        return Centre
            + _right * Math.Clamp(Vector3.Dot(offset, _right), -HalfSize.X, HalfSize.X)
            + _up * Math.Clamp(Vector3.Dot(offset, _up), -HalfSize.Y, HalfSize.Y)
            + _forward * Math.Clamp(Vector3.Dot(offset, _forward), -HalfSize.Z, HalfSize.Z);
    }
}
