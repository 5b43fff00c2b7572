using System.Numerics;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// Finds the triangles of large solids, such as the ground, that are entirely in the sun. They are drawn without a look-up in the shadow map for
/// each pixel, which takes long without a graphics card.
/// </summary>
internal sealed unsafe class SunnyGround
{
    /// <summary>Minimum radius of a solid for which this is worth the effort, in metres.</summary>
    private const float MinRadius = 10;

    /// <summary>Height above a face up to which casters are ignored, in metres. It has to be less than the offset of the look-up in solid.vert.</summary>
    private const float HeightTolerance = .07f;

    private const int Red = 0x1903;

    private readonly delegate* unmanaged<int, int, int, int, int, int, float*, void> _read =
        (delegate* unmanaged<int, int, int, int, int, int, float*, void>)NativeCalls.Find("glReadPixels");

    /// <summary>Height in metres of the highest caster over each pixel of an area.</summary>
    private float[] _casterHeights = [];

    /// <summary>Processes one solid whose shadows have changed; more would delay the frame.</summary>
    public void Refresh(FigureSet figures, PixelTarget map, in Matrix4x4 toMap, Vector2 heightScale)
    {
        foreach (var group in figures.Groups)
        {
            if (_read is null || group.SunnyCount is not null || group.Figures is not [{ Radius: > MinRadius, Model.CastsShadow: true } figure])
                continue;
            Sort(group, figure, map, toMap * Matrix4x4.CreateScale(map.Size.X), heightScale);
            return;
        }
    }

    /// <summary>Moves the sunny triangles of a solid to the front.</summary>
    private void Sort(FigureGroup group, Figure figure, PixelTarget map, in Matrix4x4 toPixels, Vector2 heightScale)
    {
        var area = map.Area.Around(figure.Box.Placed(toPixels));
        int count = area.Width * area.Height;
        if (_casterHeights.Length < count)
            _casterHeights = new float[count];
        map.Begin();
        fixed (float* heights = _casterHeights)
            _read(area.Left, area.Bottom, area.Width, area.Height, Red, SolidMesh.FloatType, heights);
        PixelTarget.End();
        foreach (ref float height in _casterHeights.AsSpan(0, count))
            height = heightScale.X - MathF.Log2(height) / heightScale.Y;

        var vertices = group.Vertices;
        ref readonly var place = ref figure.Model.Transform.World;
        int sunny = 0;
        for (int i = 0; i < vertices.Length; i += 3)
        {
            var triangle = vertices.AsSpan(i, 3);
            if (!IsSunny(triangle, place, toPixels, area))
                continue;
            for (int corner = 0; corner < 3; corner++, sunny++)
                (triangle[corner], vertices[sunny]) = (vertices[sunny], triangle[corner]);
        }
        group.Mesh.Update(vertices);
        group.SunnyCount = sunny;
    }

    private bool IsSunny(ReadOnlySpan<MeshVertex> triangle, in Matrix4x4 place, in Matrix4x4 toPixels, PixelArea area)
    {
        Span<Vector3> corners = stackalloc Vector3[3];
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (int i = 0; i < corners.Length; i++)
        {
            var world = Vector3.Transform(triangle[i].Position, place);
            corners[i] = Vector3.Transform(world, toPixels) with { Z = world.Y };
            (low, high) = (Vector3.Min(low, corners[i]), Vector3.Max(high, corners[i]));
        }
        var up = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        if (up.Z == 0)
            return false;
        // The face's rise in metres per pixel of the map.
        var rise = new Vector2(-up.X, -up.Y) / up.Z;
        var part = area.Around(new Bounds(low, high));
        for (int y = part.Bottom; y < part.Top; y++)
        {
            var (left, right) = SpanBetween(corners, y - 1, y + 2);
            int first = Math.Max(part.Left, (int)left - 1), last = Math.Min(part.Right, (int)right + 2);
            float height = corners[0].Z + rise.Y * (y + .5f - corners[0].Y) + rise.X * (first + .5f - corners[0].X) + HeightTolerance;
            for (int x = first; x < last; x++, height += rise.X)
            {
                if (_casterHeights[(y - area.Bottom) * area.Width + x - area.Left] > height)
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
}
