using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Windows;
using Raylib_cs;

namespace Keepshore;

/// <summary>
/// Lets the picture of the loading screen fade out over the first frames of the game. The graphics card has it already, so this costs little.
/// </summary>
internal sealed class UiLoadingFast(StillScreen picture) : IWindowPart
{
    /// <summary>In seconds.</summary>
    private const float FadeTime = .35f;

    /// <summary>Maximum time that a frame counts, in seconds. The first ones may take longer.</summary>
    private const float MaxFrameTime = .05f;

    public void DrawOnScreen()
    {
        if (picture.Alpha <= 0)
            return;
        picture.DrawOnScreen();
        picture.Alpha -= MathF.Min(Raylib.GetFrameTime(), MaxFrameTime) / FadeTime;
        if (picture.Alpha <= 0)
            picture.Dispose();
    }
}
