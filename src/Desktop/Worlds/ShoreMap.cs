using System.Numerics;
using Keepshore.Engine.Atmospheres;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>
/// A small texture with the distance to the shore in red, and in green how open the water is, from 0 to 1; and the water as a mesh without the
/// land. Both are made once for each sea.
/// </summary>
internal sealed unsafe class ShoreMap : IDisposable
{
    private const int Size = 256;

    /// <summary>Side of a square of the mesh, in pixels of the texture.</summary>
    private const int Square = 16;

    /// <summary>Distance from the land up to which the texture reaches, in metres. Beyond it, the sea looks the same everywhere.</summary>
    private const float Reach = 24;

    /// <summary>Distance by which the mesh extends beyond the texture, in metres; farther than any view.</summary>
    private const float Horizon = 1000;

    /// <summary>Distance to the shore at which land is certainly above the water, in metres. It is negative on land.</summary>
    private const float Inland = -1;

    /// <summary>Distance up to which water counts as the surroundings of a place, and to the shore that open water has there, in metres.</summary>
    private const float Surroundings = 7, OpenWidth = 6;

    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly uint _corners;
    private readonly int _count;

    public ShoreMap(Sea sea)
    {
        Min = sea.Land.Min - new Vector2(Reach);
        Extent = sea.Land.Max + new Vector2(Reach) - Min;
        float[] distances = new float[Size * Size];
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
                distances[y * Size + x] = sea.ToShore(Min + new Vector2(x + .5f, y + .5f) / Size * Extent);
        });
        float[] widths = FindWidths(distances);
        var pixels = new Vector3[distances.Length];
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = new Vector3(distances[i], widths[i] >= OpenWidth ? 1 : 0, 0);
        fixed (Vector3* data = pixels)
            Texture = Rlgl.LoadTexture(data, Size, Size, PixelFormat.UncompressedR32G32B32, 1);
        PixelTarget.Smooth(Texture);

        var corners = Cover(distances);
        _count = corners.Count;
        Rlgl.EnableVertexArray(_array);
        fixed (Vector2* data = corners.ToArray())
            _corners = Rlgl.LoadVertexBuffer(data, _count * sizeof(Vector2), false);
        Rlgl.SetVertexAttribute(0, 2, Gl.Float, false, sizeof(Vector2), 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }

    public uint Texture { get; }
    public Vector2 Min { get; }
    public Vector2 Extent { get; }

    /// <summary>Draws the water with the current program.</summary>
    public void Draw()
    {
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, _count);
        Rlgl.DisableVertexArray();
    }

    public void Dispose()
    {
        Rlgl.UnloadTexture(Texture);
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_corners);
    }

    /// <summary>Returns for each pixel the largest distance to the shore in its surroundings, which is small in a pond or a bay.</summary>
    private float[] FindWidths(float[] distances)
    {
        var (rows, widths) = (new float[Size * Size], new float[Size * Size]);
        int reachX = (int)(Surroundings / Extent.X * Size), reachY = (int)(Surroundings / Extent.Y * Size);
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
                rows[y * Size + x] = MaxOf(distances, y * Size, 1, x, reachX);
        });
        Parallel.For(0, Size, x =>
        {
            for (int y = 0; y < Size; y++)
                widths[y * Size + x] = MaxOf(rows, x, Size, y, reachY);
        });
        return widths;
    }

    /// <summary>Returns the maximum of a part of a row or a column.</summary>
    private static float MaxOf(float[] values, int start, int step, int middle, int reach)
    {
        float max = float.MinValue;
        for (int i = Math.Max(0, middle - reach); i <= Math.Min(Size - 1, middle + reach); i++)
            max = MathF.Max(max, values[start + i * step]);
        return max;
    }

    /// <summary>Makes two triangles for each square with water in it. Those at the edge extend to the horizon.</summary>
    private List<Vector2> Cover(float[] distances)
    {
        var corners = new List<Vector2>();
        for (int y = 0; y < Size; y += Square)
        {
            for (int x = 0; x < Size; x += Square)
            {
                if (!HasWater(distances, x, y))
                    continue;
                Vector2 a = Corner(x, y), b = Corner(x, y + Square), c = Corner(x + Square, y + Square), d = Corner(x + Square, y);
                corners.AddRange([a, b, c, a, c, d]);
            }
        }
        return corners;
    }

    private static bool HasWater(float[] distances, int left, int bottom)
    {
        for (int y = bottom; y < bottom + Square; y++)
        {
            for (int x = left; x < left + Square; x++)
            {
                if (distances[y * Size + x] > Inland)
                    return true;
            }
        }
        return false;
    }

    private Vector2 Corner(int x, int y) => new(GridLine(x, Min.X, Extent.X), GridLine(y, Min.Y, Extent.Y));

    private static float GridLine(int pixel, float min, float extent) => pixel switch
    {
        0 => min - Horizon,
        Size => min + extent + Horizon,
        _ => min + extent * pixel / Size,
    };
}
