/*
 * Checks how anchors, margins and the size of the window decide where a rect lies on the screen.
 * The tests put rects on a canvas, add it to a loop and compare the text from Corners, which gives
 * the lower left and the upper right corner in screen units. Most of them take no step and paint
 * nothing, so a rect must be up to date whenever its corners are asked for.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class RectTests
{
    private readonly GameLoop _loop = new(seed: 1);
    private readonly SceneObject _canvas = new("Canvas", new Rect(), new Canvas());

    /// <summary>
    /// The first rect hangs by its upper right corner, 20 left of and 10 below the screen's: 1920 -
    /// 20 = 1900 and 1080 - 10 = 1070, less 300 and 60. The margins of Filling are left, top, right
    /// and bottom.
    /// </summary>
    public static TheoryData<string, Rect, string> Places => new()
    {
        { "upper right corner", Rect.At(1, 1, 300, 60, new Vector2(-20, -10)), "1600 1010 1900 1070" },
        { "filling with margins", Rect.Filling(10, 20, 30, 40), "10 40 1890 1060" },
        { "band at the lower edge", Rect.Band(0, 80, 20, 50, 5), "20 5 1870 85" },
        { "right half", new Rect { AnchorMin = new Vector2(.5f, 0), AnchorMax = Vector2.One, SizeDelta = Vector2.Zero }, "960 0 1920 1080" },
    };

    [Theory]
    [MemberData(nameof(Places))]
    public void AnchorsSetPositionAndSize(string name, Rect rect, string corners)
    {
        _loop.Screen.Size = new Vector2(1920, 1080);
        _canvas.Add(new SceneObject(name, rect));
        _loop.Scene.Add(_canvas);

        Assert.Equal(corners, Corners(rect));
    }

    [Fact]
    public void AResizedWindowScalesOrExtendsTheDesign()
    {
        var corner = Rect.At(1, 1, 100, 100);
        _canvas.Add(new SceneObject("Corner", corner));
        _loop.Scene.Add(_canvas);
        int resized = 0;
        _canvas.Require<Rect>().Resized += () => resized++;

        // The design is 1920 wide, so at 1280 a unit is 2/3 of a pixel and the box about 67 pixels
        // wide: 1280 - 67 = 1213.
        Assert.Equal("1213 653 1280 720", Corners(corner));
        _loop.Screen.Size = new Vector2(3840, 2160);
        Assert.Equal("3640 1960 3840 2160", Corners(corner));
        _loop.Screen.Size = new Vector2(1024, 768);
        // The canvas becomes 1640 × 1230 units, and 1024 / 1640 is about .624, so 100 units are 62
        // pixels.
        Assert.Equal("962 706 1024 768", Corners(corner));
        Assert.Equal(new Vector2(1640, 1230), _canvas.Require<Rect>().Size);
        // The first two windows have the same shape, so the canvas has the same size in its own units.
        Assert.Equal(2, resized);
    }

    [Fact]
    public void MovingTheObjectChangesItsAnchoredPosition()
    {
        _loop.Screen.Size = new Vector2(1920, 1080);
        var rect = Rect.At(0, 0, 100, 100);
        var item = _canvas.Add(new SceneObject("Item", rect));
        _loop.Scene.Add(_canvas);
        _loop.Canvases.Paint();

        // Anchor and pivot are at the lower left, so the position in the world and the anchored
        // position are the same numbers. The later change of size must keep this place.
        item.Transform.Position = new Vector3(500, 300, 0);
        Assert.Equal(new Vector2(500, 300), rect.AnchoredPosition);
        rect.SizeDelta = new Vector2(200);

        Assert.Equal("500 300 700 500", Corners(rect));
    }

    [Fact]
    public void AnInactiveObjectIsStillPlacedByItsAnchors()
    {
        _loop.Screen.Size = new Vector2(1920, 1080);
        var window = _canvas.Add(new SceneObject("Window", Rect.At(.5f, .5f, 600, 400)));
        var item = window.Add(new SceneObject("Item", Rect.At(1, 1, 100, 100)));
        window.IsActive = false;
        _loop.Scene.Add(_canvas);

        // The window spans 660 to 1260 by 340 to 740, and the item sits in its upper right corner.
        Assert.Equal("1160 640 1260 740", Corners(item.Require<Rect>()));
    }

    private static string Corners(Rect rect)
    {
        var corners = new Vector3[4];
        rect.GetCorners(corners);
        return FormattableString.Invariant($"{corners[0].X:0} {corners[0].Y:0} {corners[2].X:0} {corners[2].Y:0}");
    }
}
