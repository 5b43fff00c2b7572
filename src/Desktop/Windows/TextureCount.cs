using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Counts the textures on the graphics card, to find those that were never freed.</summary>
public static unsafe class TextureCount
{
    public static int Now
    {
        get
        {
            // Drivers usually assign names in ascending order, so a new one is higher than all others.
            uint last = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.UnloadTexture(last);
            int count = 0;
            for (uint name = 1; name < last; name++)
                count += Gl.IsTexture(name) ? 1 : 0;
            return count;
        }
    }
}
