using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>The textures of the shadow map. The loading screen and the game use the same ones, because some drivers need long to make them.</summary>
/// <param name="size">Width and height of the map, in pixels.</param>
internal sealed class ShadowTargets(int size) : IDisposable
{
    public PixelTarget Sharp { get; } = new(size, size, PixelFormat.UncompressedR32, hasDepth: false);
    public PixelTarget Soft { get; } = new(size, size, PixelFormat.UncompressedR32, hasDepth: false);

    public void Dispose()
    {
        Sharp.Dispose();
        Soft.Dispose();
    }
}
