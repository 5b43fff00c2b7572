using Raylib_cs;

namespace Keepshore.Desktop.Worlds;

/// <summary>The textures of the shadow map. The loading screen and the game use the same ones, because some drivers need long to make them.</summary>
internal sealed class ShadowTargets : IDisposable
{
    /// <summary>Width and height of the map, in pixels.</summary>
    public const int Size = 1536;

    public PixelTarget Sharp { get; } = new(Size, Size, PixelFormat.UncompressedR32, hasDepth: false);

    public PixelTarget Soft { get; } = new(Size, Size, PixelFormat.UncompressedR32, hasDepth: false);

    public void Dispose()
    {
        Sharp.Dispose();
        Soft.Dispose();
    }
}
