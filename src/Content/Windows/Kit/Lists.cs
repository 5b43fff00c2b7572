using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes scrolling lists in a hollow.</summary>
public static class Lists
{
    private const float Gap = 14;

    /// <param name="rows">Lays out the rows of the list. Its object is the parent of the rows.</param>
    public static Scroll Make(Rect rect, Layout rows)
    {
        const float BarWidth = 12;
        var content = Rect.Band(1, height: null);
        rows.Padding = new Edges(20, 18, 20 + BarWidth, 18);
        var bar = Rect.Filling();
        var scroll = new Scroll(content) { Bar = bar };
        var list = new SceneObject("List", rect, new Image(Looks.Hollow), new Mask { Rounding = Looks.Hollow.Rounding }, scroll);
        list.Add(new SceneObject("Rows", content, rows));
        list.Add(new SceneObject("Track",
            new Rect { AnchorMin = new(1, 0), AnchorMax = new(1, 1), Pivot = new(1, .5f), SizeDelta = new(BarWidth, -36), AnchoredPosition = new(-8, 0) }))
            .Add(new SceneObject("Bar", bar, new Image(Looks.LightTrack) { StopsPresses = false }));
        return scroll;
    }

    public static Column Rows() => new() { Spacing = Gap, StretchesItems = true };

    /// <summary>Makes a grid for items, with as many columns as fit.</summary>
    public static Grid Cells() => new() { CellSize = new(140), Spacing = new(20), Limit = GridLimit.Room, Align = new(0, 1) };
}
