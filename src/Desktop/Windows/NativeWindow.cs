using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Worlds;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>The system's window, with nothing in it. Where none can be had, the program says so and ends.</summary>
public sealed class NativeWindow : IDisposable
{
    private const int SmallestWidth = 640, SmallestHeight = 360;

    public NativeWindow(WindowOptions options)
    {
        Options = options;
        // Smooth edges must be asked for before the window opens, and only a graphics card gives them for little.
        bool isSmooth = options.HasSmoothEdges && HasGraphicsCard;
        Open(isSmooth ? ConfigFlags.ResizableWindow | ConfigFlags.Msaa4xHint : ConfigFlags.ResizableWindow);
        if (isSmooth && Log.IsSoftwareRenderer)
        {
            // There is a card, but the system does not draw with it.
            Raylib.CloseWindow();
            Open(ConfigFlags.ResizableWindow);
        }
        Skia = new SharedContext();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
    }

    private static bool HasGraphicsCard => !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");

    internal WindowOptions Options { get; }

    internal NativeLog Log { get; } = new();

    internal GpuPrograms Programs { get; } = new();

    internal SharedContext Skia { get; }

    public void Dispose()
    {
        Skia.Dispose();
        Programs.Dispose();
        Raylib.CloseWindow();
    }

    private void Open(ConfigFlags flags)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(Options.Width, Options.Height, Options.Title);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }
}
