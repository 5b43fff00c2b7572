using System.Numerics;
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

    /// <summary>The share of the screen that they cover, from 0 to 1. What two of them cover counts once.</summary>
    public float MeasureShare()
    {
        const int Columns = 240, Rows = 160;
        var cell = canvases.Screen.Size / new Vector2(Columns, Rows);
        int covered = 0;
        for (int i = 0; i < Columns * Rows; i++)
        {
            if (Cover(Area.Round((new Vector2(i % Columns, i / Columns) + new Vector2(.5f)) * cell, reach: .01f)))
                covered++;
        }
        return (float)covered / (Columns * Rows);
    }
}
