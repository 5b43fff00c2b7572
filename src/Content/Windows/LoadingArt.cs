/*
 * Holds vector drawings as lists of filled or stroked paths in the units of each drawing, with y
 * pointing down. Later paths cover earlier ones, so the order of a list is its depth. Castle has
 * fixed coordinates within the island, while House and Pine place their corners relative to a
 * point through Shape.
 */
using System.Globalization;
using System.Text;
using Keepshore.Content.Models;
using Keepshore.Engine.Canvases.Pictures;
using static Keepshore.Content.Symbols.SymbolShapes;

namespace Keepshore.Content.Windows;

/// <summary>Drawings for the loading screen, the map and adverts: an island with its castle, clouds, a boat and waves.</summary>
internal static class LoadingArt
{
    public static readonly Colour Sky = 0x6CC4EE, Shallow = 0x3FA9D8, Deep = 0x2F7FBF;

    private static readonly Colour Tower = 0xE6E6EA, Shadow = 0xB4B9C6;

    /// <summary>
    /// Left ends of the waves. Each wave is 56 wide, so the one at 540 ends at 596, just inside the
    /// drawing's 600.
    /// </summary>
    private static readonly (int X, int Y)[] Crests = [(40, 30), (250, 18), (470, 36), (140, 84), (360, 92), (540, 100), (60, 142), (280, 148)];

    /// <summary>
    /// Goes from back to front: the ground, two distant pines, the castle, the houses, and the near
    /// pines last. A part moved within the list may vanish behind another.
    /// </summary>
    public static readonly Symbol Island = new("island", 900, 420,
    [
        Fill("M20 384C120 334 780 334 880 384C800 418 100 418 20 384Z", 0xFFFFFF),
        Fill("M40 378C130 328 770 328 860 378C790 408 110 408 40 378Z", Palette.Sand),
        Fill("M90 366C170 300 300 262 450 262C610 262 740 305 810 366C700 388 200 388 90 366Z", Palette.Grass),
        Fill("M90 366C220 352 680 352 810 366C700 388 200 388 90 366Z", Palette.GrassDark),
        Fill("M428 285C425 320 405 345 385 384L482 384C484 350 474 320 472 285Z", Palette.Path),
        .. Pine(262, 292, .8f), .. Pine(640, 290, .8f), .. Castle(),
        .. House(168, 300, Palette.Red), .. House(672, 304, Palette.Orange),
        .. Pine(122, 352, 1), .. Pine(156, 366, .75f), .. Pine(288, 350, .9f), .. Pine(600, 346, .85f), .. Pine(792, 356, 1), .. Pine(756, 368, .7f),
    ]);

    /// <summary>
    /// The outer circles reach down to 132, like the box, which fills the gaps between them and
    /// gives the cloud a flat base. The bluish shade comes last, over the white.
    /// </summary>
    public static readonly Symbol Cloud = new("cloud", 320, 140,
        Fill(Circle(80, 88, 44), Colour.White), Fill(Circle(150, 66, 60), Colour.White), Fill(Circle(230, 82, 50), Colour.White),
        Fill("M80 80H230V132H80Z", Colour.White),
        Fill("M42 110C110 120 210 120 272 108C264 124 248 132 230 132H80C62 132 48 124 42 110Z", 0xD7EEF8));

    public static readonly Symbol Boat = new("boat", 160, 170,
        Line("M78 14V120", Palette.Bark, 7), Fill("M86 20C128 44 138 78 134 106H86Z", 0xFFFFFF), Fill("M86 78L136 84C137 92 136 100 134 106H86Z", Palette.Red),
        Fill("M70 40C44 64 34 84 32 106H70Z", 0xE4EEF6), Fill("M14 116H146L126 148H36Z", Palette.Wood), Fill("M14 116H146L142 124H18Z", Palette.WoodLight));

    /// <summary>
    /// The curves are relative to their start, so the same text serves every crest.
    /// </summary>
    public static readonly Symbol Waves = new("waves", 600, 160,
        [.. Crests.Select(static crest => Line($"M{crest.X} {crest.Y}q14 -12 28 0q14 12 28 0", Colour.White.WithAlpha(.4f), 5))]);

    /// <summary>
    /// The middle tower comes first because the wall and the side towers overlap it. The side
    /// towers mirror each other about x = 450, the middle of the island. Each shadow is painted
    /// over the right part of its stone, so it has to follow it.
    /// </summary>
    private static SymbolPath[] Castle() =>
    [
        Fill("M416 66H484V140H416Z", Palette.Stone), Fill("M450 66H484V140H450Z", Shadow), Fill("M402 70L450 6L498 70Z", Palette.Blue),
        Fill("M450 6L498 70H450Z", Palette.BlueDark),
        Fill("M360 140V114H384V127H408V114H432V127H468V114H492V127H516V114H540V292H360Z", Palette.Stone),
        Fill("M450 127H468V114H492V127H516V114H540V292H450Z", Shadow),
        Fill("M318 122H376V298H318Z", Tower), Fill("M350 122H376V298H350Z", Shadow), Fill("M304 126L347 36L390 126Z", Palette.Blue),
        Fill("M347 36L390 126H347Z", Palette.BlueDark),
        Fill("M524 122H582V298H524Z", Tower), Fill("M556 122H582V298H556Z", Shadow), Fill("M510 126L553 36L596 126Z", Palette.Blue),
        Fill("M553 36L596 126H553Z", Palette.BlueDark),
        Fill("M422 294V246a28 28 0 0 1 56 0V294Z", Palette.WoodDark), Fill("M430 294V248a20 20 0 0 1 40 0V294Z", Palette.Wood),
        Fill("M328 160h12v22h-12ZM534 160h12v22h-12ZM328 214h12v22h-12ZM534 214h12v22h-12ZM428 88h12v22h-12Z", 0x4C5570),
        Fill("M388 170h18v24h-18ZM494 170h18v24h-18Z", Palette.Lamplight),
        Line("M347 38V12M553 38V12", Palette.Bark, 4), Fill("M349 12L378 20L349 28ZM555 12L584 20L555 28Z", Palette.Red),
    ];

    /// <summary>
    /// The point is the upper left corner of the wall, not the ground: a house at y = 300 stands on
    /// 344, and its roof peaks at 262.
    /// </summary>
    private static SymbolPath[] House(float x, float y, Colour roof) =>
    [
        Shape(x, y, 1, Palette.Wall, (0, 0), (66, 0), (66, 44), (0, 44)),
        Shape(x, y, 1, 0xDCCBAA, (44, 0), (66, 0), (66, 44), (44, 44)),
        Shape(x, y, 1, roof, (-12, 4), (33, -38), (78, 4)),
        Shape(x, y, 1, Colour.Mix(roof, Colour.Black, .18f), (33, -38), (78, 4), (44, 4)),
        Shape(x, y, 1, Palette.WoodDark, (14, 44), (14, 18), (30, 18), (30, 44)),
    ];

    /// <summary>
    /// The point is the foot of the trunk, and the tree rises 78 times its size above it. At 292
    /// with size .8 the tip is at 229.6.
    /// </summary>
    private static SymbolPath[] Pine(float x, float y, float size) =>
    [
        Shape(x, y, size, Palette.Bark, (-4, 0), (4, 0), (4, -14), (-4, -14)),
        Shape(x, y, size, Palette.LeafDark, (-26, -10), (0, -58), (26, -10)),
        Shape(x, y, size, Palette.Leaf, (-20, -34), (0, -78), (20, -34)),
    ];

    /// <summary>Makes a shape from its corners, which are relative to a point of the drawing, y down.</summary>
    private static SymbolPath Shape(float x, float y, float size, Colour colour, params ReadOnlySpan<(float X, float Y)> corners)
    {
        // The trunk of a pine at (122, 352) with size 1 becomes M118 352L126 352L126 338L118 338Z.
        // The letter has to stay first in the interpolated text: Append writes straight into the
        // builder, so its length is 0 only before the first corner. The invariant culture keeps
        // the decimal point, as a decimal comma would split a number in two.
        var path = new StringBuilder();
        foreach (var corner in corners)
            path.Append(CultureInfo.InvariantCulture, $"{(path.Length == 0 ? 'M' : 'L')}{x + corner.X * size} {y + corner.Y * size}");
        return Fill(path.Append('Z').ToString(), colour);
    }
}
