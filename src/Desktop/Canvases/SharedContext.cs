using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Skia's access to the window's OpenGL context, which the renderer uses as well.</summary>
internal sealed class SharedContext : IDisposable
{
    /// <summary>Size of a texture for letters, in bytes. Skia adds more of them when it needs to. One of the usual size takes long to clear.</summary>
    private const int GlyphTextureBytes = 1 << 20;

    /// <summary>Number of texture units whose state Skia may have changed. It uses only the first few.</summary>
    private const int Units = 8;

    private readonly GRGlInterface _gl = GRGlInterface.Create() ?? throw new InvalidOperationException("Skia does not support the OpenGL of this window");
    private GRBackendRenderTarget? _target;
    private SKSurface? _window;

    public SharedContext()
        => Gpu = GRContext.CreateGl(_gl, new GRContextOptions { AvoidStencilBuffers = true, GlyphCacheTextureMaximumBytes = GlyphTextureBytes })
            ?? throw new InvalidOperationException("Skia cannot use the OpenGL context of this window");

    public GRContext Gpu { get; }

    /// <summary>Executes the renderer's pending drawing and tells Skia that the state of the context may have changed.</summary>
    public void Begin()
    {
        Rlgl.DrawRenderBatchActive();
        Gpu.ResetContext();
    }

    /// <summary>Executes Skia's pending drawing and restores the state that other code expects.</summary>
    public void End()
    {
        Gpu.Flush(submit: true, synchronous: false);
        Gl.ResetSamplers(Units);
        Gl.DisableStencilTest();
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Returns the window itself as a surface to draw on.</summary>
    public SKSurface Window(int width, int height)
    {
        if (_window is not null && _target is { } target && target.Width == width && target.Height == height)
            return _window;
        _window?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, sampleCount: 0, stencilBits: 8, new GRGlFramebufferInfo(0, Gl.Rgba8));
        return _window = SKSurface.Create(Gpu, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    public void Dispose()
    {
        _window?.Dispose();
        _target?.Dispose();
        Gpu.Dispose();
        _gl.Dispose();
    }
}
