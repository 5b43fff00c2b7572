using System.Runtime.InteropServices;
using Raylib_cs;

namespace Keepshore.Desktop.Canvases;

/// <summary>Takes back what Skia leaves set in OpenGL and the window's own drawing never sets, so that it would spoil all that follows.</summary>
internal sealed unsafe partial class StateReset
{
    private const int StencilTest = 0x0B90;

    /// <summary>Skia samples from the first few units only.</summary>
    private const int Units = 8;

    private readonly delegate* unmanaged<uint, uint, void> _bindSampler = (delegate* unmanaged<uint, uint, void>)Find("glBindSampler");
    private readonly delegate* unmanaged<int, void> _disable = (delegate* unmanaged<int, void>)Find("glDisable");

    public void Run()
    {
        if (_bindSampler is not null)
        {
            for (uint unit = 0; unit < Units; unit++)
                _bindSampler(unit, 0);
        }
        if (_disable is not null)
            _disable(StencilTest);
        Rlgl.DisableFramebuffer();
    }

    private static nint Find(string name)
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
