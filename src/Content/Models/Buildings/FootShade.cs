using System.Runtime.CompilerServices;

namespace Keepshore.Content.Models.Buildings;

/// <summary>
/// Darkens the ground along walls: a low slope at their feet, which no camera draws, throws a shadow. The sun's shadows are drawn only where something has
/// changed, so this costs nothing in most frames.
/// </summary>
public static class FootShade
{
    /// <summary>Distance from the wall at which the ground has its normal brightness, in metres.</summary>
    private const float Reach = .45f;

    /// <summary>Height of the slope at the wall, in metres. A higher slope makes the ground darker.</summary>
    private const float Height = .3f;

    /// <summary>Maximum height of the lower edge of a wall that stands on the ground, in metres.</summary>
    private const float MaxFootHeight = .12f;

    /// <summary>Minimum length of a wall that gets a slope, in metres.</summary>
    private const float MinLength = .2f;

    private static readonly ConditionalWeakTable<Solid, Solid> Slopes = [];

    /// <summary>Returns the slope of a building's solid, to be placed where the solid stands.</summary>
    public static SceneObject For(Solid building)
        => new("FootShade", new Model(Slopes.GetValue(building, Build)) { CastsShadow = true }) { Layer = Layers.None };

    private static Solid Build(Solid building)
    {
        var shade = new SolidBuilder();
        var vertices = building.Vertices;
        for (int i = 0; i < vertices.Length; i += 3)
        {
            var normal = vertices[i].Normal with { Y = 0 };
            if (normal.Length() < .7f)
                continue;
            for (int corner = 0; corner < 3; corner++)
            {
                Vector3 start = vertices[i + corner].Position, end = vertices[i + (corner + 1) % 3].Position;
                if (start.Y > MaxFootHeight || end.Y > MaxFootHeight)
                    continue;
                start.Y = end.Y = 0;
                if (Vector3.Distance(start, end) > MinLength)
                    AddSlope(shade, start, end, Vector3.Normalize(normal) * Reach);
            }
        }
        return shade.Build($"{building.Name}Foot");
    }

    /// <summary>Adds a slope from a wall down to the ground, and round both ends of the wall.</summary>
    private static void AddSlope(SolidBuilder shade, Vector3 start, Vector3 end, Vector3 outward)
    {
        var along = Vector3.Normalize(end - start) * Reach;
        var high = new Vector3(0, Height, 0);
        ReadOnlySpan<Vector3> edge = [start - along, start + (outward - along) * .7f, start + outward, end + outward, end + (outward + along) * .7f,
            end + along];
        for (int i = 1; i < edge.Length; i++)
            AddFace(shade, (i <= 2 ? start : end) + high, edge[i - 1], edge[i]);
        AddFace(shade, start + high, edge[2], end + high);
    }

    /// <summary>Adds a triangle that faces up.</summary>
    private static void AddFace(SolidBuilder shade, Vector3 a, Vector3 b, Vector3 c)
    {
        bool isUp = Vector3.Cross(b - a, c - a).Y > 0;
        shade.Triangle(a, isUp ? b : c, isUp ? c : b, Colour.Black);
    }
}
