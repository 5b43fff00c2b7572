using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Devices;

/// <summary>Connections to the X server. They are separate from the one that the window library uses.</summary>
internal static unsafe partial class X11
{
    private const string Library = "libX11.so.6";

    public static bool IsAvailable => OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _);

    [LibraryImport(Library)]
    public static partial nint XOpenDisplay(nint name);

    [LibraryImport(Library)]
    public static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    public static partial int XFlush(nint display);

    [LibraryImport(Library)]
    public static partial int XQueryKeymap(nint display, byte* keys);
}
