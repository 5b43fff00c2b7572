using System.Numerics;
using System.Runtime.InteropServices;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>Finds the triangles of large solids, such as the ground, that are entirely in the sun, and keeps them apart from the others.</summary>
internal sealed class SunnyGround
{
    /// <summary>Minimum radius of a solid for which this is worth the effort, in metres.</summary>
    private const float MinRadius = 10;

    /// <summary>Height above a face up to which casters are ignored, in metres. It has to be less than the offset of the look-up in solid.vert.</summary>
    private const float HeightTolerance = .07f;

    public CasterHeights Heights { get; } = new();

    /// <summary>Sorts one solid of which nothing is known yet; more would delay the frame.</summary>
    public void SortNext(FigureSet figures, PixelArea map, in Matrix4x4 toPixels)
    {
        foreach (var group in figures.Groups)
        {
            if (group.SunnyCount is not null || !CanSort(group))
                continue;
            Sort(group, map, map, toPixels);
            return;
        }
    }

    /// <summary>Sorts the triangles below a part of the map that was drawn again.</summary>
    public void SortBelow(PixelArea part, FigureSet figures, PixelArea map, in Matrix4x4 toPixels)
    {
        foreach (var group in figures.Groups)
        {
            if (group.SunnyCount is not null && CanSort(group) && part.Touches(group.Figures[0].Box.Placed(toPixels)))
                Sort(group, part, map, toPixels);
        }
    }

    /// <summary>Lets all solids be sorted again, one after the other, with the heights of a new map.</summary>
    public void Forget(FigureSet figures)
    {
        Heights.Forget();
        foreach (var group in figures.Groups)
            group.SunnyCount = null;
    }

    private bool CanSort(FigureGroup group) => Heights.IsKnown && group.Figures is [{ Radius: > MinRadius, Model.CastsShadow: true }];

    /// <summary>Moves the sunny triangles of a solid to the front. Those that don't lie below the part keep their place.</summary>
    private void Sort(FigureGroup group, PixelArea part, PixelArea map, in Matrix4x4 toPixels)
    {
        var vertices = group.Vertices;
        var triangles = MemoryMarshal.Cast<MeshVertex, Triangle>(vertices.AsSpan());
        ref readonly var place = ref group.Figures[0].Model.Transform.World;
        Span<Vector3> corners = stackalloc Vector3[3];
        int sunny = (group.SunnyCount ?? 0) / 3;
        bool hasChanged = group.SunnyCount is null;
        for (int i = sunny - 1; i >= 0; i--)
        {
            var box = Place(triangles[i], place, toPixels, corners);
            if (!part.Touches(box) || IsSunny(corners, map.Around(box)))
                continue;
            sunny--;
            (triangles[i], triangles[sunny]) = (triangles[sunny], triangles[i]);
            hasChanged = true;
        }
        for (int i = sunny; i < triangles.Length; i++)
        {
            var box = Place(triangles[i], place, toPixels, corners);
            if (!part.Touches(box) || !IsSunny(corners, map.Around(box)))
                continue;
            (triangles[i], triangles[sunny]) = (triangles[sunny], triangles[i]);
            sunny++;
            hasChanged = true;
        }
        if (hasChanged)
            group.Mesh.Update(vertices);
        group.SunnyCount = sunny * 3;
    }

    /// <summary>Finds the corners of a triangle in pixels of the map, with their heights in metres. Returns the box around them.</summary>
    private static Bounds Place(in Triangle triangle, in Matrix4x4 place, in Matrix4x4 toPixels, Span<Vector3> corners)
    {
        corners[0] = Vector3.Transform(triangle.A.Position, place);
        corners[1] = Vector3.Transform(triangle.B.Position, place);
        corners[2] = Vector3.Transform(triangle.C.Position, place);
        foreach (ref var corner in corners)
            corner = Vector3.Transform(corner, toPixels) with { Z = corner.Y };
        return new Bounds(Vector3.Min(Vector3.Min(corners[0], corners[1]), corners[2]), Vector3.Max(Vector3.Max(corners[0], corners[1]), corners[2]));
    }

    private bool IsSunny(ReadOnlySpan<Vector3> corners, PixelArea area)
    {
        var up = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        if (up.Z == 0)
            return false;
        // The face's rise in metres per pixel of the map.
        var rise = new Vector2(-up.X, -up.Y) / up.Z;
        for (int y = area.Bottom; y < area.Top; y++)
        {
            var (left, right) = SpanBetween(corners, y - 1, y + 2);
            int first = Math.Max(area.Left, (int)left - 1), last = Math.Min(area.Right, (int)right + 2);
            float height = corners[0].Z + rise.Y * (y + .5f - corners[0].Y) + rise.X * (first + .5f - corners[0].X) + HeightTolerance;
            for (int x = first; x < last; x++, height += rise.X)
            {
                if (Heights[x, y] > height)
                    return false;
            }
        }
        return true;
    }

    /// <summary>Returns how far a triangle reaches to the left and right between two rows of the map, in pixels.</summary>
    private static (float Left, float Right) SpanBetween(ReadOnlySpan<Vector3> corners, float bottom, float top)
    {
        var (left, right) = (float.MaxValue, float.MinValue);
        for (int i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            if (a.Y > b.Y)
                (a, b) = (b, a);
            if (b.Y < bottom || a.Y > top)
                continue;
            float slope = b.Y > a.Y ? (b.X - a.X) / (b.Y - a.Y) : 0;
            float start = a.X + slope * Math.Max(bottom - a.Y, 0), end = b.X - slope * Math.Max(b.Y - top, 0);
            (left, right) = (MathF.Min(left, MathF.Min(start, end)), MathF.Max(right, MathF.Max(start, end)));
        }
        return (left, right);
    }

    private readonly record struct Triangle(MeshVertex A, MeshVertex B, MeshVertex C);
}
