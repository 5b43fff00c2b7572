using System.Numerics;

namespace Keepshore.Engine.Solids;

/// <summary>A box parallel to the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public Bounds With(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public bool Contains(in Bounds other) => Vector3.Min(Min, other.Min) == Min && Vector3.Max(Max, other.Max) == Max;

    /// <summary>Whether the line from <paramref name="from"/> to <c>from + offset</c> passes through it.</summary>
    public bool Intersects(Vector3 from, Vector3 offset)
    {
        // A line parallel to a side divides by zero. The infinite results still compare correctly; only a line in the plane of a side counts as outside.
        var (a, b) = ((Min - from) / offset, (Max - from) / offset);
        var (enter, leave) = (Vector3.Min(a, b), Vector3.Max(a, b));
        return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) <= MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, 1));
    }

    /// <summary>Returns the box around this one after a transformation.</summary>
    public Bounds Placed(in Matrix4x4 transform)
    {
        var (centre, half) = (Vector3.Transform(Centre, transform), Size / 2);
        var reach = Vector3.Abs(new Vector3(transform.M11, transform.M12, transform.M13)) * half.X
            + Vector3.Abs(new Vector3(transform.M21, transform.M22, transform.M23)) * half.Y
            + Vector3.Abs(new Vector3(transform.M31, transform.M32, transform.M33)) * half.Z;
        return new Bounds(centre - reach, centre + reach);
    }

    public static Bounds Around(ReadOnlySpan<SolidVertex> vertices)
    {
        if (vertices.IsEmpty)
            return default;
        var (min, max) = (vertices[0].Position, vertices[0].Position);
        foreach (ref readonly var vertex in vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return new Bounds(min, max);
    }
}

/// <summary>A sphere around something, which holds it however it is turned.</summary>
public readonly record struct Ball(Vector3 Centre, float Radius);
