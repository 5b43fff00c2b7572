using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Skia's side of the window's one OpenGL context.</summary>
internal sealed class SharedContext : IDisposable
{
    public const uint Texture2D = 0x0DE1, Rgba8 = 0x8058;

    private readonly GRGlInterface _gl = GRGlInterface.Create() ?? throw new InvalidOperationException("The window has no OpenGL that Skia knows");
    private readonly StateReset _reset = new();
    private GRBackendRenderTarget? _target;
    private SKSurface? _window;

    public SharedContext() => Gpu = GRContext.CreateGl(_gl, new GRContextOptions { AvoidStencilBuffers = true }) ?? throw new InvalidOperationException("Skia cannot share the window's OpenGL");

    public GRContext Gpu { get; }

    /// <summary>To be called before Skia draws: others have used the context since.</summary>
    public void Take()
    {
        Rlgl.DrawRenderBatchActive();
        Gpu.ResetContext();
    }

    /// <summary>To be called after it: draws what Skia has put off, and leaves the context as others expect it.</summary>
    public void Give()
    {
        Gpu.Flush(true, false);
        _reset.Run();
    }

    /// <summary>The window itself, as a surface to draw on.</summary>
    public SKSurface Window(int width, int height)
    {
        if (_window is not null && _target is { } target && target.Width == width && target.Height == height)
            return _window;
        _window?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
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
