namespace Keepshore.Game.Ui;

/// <summary>Measures which parts of the screen are covered by panels and buttons, for everything that is shown in the world behind them.</summary>
public sealed class ScreenPanels(CanvasSystem canvases, IUiCanvasProvider ui, Clock clock)
{
    /// <summary>Minimum number of steps between two measurements.</summary>
    private const int MeasureInterval = 8;

    private readonly List<Area> _areas = [];
    private long _nextStep;

    /// <summary>The covered areas, in pixels.</summary>
    public IReadOnlyList<Area> Areas
    {
        get
        {
            // An open window covers everything. The areas from before it stay valid.
            if (clock.Step < _nextStep || canvases.FocusHolder is not null)
                return _areas;
            _nextStep = clock.Step + MeasureInterval;
            _areas.Clear();
            canvases.CollectGraphicAreas(ui.Canvas.Object, _areas);
            return _areas;
        }
    }

    public bool Cover(Area area) => area.OverlapsAny(Areas);

    /// <summary>Returns the covered part of the screen, from 0 to 1. Overlaps count once.</summary>
    public float MeasureShare()
    {
        const int Columns = 240, Rows = 160;
        var cell = canvases.Screen.Size / new Vector2(Columns, Rows);
        int covered = 0;
        for (int i = 0; i < Columns * Rows; i++)
        {
            if (Cover(Area.Square((new Vector2(i % Columns, i / Columns) + new Vector2(.5f)) * cell, reach: .01f)))
                covered++;
        }
        return (float)covered / (Columns * Rows);
    }
}
