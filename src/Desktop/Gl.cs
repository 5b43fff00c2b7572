using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Keepshore.Desktop;

/// <summary>The functions and constants of OpenGL that the window library doesn't expose. The functions need an open window.</summary>
internal static unsafe partial class Gl
{
    public const int Byte = 0x1400, UnsignedByte = 0x1401, Float = 0x1406;

    /// <summary>Kinds and formats of textures.</summary>
    public const uint Texture2D = 0x0DE1, Rgba8 = 0x8058;

    /// <summary>Settings of a texture.</summary>
    public const int MagnifyFilter = 0x2800, MinifyFilter = 0x2801, WrapAcross = 0x2802, WrapUp = 0x2803;

    /// <summary>Values of these settings.</summary>
    public const int Linear = 0x2601, LinearWithMipmaps = 0x2703, ClampToEdge = 0x812F;

    /// <summary>A factor and two equations for blending.</summary>
    public const int One = 1, Minimum = 0x8007, Maximum = 0x8008;

    /// <summary>Tests of the depth.</summary>
    public const uint Greater = 0x0204, LessOrEqual = 0x0203;

    private const uint Renderer = 0x1F01, Version = 0x1F02;
    private const int Red = 0x1903, StencilTest = 0x0B90;

    /// <summary>The library that has all functions, or on Windows the old ones.</summary>
    private static readonly nint Library = NativeLibrary.Load(OperatingSystem.IsWindows() ? "opengl32.dll" : "raylib", typeof(Raylib).Assembly, null);

    /// <summary>The variables in which the window library stores the functions that it has loaded, by their names.</summary>
    private static readonly ConcurrentDictionary<string, nint> Variables = [];

    /// <summary>The graphics card and the version of its driver.</summary>
    public static string Graphics
    {
        get
        {
            var read = (delegate* unmanaged<uint, nint>)Find("glGetString");
            return $"{Marshal.PtrToStringUTF8(read(Renderer))}, {Marshal.PtrToStringUTF8(read(Version))}";
        }
    }

    public static bool IsTexture(uint id) => ((delegate* unmanaged<uint, byte>)Find("glIsTexture"))(id) != 0;

    public static void SetDepthTest(uint test) => ((delegate* unmanaged<uint, void>)Find("glDepthFunc"))(test);

    public static void DisableStencilTest() => ((delegate* unmanaged<int, void>)Find("glDisable"))(StencilTest);

    /// <summary>Lets the first texture units use the filters of their textures again.</summary>
    public static void ResetSamplers(uint units)
    {
        var bind = (delegate* unmanaged<uint, uint, void>)Find("glBindSampler");
        for (uint unit = 0; unit < units; unit++)
            bind(unit, 0);
    }

    /// <summary>Copies the red values of the active framebuffer, row by row from the bottom.</summary>
    public static void ReadRed(int left, int bottom, int width, int height, Span<float> pixels)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(pixels.Length, width * height);
        fixed (float* first = pixels)
            ((delegate* unmanaged<int, int, int, int, int, int, float*, void>)Find("glReadPixels"))(left, bottom, width, height, Red, Float, first);
    }

    /// <summary>Returns the address of a function. It may be another one for the next window, so it isn't kept.</summary>
    private static nint Find(string name)
    {
        if (!OperatingSystem.IsWindows())
            return *(nint*)Variables.GetOrAdd(name, static name => NativeLibrary.GetExport(Library, "glad_" + name));
        nint address = WindowsAddress(name);
        // Drivers know none of the functions of OpenGL 1.1. For these, some return -1, 1, 2 or 3 instead of 0.
        return address is < -1 or > 3 ? address : NativeLibrary.GetExport(Library, name);
    }

    [LibraryImport("opengl32.dll", EntryPoint = "wglGetProcAddress", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint WindowsAddress(string name);
}
