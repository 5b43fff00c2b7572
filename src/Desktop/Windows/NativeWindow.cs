using System.Numerics;
using Keepshore.Desktop.Canvases;
using Keepshore.Desktop.Worlds;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>
/// The system's window, with the graphics resources that the loading screen and the game share. If no window can be opened, the program prints the reason
/// and ends.
/// </summary>
public sealed class NativeWindow : IDisposable
{
    private const int MinWidth = 640, MinHeight = 360;

    /// <summary>Part of the screen's height that a fitted window takes. The rest is for its title bar and the system's own bars.</summary>
    private const float FittedHeight = .8f;

    /// <summary>Parts of the names of renderers that need no graphics card.</summary>
    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "GDI Generic"];

    public NativeWindow(WindowOptions options)
    {
        Options = options;
        // Antialiasing has to be requested before the window opens, and is fast only on a graphics card.
        bool isSmooth = options.HasSmoothEdges && HasGraphicsCard;
        Open(isSmooth ? ConfigFlags.ResizableWindow | ConfigFlags.Msaa4xHint : ConfigFlags.ResizableWindow);
        if (isSmooth && IsSoftwareRenderer)
        {
            // The system draws without a graphics card after all.
            Raylib.CloseWindow();
            Open(ConfigFlags.ResizableWindow);
        }
        // Without a graphics card, a large map would take much of the time of the start.
        Shadows = new ShadowTargets(IsSoftwareRenderer ? 1024 : 1536);
        Skia = new SharedContext();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(MinWidth, MinHeight);
        if (options.FitsScreen)
            FitScreen();
    }

    private static bool HasGraphicsCard => !OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl");
    private bool IsSoftwareRenderer => SoftwareRenderers.Any(name => Graphics.Contains(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>The graphics card and the version of its driver.</summary>
    internal string Graphics { get; private set; } = "";

    internal WindowOptions Options { get; }
    internal NativeLog Log { get; } = new();
    internal GpuPrograms Programs { get; } = new();
    internal ShadowTargets Shadows { get; }
    internal SharedContext Skia { get; }

    /// <summary>Returns the largest size of the same shape that leaves room for the bars, or the wanted one if it does.</summary>
    internal static Vector2 Fit(Vector2 wanted, Vector2 screen)
        => Vector2.Round(wanted * MathF.Min(1, MathF.Min(screen.X / wanted.X, screen.Y * FittedHeight / wanted.Y)));

    public void Dispose()
    {
        Skia.Dispose();
        Shadows.Dispose();
        Programs.Dispose();
        Raylib.CloseWindow();
    }

    private void Open(ConfigFlags flags)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Otherwise the library would stop a minimized game, and a logout couldn't end it. A script waits, because it can take no pictures.
        Raylib.SetConfigFlags(Options.IsScripted ? flags : flags | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Options.Width, Options.Height, Options.Title);
        Graphics = Gl.Graphics;
        // Some systems show no icon, and warn about it.
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        if (Options.Icon.Length > 0)
            SetIcon();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    }

    /// <summary>
    /// The window library centres the drawing area only. On a small screen, the title bar would lie above the edge, and the window could be neither moved
    /// nor closed.
    /// </summary>
    private void FitScreen()
    {
        int monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        var wanted = new Vector2(Options.Width, Options.Height);
        var size = Fit(wanted, screen);
        if (size == wanted || screen == default)
            return;
        var place = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)place.X, (int)place.Y);
    }

    /// <summary>Sets the icon in several sizes, because systems scale it badly.</summary>
    private unsafe void SetIcon()
    {
        ReadOnlySpan<int> smallerSizes = [64, 48, 32, 16];
        var icons = stackalloc Image[smallerSizes.Length + 1];
        icons[0] = Raylib.LoadImage(Options.Icon);
        if (!Raylib.IsImageValid(icons[0]))
            return;
        Raylib.ImageFormat(&icons[0], PixelFormat.UncompressedR8G8B8A8);
        for (int i = 0; i < smallerSizes.Length; i++)
        {
            icons[i + 1] = Raylib.ImageCopy(icons[0]);
            Raylib.ImageResize(&icons[i + 1], smallerSizes[i], smallerSizes[i]);
        }
        Raylib.SetWindowIcons(icons, smallerSizes.Length + 1);
        for (int i = 0; i <= smallerSizes.Length; i++)
            Raylib.UnloadImage(icons[i]);
    }
}
