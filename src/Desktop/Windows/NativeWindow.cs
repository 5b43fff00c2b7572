using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>The system's window, with nothing in it. Where none can be had, the program says so and ends.</summary>
public sealed class NativeWindow : IDisposable
{
    private const int SmallestWidth = 640, SmallestHeight = 360;

    public NativeWindow(WindowOptions options)
    {
        Options = options;
        Open(ConfigFlags.ResizableWindow | ConfigFlags.HiddenWindow);
        if (!Log.IsSoftwareRenderer)
        {
            // Smooth edges must be asked for before the window opens, and only a graphics card gives them for little.
            Raylib.CloseWindow();
            Open(ConfigFlags.ResizableWindow | ConfigFlags.Msaa4xHint);
        }
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
    }

    internal WindowOptions Options { get; }

    internal NativeLog Log { get; } = new();

    public void Dispose() => Raylib.CloseWindow();

    private void Open(ConfigFlags flags)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Info);
        Raylib.SetConfigFlags(flags);
        Raylib.InitWindow(Options.Width, Options.Height, Options.Title);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }
}
