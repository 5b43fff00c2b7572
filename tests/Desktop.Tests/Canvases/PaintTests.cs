/*
 * Builds small canvases on a Stage, paints them to memory and compares single pixels or a row of
 * them. Each test adds its boxes, calls Paint once and reads colours through At. Boxes and At
 * count y from the bottom, while the picture's rows count from the top, so At turns y round: 50 is
 * the row at height minus 50. xUnit makes a new object for each case, so no test sees the boxes of
 * another.
 */
using Keepshore.Desktop.Canvases;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using SkiaSharp;
using Xunit;

namespace Keepshore.Desktop.Tests.Canvases;

/// <summary>Paints canvases to memory and looks at their pixels.</summary>
public sealed class PaintTests : IDisposable
{
    /// <summary>
    /// Pure colours, so that a fully covered pixel equals SKColors.Red or SKColors.Blue exactly.
    /// </summary>
    private static readonly Colour Red = 0xFF0000, Blue = 0x0000FF;

    /// <summary>
    /// Shared by the stage, which measures, and the screen, which paints.
    /// </summary>
    private readonly Fonts _fonts = new();
    private readonly Stage _stage;

    public PaintTests() => _stage = new Stage(_fonts);

    public void Dispose() => _fonts.Dispose();

    [Theory]
    [InlineData(Fill.Whole, "left right bottom top")]
    [InlineData(Fill.FromLeft, "left")]
    [InlineData(Fill.FromRight, "right")]
    [InlineData(Fill.FromBottom, "bottom")]
    [InlineData(Fill.FromTop, "top")]
    [InlineData(Fill.Ring, "right")]
    public void ABarFillsFromItsSide(Fill fill, string filled)
    {
        // The box spans x 100 to 200 and y 200 to 300. At .4, a fill from the left ends at x 140
        // and one from the bottom at y 240, so only the point near that side is red. A ring
        // running clockwise from the top covers 144 degrees: it passes the right side at 90 but
        // not the bottom at 180, and the top point at x 145 lies just before its start.
        _stage.Canvas.Add(Stage.Box("Bar", 100, 200, 100, 100, new Image { Tint = Red, Fill = fill, FillAmount = .4f }));
        using var screen = Paint();
        (string Side, float X, float Y)[] sides = [("left", 105, 250), ("right", 195, 250), ("bottom", 150, 205), ("top", 145, 295)];
        // The sides keep the order of the array, so the expected text has to list them in that
        // order too.
        Assert.Equal(filled, string.Join(' ', sides.Where(side => At(screen, side.X, side.Y) == SKColors.Red).Select(static side => side.Side)));
    }

    [Fact]
    public void AMaskCutsOffOnlyWhatIsBelowItsObject()
    {
        // The row is a child at 50, so it spans x 150 to 250, and the mask ends at 200. So 120 is
        // empty, 180 is red and 210 is cut off, while 240 belongs to the blue box, which is no
        // child of the list.
        _stage.Canvas.Add(Stage.Box("List", 100, 100, 100, 100, new Mask())).Add(Stage.Box("Row", 50, 0, 100, 100, new Image { Tint = Red }));
        _stage.Canvas.Add(Stage.Box("Beside", 220, 100, 50, 100, new Image { Tint = Blue }));
        using var screen = Paint();
        Assert.Equal([SKColors.Empty, SKColors.Red, SKColors.Empty, SKColors.Blue],
            new float[] { 120, 180, 210, 240 }.Select(x => At(screen, x, 150)));
    }

    [Fact]
    public void WhatIsLockedIsGreyAndWhatFadesIsTransparent()
    {
        var square = RedSymbol("M0 0H100V100H0Z");
        _stage.Canvas.Add(Stage.Box("Free", 0, 0, 100, 100, new Image(square)));
        _stage.Canvas.Add(Stage.Box("Locked", 100, 0, 100, 100, new Image(square) { IsGrey = true }));
        _stage.Canvas.Add(Stage.Box("Fading", 200, 0, 100, 100, new Image(square), new Group { Alpha = .5f }));
        using var screen = Paint();
        Assert.Equal(SKColors.Red, At(screen, 50, 50));
        var grey = At(screen, 150, 50);
        // Grey means that the three channels are equal; the last number demands that the pixel is
        // still opaque.
        Assert.Equal((grey.Red, grey.Red, 255), (grey.Green, grey.Blue, grey.Alpha));
        // Half of 255 is 127.5; the range leaves room for rounding.
        Assert.InRange(At(screen, 250, 50).Alpha, 126, 129);
    }

    [Fact]
    public void PicturesAreNeitherStretchedNorUpsideDown()
    {
        _stage.Canvas.Add(Stage.Box("Symbol", 0, 0, 300, 100, new Image(RedSymbol("M0 0H100V100H0Z")) { KeepsProportions = true }));
        _stage.Canvas.Add(Stage.Box("Box", 0, 200, 100, 100, new Image(new RoundedBox { Top = Red, Bottom = Blue })));
        using var screen = Paint();
        // The symbol is as wide as high, so in a box of 300 by 100 it takes only x 100 to 200.
        Assert.Equal([SKColors.Empty, SKColors.Red, SKColors.Empty], new float[] { 50, 150, 250 }.Select(x => At(screen, x, 50)));
        var (top, bottom) = (At(screen, 50, 290), At(screen, 50, 210));
        // The pixels lie 10 inside the edges, where the two colours may already be mixed, so only
        // the stronger one is compared.
        Assert.True(top.Red > top.Blue && bottom.Blue > bottom.Red);
    }

    [Fact]
    public void TheLightOnALargeDiscDoesNotStickOut()
    {
        _stage.Canvas.Add(Stage.Box("Disc", 0, 0, 200, 200, new Image(new RoundedBox { Top = Red, Bottom = Blue, Rounding = 100 })));
        using var screen = Paint();
        // The disc has its centre at 100, 100 and a radius of 100. The point 12, 178 is about 118
        // away and must stay empty; 100, 178 is 78 away and must be opaque.
        Assert.Equal((SKColors.Empty, 255), (At(screen, 12, 178), At(screen, 100, 178).Alpha));
    }

    [Fact]
    public void AWordMayHaveAColourOfItsOwn()
    {
        _stage.Canvas.Add(Stage.Box("Text", 0, 0, 300, 100, new Label("HH<color=#0000FF>HH</color>", 90) { Tint = Red }));
        using var screen = Paint();
        var seen = Enumerable.Range(0, 300).Select(x => At(screen, x, 50)).ToHashSet();
        // The row also has empty pixels and mixed ones at the edges of letters, so it only has to
        // contain both colours.
        Assert.Superset(new HashSet<SKColor> { SKColors.Red, SKColors.Blue }, seen);
    }

    [Fact]
    public void AnArrowTakesAsMuchRoomAsWasMeasured()
    {
        _stage.Canvas.Add(Stage.Box("Text", 0, 0, 300, 100, new Label("H▶H", 90)));
        using var screen = Paint();
        var painted = Enumerable.Range(0, 300).Where(x => At(screen, x, 50).Alpha > 0).ToList();
        // The text is centred.
        Assert.InRange(painted[0] + painted[^1], 290, 310);
    }

    /// <summary>The price on a locked button stays red where the player lacks something.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TextOnALockedButtonIsGreyUnlessItKeepsItsColours(bool keeps)
    {
        var button = _stage.Canvas.Add(Stage.Box("Locked", 0, 0, 300, 100, new Button { IsInteractable = false }));
        button.Add(Stage.Box("Price", 0, 0, 300, 100, new Label("HHH", 90) { Tint = Red, KeepsColours = keeps }));
        using var screen = Paint();
        // One pixel of pure red in the row decides: greyed text has none.
        Assert.Equal(keeps, Enumerable.Range(0, 300).Any(x => At(screen, x, 50) == SKColors.Red));
    }

    [Fact]
    public void ASymbolThatCannotBeDrawnHidesNothingElse()
    {
        // Added before the text and lying under its left end, so a failure that stopped the
        // painting would lose the text too.
        _stage.Canvas.Add(Stage.Box("Broken", 0, 0, 100, 100, new Image(RedSymbol("not a path"))));
        _stage.Canvas.Add(Stage.Box("Text", 0, 0, 300, 100, new Label("HHH", 90) { Tint = Blue }));
        using var screen = Paint();
        Assert.Contains(Enumerable.Range(0, 300), x => At(screen, x, 50) == SKColors.Blue);
    }

    /// <summary>The screen shows a panel only where it seems to cover something.</summary>
    [Fact]
    public void APanelCoversAllThatIsPainted()
    {
        var panel = _stage.Canvas.Add(Stage.Box("Panel", 700, 400, 400, 200,
            new Image(new RoundedBox { Top = Red, Bottom = Blue, Rounding = 30, Rim = Red, RimWidth = 30, Foot = 30 })));
        // Reaches to x 550 and y 240 in a panel of 400 by 200, so it sticks out, and its outline
        // goes further still.
        panel.Add(Stage.Box("Text", 350, 180, 200, 60, new Label("12 345 ▶ 67 890", 60) { Outline = Blue, Wraps = false }));
        using var screen = Paint();
        var coverage = new Coverage(_fonts);
        // Gets the size of the picture, so that its areas can be compared with pixels directly.
        // Rows count from the top here, so At is not used.
        coverage.Find(_stage.Loop.Canvases.ScreenPaintings[0], screen.Pixels.Width, screen.Pixels.Height);
        var areas = coverage.Areas.ToArray();
        int painted = 0;
        for (int y = 0; y < screen.Pixels.Height; y++)
        {
            for (int x = 0; x < screen.Pixels.Width; x++)
            {
                // Even a faint pixel at an edge counts as painted and must lie in an area.
                if (screen.Pixels.GetPixel(x, y).Alpha == 0)
                    continue;
                painted++;
                Assert.Contains(areas, area => area.Contains(x, y));
            }
        }
        // Keeps the test from passing on an empty picture, where the loop would check nothing.
        // More than the 80 000 pixels of the panel's box also means that something was painted
        // outside it.
        Assert.True(painted > 400 * 200);
    }

    private static Symbol RedSymbol(string path) => new("symbol", 100, 100, new SymbolPath(path, Red));

    private StillScreen Paint()
    {
        // The boxes were only just added, so the loop has to take a step before the screen can
        // show them. The caller disposes the screen.
        _stage.Loop.Step();
        return new StillScreen(_stage.Loop, _fonts);
    }

    /// <param name="x">From the left.</param>
    /// <param name="y">From the bottom.</param>
    private static SKColor At(StillScreen screen, float x, float y) => screen.Pixels.GetPixel((int)x, screen.Pixels.Height - (int)y);
}
