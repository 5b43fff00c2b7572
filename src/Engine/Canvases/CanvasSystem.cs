using System.Numerics;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>Lays out the canvases and says what to draw for them.</summary>
public sealed class CanvasSystem
{
    private readonly LiveSet<Canvas> _canvases;
    private readonly List<Canvas> _onScreen = [];
    private readonly List<Canvas> _inWorld = [];
    private readonly List<Painting> _paintings = [];
    private readonly Log _log;

    public CanvasSystem(Scene scene, Screen screen, Log log)
    {
        Screen = screen;
        _log = log;
        _canvases = scene.Live<Canvas>();
        _canvases.Added += canvas => canvas.System = this;
    }

    public Screen Screen { get; }

    /// <summary>How text is measured. The window gives its own before the first canvas is laid out.</summary>
    public ITextRuler Ruler { get; set; } = new PlainRuler();

    /// <summary>The canvases in the world that can be drawn. Each has its painting, its corners and the size of its texture.</summary>
    public IReadOnlyList<Canvas> InWorld => _inWorld;

    /// <summary>What to draw on the screen, from back to front.</summary>
    public IReadOnlyList<Painting> OnScreen => _paintings;

    /// <summary>Once a frame, before drawing: lays out and paints whatever changed.</summary>
    public void Paint()
    {
        Sort();
        foreach (var canvas in _inWorld)
        {
            canvas.Layout();
            canvas.PaintInWorld();
        }
        _paintings.Clear();
        var toWindow = new Matrix3x2(1, 0, 0, -1, 0, Screen.Size.Y);
        foreach (var canvas in _onScreen)
        {
            canvas.Layout();
            canvas.Collect(_paintings, toWindow, 1);
        }
    }

    internal void Guard(Component owner, Action<Component> callback)
    {
        try
        {
            callback(owner);
        }
        catch (Exception e)
        {
            _log.Exception(owner, e);
        }
    }

    private void Sort()
    {
        _onScreen.Clear();
        _inWorld.Clear();
        foreach (var canvas in _canvases)
        {
            if (!canvas.Enabled || canvas.Rect.Root != canvas)
                continue;
            if (canvas.IsInWorld)
            {
                _inWorld.Add(canvas);
                continue;
            }
            int at = _onScreen.Count;
            while (at > 0 && _onScreen[at - 1].Order > canvas.Order)
                at--;
            _onScreen.Insert(at, canvas);
        }
    }
}
