using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;

namespace Keepshore.Game.Ui;

/// <summary>Knows what panels and buttons cover of the screen, for all that shows something in the world behind them.</summary>
public sealed class ScreenPanels(CanvasSystem canvases, IUiCanvasProvider ui, Clock clock)
{
    /// <summary>Steps from one look at them to the next.</summary>
    private const int Pause = 8;

    private readonly List<Area> _areas = [];
    private long _next;

    /// <summary>In pixels.</summary>
    public IReadOnlyList<Area> Areas
    {
        get
        {
            // A window covers all for a while, and changes nothing by that.
            if (clock.Step < _next || canvases.FocusHolder is not null)
                return _areas;
            _next = clock.Step + Pause;
            _areas.Clear();
            canvases.CollectPlates(ui.Canvas.Object, _areas);
            return _areas;
        }
    }

    public bool Cover(Area area) => area.OverlapsAny(Areas);
}
