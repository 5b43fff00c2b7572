using System.Runtime.InteropServices;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Finds OpenGL functions that the window library doesn't expose.</summary>
internal static unsafe partial class NativeCalls
{
    public static nint Find(string name)
    {
        if (OperatingSystem.IsWindows())
            return WindowsAddress(name) is var address and not 0 ? address : NativeLibrary.GetExport(NativeLibrary.Load("opengl32.dll"), name);
        // The window library stores its loaded functions in variables with these names.
        return NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out nint library) && NativeLibrary.TryGetExport(library, "glad_" + name, out nint variable)
            ? *(nint*)variable
            : 0;
    }

    [LibraryImport("opengl32.dll", EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint WindowsAddress(string name);
}
