using System.Numerics;
using Keepshore.Engine.Atmospheres;
using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>How far the shore is from each place of a sea, as a small texture made once.</summary>
internal sealed class ShoreMap : IDisposable
{
    private const int Size = 256;

    /// <summary>Farther out the sea looks the same everywhere.</summary>
    private const float Reach = 24;

    public unsafe ShoreMap(Sea sea)
    {
        Min = sea.Land.Min - new Vector2(Reach);
        Extent = sea.Land.Max + new Vector2(Reach) - Min;
        float[] distances = new float[Size * Size];
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
                distances[y * Size + x] = sea.ToShore(Min + new Vector2(x + .5f, y + .5f) / Size * Extent);
        });
        fixed (float* data = distances)
            Texture = Rlgl.LoadTexture(data, Size, Size, PixelFormat.UncompressedR32, 1);
        PixelTarget.Smooth(Texture);
    }

    public uint Texture { get; }

    public Vector2 Min { get; }

    public Vector2 Extent { get; }

    public void Dispose() => Rlgl.UnloadTexture(Texture);
}
