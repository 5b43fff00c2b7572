using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Worlds;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>The system's window, with the graphics resources that the loading screen and the game share. If no window can be opened, the program prints the reason and ends.</summary>
public sealed class NativeWindow : IDisposable
{
    private const int MinWidth = 640, MinHeight = 360;

    public NativeWindow(WindowOptions options)
    {
        Options = options;
        // Antialiasing has to be requested before the window opens, and is fast only on a graphics card.
        bool isSmooth = options.HasSmoothEdges && HasGraphicsCard;
        Open(isSmooth ? ConfigFlags.ResizableWindow | ConfigFlags.Msaa4xHint : ConfigFlags.ResizableWindow);
        if (isSmooth && Log.IsSoftwareRenderer)
        {
            // The system draws without a graphics card after all.
            Raylib.CloseWindow();
            Open(ConfigFlags.ResizableWindow);
        }
        // Without a graphics card, a large map would take much of the time of the start.
        Shadows = new ShadowTargets(Log.IsSoftwareRenderer ? 1024 : 1536);
        Skia = new SharedContext();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(MinWidth, MinHeight);
    }

    private static bool HasGraphicsCard => !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

    internal WindowOptions Options { get; }

    internal NativeLog Log { get; } = new();

    internal GpuPrograms Programs { get; } = new();

    internal ShadowTargets Shadows { get; }

    internal SharedContext Skia { get; }

    public void Dispose()
    {
        Skia.Dispose();
        Shadows.Dispose();
        Programs.Dispose();
        Raylib.CloseWindow();
    }

    private void Open(ConfigFlags flags)
    {
        // The library reports the renderer at this level.
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        // Otherwise the library would stop a minimized game, and a logout couldn't end it. A script waits, because it can take no pictures.
        Raylib.SetConfigFlags(Options.IsScripted ? flags : flags | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Options.Width, Options.Height, Options.Title);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }
}
