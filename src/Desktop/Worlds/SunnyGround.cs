using System.Numerics;
using Keepshore.Desktop.Windows;
using Keepshore.Engine.Solids;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// Finds the triangles of the ground that are entirely in the sun. They are drawn without a look-up in the sun map for each pixel:
/// without a graphics card, these look-ups would take a third of a frame.
/// </summary>
internal sealed unsafe class SunnyGround
{
    /// <summary>Minimum radius of a solid for which this is worth the effort, in metres.</summary>
    private const float MinRadius = 10;

    /// <summary>Height above a face up to which casters are ignored, in metres. It has to be less than the offset of the look-up in solid.vert.</summary>
    private const float HeightTolerance = .04f;

    private const int Red = 0x1903;

    private readonly delegate* unmanaged<int, int, int, int, int, int, float*, void> _read =
        (delegate* unmanaged<int, int, int, int, int, int, float*, void>)NativeCalls.Find("glReadPixels");
    private float[] _reach = [];

    /// <summary>Processes one solid whose shadows have changed; more would delay the frame.</summary>
    public void Refresh(FigureSet figures, PixelTarget map, in Matrix4x4 toMap, Vector2 heights)
    {
        foreach (var group in figures.Groups)
        {
            if (_read is null || group.Sunny is not null || group.Figures is not [{ Radius: > MinRadius, Model.IsStill: true } figure])
                continue;
            Sort(group, figure, map, toMap * Matrix4x4.CreateScale(map.Size.X), heights);
            return;
        }
    }

    /// <summary>Moves the sunny triangles of a solid to the front.</summary>
    private void Sort(FigureGroup group, Figure figure, PixelTarget map, in Matrix4x4 toPixels, Vector2 heights)
    {
        var area = map.Area.Around(figure.Box.Placed(toPixels));
        if (_reach.Length < area.Width * area.Height)
            _reach = new float[area.Width * area.Height];
        map.Begin();
        fixed (float* reach = _reach)
            _read(area.Left, area.Bottom, area.Width, area.Height, Red, SolidMesh.FloatType, reach);
        PixelTarget.End();

        var vertices = group.Vertices;
        ref readonly var place = ref figure.Model.Transform.World;
        int sunny = 0;
        for (int i = 0; i < vertices.Length; i += 3)
        {
            var triangle = vertices.AsSpan(i, 3);
            if (!IsSunny(triangle, place, toPixels, heights, area))
                continue;
            for (int corner = 0; corner < 3; corner++, sunny++)
                (triangle[corner], vertices[sunny]) = (vertices[sunny], triangle[corner]);
        }
        group.Mesh.Update(vertices);
        group.Sunny = sunny;
    }

    private bool IsSunny(ReadOnlySpan<MeshVertex> triangle, in Matrix4x4 place, in Matrix4x4 toPixels, Vector2 heights, PixelArea area)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (ref readonly var corner in triangle)
        {
            var world = Vector3.Transform(corner.Position, place);
            var at = Vector3.Transform(world, toPixels) with { Z = world.Y };
            (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
        }
        float shaded = float.Exp2((heights.X - low.Z - HeightTolerance) * heights.Y);
        var part = area.Around(new Bounds(low, high));
        for (int y = part.Bottom; y < part.Top; y++)
        {
            if (_reach.AsSpan((y - area.Bottom) * area.Width + part.Left - area.Left, part.Width).ContainsAnyInRange(0, shaded))
                return false;
        }
        return true;
    }
}
