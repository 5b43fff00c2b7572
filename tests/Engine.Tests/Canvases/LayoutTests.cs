/*
 * Checks where rows, columns and grids put their children, and how places follow when texts,
 * children or their activity change. Places are compared as "x y width height" texts from
 * Stage.PlaceOf, with y counted upwards from the bottom. They are read right after a change,
 * without a step of the loop between, so a layout has to be up to date whenever it is asked.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class LayoutTests
{
    private readonly Stage _stage = new();

    /// <summary>Layouts in a rect of 400 × 300 with children of 100 × 50, and the expected places of the children.</summary>
    public static TheoryData<string, Layout, int, string> Layouts => new()
    {
        { "row", new Row { Spacing = 10 }, 3, "40 125 100 50|150 125 100 50|260 125 100 50" },
        { "row from the upper left", new Row { Padding = new Edges(5), Align = new Vector2(0, 1) }, 2, "5 245 100 50|105 245 100 50" },
        { "column", new Column { Spacing = 10, Align = new Vector2(0, 1) }, 3, "0 250 100 50|0 190 100 50|0 130 100 50" },
        { "stretched column", new Column { StretchesItems = true, Padding = new Edges(20, 0) }, 1, "20 125 360 50" },

        {
            "grid with as many columns as fit", new Grid { CellSize = new Vector2(150, 100), Align = new Vector2(0, 1) }, 3,
            "0 200 150 100|150 200 150 100|0 100 150 100"
        },

        {
            "grid with a centred last row", new Grid { CellSize = new Vector2(100), Limit = GridLimit.Columns, LimitCount = 3, AlignsLastRow = true },
            5, "50 150 100 100|150 150 100 100|250 150 100 100|100 50 100 100|200 50 100 100"
        },

        {
            "grid of two rows", new Grid { CellSize = new Vector2(100), Limit = GridLimit.Rows, LimitCount = 2, Align = Vector2.Zero }, 5,
            "0 100 100 100|100 100 100 100|200 100 100 100|0 0 100 100|100 0 100 100"
        },
    };

    /// <summary>
    /// Without an Align, the items are centred: three children and two gaps of 10 take 320 of 400,
    /// so the row starts at 40. The grid with a centred last row puts three cells at 50, and the
    /// remaining two at 100.
    /// </summary>
    [Theory]
    [MemberData(nameof(Layouts))]
    public void LayoutsPlaceTheirChildren(string name, Layout layout, int children, string places)
    {
        var parent = _stage.Canvas.Add(Stage.Box(name, 0, 0, 400, 300, layout));
        for (int i = 0; i < children; i++)
            parent.Add(Stage.Box("Child", 0, 0, 100, 50));
        // An inactive child must take no space. If it counted, the centred row would be 430 wide
        // and start at -15.
        parent.Add(Stage.Box("Hidden", 0, 0, 100, 50)).IsActive = false;

        Assert.Equal(places, string.Join('|', parent.Children.Take(children).Select(Stage.PlaceOf)));
    }

    [Fact]
    public void AListFitsTheHeightOfItsChildren()
    {
        // The plain ruler makes each letter 0.6 times as wide as the text size, and each line 1.25 times as high.
        var list = _stage.Canvas.Add(new SceneObject("List",
            new Rect { AnchorMin = new Vector2(0, 1), AnchorMax = new Vector2(0, 1), Pivot = new Vector2(0, 1), SizeDelta = new Vector2(240, 0),
            FitsHeight = true }, new Column { FitsItems = true, StretchesItems = true }));
        var text = new Label("ten letter ten letter", 20);
        list.Add(new SceneObject("Text", new Rect(), text));
        var row = list.Add(new SceneObject("Row", new Rect { SizeDelta = new Vector2(0, 40) }, new Row()));
        row.Add(Stage.Box("Icon", 0, 0, 40, 40));
        var rest = row.Add(new SceneObject("Rest", new Rect { SizeDelta = new Vector2(0, 40), Share = 1 }));

        // The 21 letters need 252 units, more than 240, so the text takes two lines of 25. With
        // the row of 40 that makes 90, hanging from the top at 1080.
        Assert.Equal("0 990 240 90", Stage.PlaceOf(list));
        // The icon keeps its 40, and the child with a Share gets the remaining 200.
        Assert.Equal("40 990 200 40", Stage.PlaceOf(rest));
        text.Text = "short";
        Assert.Equal("0 1015 240 65", Stage.PlaceOf(list));
        row.Destroy();
        Assert.Equal("0 1055 240 25", Stage.PlaceOf(list));
    }

    [Fact]
    public void AnItemMovedAboveItsRowStaysAboveItUntilItAppearsAgain()
    {
        var list = _stage.Canvas.Add(Stage.Box("List", 0, 0, 400, 300, new Row { Align = Vector2.Zero }));
        var items = Enumerable.Range(0, 2).Select(_ => list.Add(Stage.Box("Item", 0, 0, 100, 50))).ToList();
        _stage.Loop.Canvases.Paint();

        items[1].Transform.Position += new Vector3(0, 500, 0);
        // A new child makes the row lay out its items again, which must not undo the shift.
        list.Add(Stage.Box("New", 0, 0, 100, 50));
        Assert.Equal("100 500 100 50", Stage.PlaceOf(items[1]));
        // The moved item still takes part in the row: it slides from x 100 to 0 and keeps its
        // height of 500.
        items[0].Destroy();
        Assert.Equal("0 500 100 50", Stage.PlaceOf(items[1]));
        items[1].IsActive = false;
        items[1].IsActive = true;
        Assert.Equal("0 0 100 50", Stage.PlaceOf(items[1]));
    }
}
