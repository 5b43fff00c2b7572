using System.Numerics;

namespace Keepshore.Engine.Canvases;

/// <summary>A rectangle parallel to the axes, y up.</summary>
public readonly record struct Area(Vector2 Min, Vector2 Max)
{
    /// <summary>Returns the square with this middle and this distance from the middle to each side.</summary>
    public static Area Square(Vector2 middle, float reach) => new Area(middle, middle).Expanded(reach);

    /// <summary>Returns the smallest area around all parts, of which there must be at least one.</summary>
    public static Area Around(IReadOnlyList<Area> parts)
    {
        var all = parts[0];
        for (int i = 1; i < parts.Count; i++)
            all = all.With(parts[i]);
        return all;
    }

    public Vector2 Size => Max - Min;
    public Vector2 Centre => (Min + Max) / 2;

    public Area With(Area other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    public Area MovedBy(Vector2 offset) => new(Min + offset, Max + offset);

    public Area Expanded(float edge) => new(Min - new Vector2(edge), Max + new Vector2(edge));

    public bool Overlaps(Area other) => Min.X < other.Max.X && Min.Y < other.Max.Y && other.Min.X < Max.X && other.Min.Y < Max.Y;

    public bool OverlapsAny(IReadOnlyList<Area> others)
    {
        // By index, since foreach over an interface allocates.
        for (int i = 0; i < others.Count; i++)
        {
            if (Overlaps(others[i]))
                return true;
        }
        return false;
    }

    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;
}

/// <summary>Widths along the four sides.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all)
    {
    }

    public Edges(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical)
    {
    }

    public float Width => Left + Right;
    public float Height => Top + Bottom;
}

/// <summary>Canvases are laid out along x first, then along y, since the height of a text depends on its width.</summary>
public enum Axis
{
    X,
    Y,
}
