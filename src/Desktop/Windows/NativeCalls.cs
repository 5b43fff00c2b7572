using System.Runtime.InteropServices;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Finds functions of OpenGL that the window library uses itself and does not offer.</summary>
internal static unsafe partial class NativeCalls
{
    /// <summary>0 where there is none.</summary>
    public static nint Find(string name)
    {
        if (OperatingSystem.IsWindows())
            return WindowsAddress(name) is var address and not 0 ? address : NativeLibrary.GetExport(NativeLibrary.Load("opengl32.dll"), name);
        // The window library keeps the functions that it has loaded in variables of these names.
        return NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out nint library) && NativeLibrary.TryGetExport(library, "glad_" + name, out nint variable)
            ? *(nint*)variable
            : 0;
    }

    [LibraryImport("opengl32.dll", EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint WindowsAddress(string name);
}
