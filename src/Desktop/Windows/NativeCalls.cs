using System.Runtime.InteropServices;
using Raylib_cs;

namespace Keepshore.Desktop.Windows;

/// <summary>Finds OpenGL functions that the window library doesn't expose.</summary>
internal static unsafe partial class NativeCalls
{
    /// <summary>Returns the address of a function, or 0 if there is none.</summary>
    public static nint Find(string name)
    {
        if (OperatingSystem.IsWindows())
        {
            nint address = WindowsAddress(name);
            // For an unknown function, some drivers return -1, 1, 2 or 3 instead of 0. They know none of OpenGL 1.1, which only the system's library has.
            return address is < -1 or > 3 || NativeLibrary.TryGetExport(NativeLibrary.Load("opengl32.dll"), name, out address) ? address : 0;
        }
        // The window library stores its loaded functions in variables with these names.
        return NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, null, out nint library)
            && NativeLibrary.TryGetExport(library, "glad_" + name, out nint variable)
            ? *(nint*)variable
            : 0;
    }

    /// <summary>Returns a text about the driver of the open window, or an empty one.</summary>
    public static string Describe(uint name)
    {
        var read = (delegate* unmanaged<uint, nint>)Find("glGetString");
        return read is null ? "" : Marshal.PtrToStringUTF8(read(name)) ?? "";
    }

    [LibraryImport("opengl32.dll", EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint WindowsAddress(string name);
}
