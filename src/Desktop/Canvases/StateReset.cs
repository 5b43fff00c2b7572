using Keepshore.Desktop.Windows;
using Raylib_cs;

namespace Keepshore.Desktop.Canvases;

/// <summary>Resets the OpenGL state that Skia changes and the renderer relies on.</summary>
internal sealed unsafe class StateReset
{
    private const int StencilTest = 0x0B90;

    /// <summary>Number of texture units to reset; Skia uses only the first few.</summary>
    private const int Units = 8;

    private readonly delegate* unmanaged<uint, uint, void> _bindSampler = (delegate* unmanaged<uint, uint, void>)NativeCalls.Find("glBindSampler");
    private readonly delegate* unmanaged<int, void> _disable = (delegate* unmanaged<int, void>)NativeCalls.Find("glDisable");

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
}
