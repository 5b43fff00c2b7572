using System.Runtime.InteropServices;

namespace Keepshore.Desktop.Devices;

/// <summary>Calls for connections to the X server, separate from that of the window library.</summary>
internal static partial class X11
{
    private const string Library = "libX11.so.6";

    public static bool IsAvailable => OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Library, out _);

    [LibraryImport(Library)]
    public static partial nint XOpenDisplay(nint name);

    [LibraryImport(Library)]
    public static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    public static partial int XFlush(nint display);
}
