using System.Numerics;
using Keepshore.Desktop.Worlds;
using Keepshore.Engine;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Raylib_cs;
using SkiaSharp;

namespace Keepshore.Desktop.Canvases;

/// <summary>Draws the canvases on the screen and in the world. Unchanged ones are replayed from their recording or texture.</summary>
internal sealed class CanvasRenderer : IDisposable
{
    /// <summary>Minimum number of frames for which a hidden canvas keeps its recording or texture. Also the interval between two checks.</summary>
    private const int FramesToKeep = 600;

    /// <summary>Minimum time for which Skia keeps resources that it no longer uses, in milliseconds.</summary>
    private const long MillisecondsToKeep = 10_000;

    /// <summary>
    /// Share of its distance by which an upright canvas is drawn closer to the viewer, so that neither the ground nor flowers at its foot cover it.
    /// </summary>
    private const float UprightLift = .07f;

    private readonly GameLoop _loop;
    private readonly SharedContext _context;
    private readonly Fonts _fonts;
    private readonly TexturePainter _textures;
    private readonly CanvasPainter _painter;
    private readonly SKPaint _fade = new();
    private readonly Dictionary<Painting, ScreenCanvas> _screenCanvases = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Canvas, WorldCanvas> _worldCanvases = new(ReferenceEqualityComparer.Instance);
    private readonly List<(float Depth, Canvas Canvas)> _visible = [];
    private int _frame;

    public CanvasRenderer(GameLoop loop, Fonts fonts, SharedContext context, PictureBooth pictures)
    {
        (_loop, _fonts, _context) = (loop, fonts, context);
        _textures = new TexturePainter(_context, pictures);
        _painter = new CanvasPainter(_fonts, _textures, loop.Log);
    }

    /// <summary>Updates the textures. Called before anything is drawn on the screen.</summary>
    public void Prepare()
    {
        _frame++;
        _loop.Canvases.Paint();
        var (width, height) = (Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        for (int i = 0; i < _loop.Canvases.ScreenPaintings.Count; i++)
        {
            var painting = _loop.Canvases.ScreenPaintings[i];
            if (!_screenCanvases.TryGetValue(painting, out var canvas))
                _screenCanvases.Add(painting, canvas = new ScreenCanvas(_context, _fonts));
            canvas.LastShown = _frame;
            canvas.Refresh(_painter, painting, width, height);
        }
        PrepareWorld(_loop.Cameras.View);
        if (_frame % FramesToKeep == 0)
            FreeUnused();
    }

    /// <summary>Draws the canvases that solids of the world can hide.</summary>
    public void DrawInWorld(View view) => DrawWorld(view, isInFront: false);

    /// <summary>Draws the canvases that nothing in the world may hide or tint.</summary>
    public void DrawInFront(View view)
    {
        Rlgl.DisableDepthTest();
        DrawWorld(view, isInFront: true);
    }

    public void DrawOnScreen()
    {
        SKSurface? surface = null;
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        for (int i = 0; i < _loop.Canvases.ScreenPaintings.Count; i++)
        {
            var painting = _loop.Canvases.ScreenPaintings[i];
            var canvas = _screenCanvases[painting];
            if (canvas.IsCached)
            {
                if (surface is not null)
                    EndSkia();
                surface = null;
                canvas.Draw(painting.Alpha);
                continue;
            }
            if (surface is null)
            {
                _context.Begin();
                surface = _context.Window(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            }
            canvas.Play(surface.Canvas, painting, _fade);
        }
        if (surface is not null)
            _context.End();
    }

    public void Dispose()
    {
        foreach (var canvas in _screenCanvases.Values)
            canvas.Dispose();
        foreach (var canvas in _worldCanvases.Values)
            canvas.Dispose();
        _fade.Dispose();
        _painter.Dispose();
        _textures.Dispose();
    }

    private void DrawWorld(View view, bool isInFront)
    {
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var (_, canvas) in _visible)
        {
            if (canvas.IsInFront != isInFront)
                continue;
            canvas.Rect.GetCorners(canvas.PaintedArea, corners);
            if (canvas.FacesViewer)
                BringNearer(view.Position, corners);
            _worldCanvases[canvas].Draw(corners);
        }
        Rlgl.DrawRenderBatchActive();
    }

    /// <summary>Moves the corners towards the viewer. On the screen they stay in the same place.</summary>
    private static void BringNearer(Vector3 viewer, Span<Vector3> corners)
    {
        foreach (ref var corner in corners)
            corner = Vector3.Lerp(corner, viewer, UprightLift);
    }

    /// <summary>Updates the textures of all visible canvases in the world, and sorts them from far to near.</summary>
    private void PrepareWorld(View view)
    {
        _visible.Clear();
        for (int i = 0; i < _loop.Canvases.InWorld.Count; i++)
        {
            var canvas = _loop.Canvases.InWorld[i];
            _visible.Add((Vector3.Dot(canvas.Rect.Centre - view.Position, view.Forward) - canvas.Order, canvas));
            var texture = _worldCanvases.GetOrAdd(canvas, static _ => new WorldCanvas());
            texture.LastShown = _frame;
            texture.Refresh(_context, _painter, canvas);
        }
        _visible.Sort(static (a, b) => b.Depth.CompareTo(a.Depth));
    }

    private void EndSkia()
    {
        _context.End();
        DrawState.Flat(_loop.Screen.Size);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    private void FreeUnused()
    {
        // Otherwise Skia keeps its masks and images until its whole memory limit is used.
        _context.Gpu.PurgeUnusedResources(MillisecondsToKeep);
        foreach (var (painting, canvas) in _screenCanvases)
        {
            if (_frame - canvas.LastShown >= FramesToKeep && _screenCanvases.Remove(painting))
                canvas.Dispose();
        }
        foreach (var (canvas, texture) in _worldCanvases)
        {
            if (_frame - texture.LastShown >= FramesToKeep && _worldCanvases.Remove(canvas))
                texture.Dispose();
        }
    }
}
