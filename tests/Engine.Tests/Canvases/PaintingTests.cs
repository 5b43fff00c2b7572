/*
 * Checks what a stage's canvases draw and when they draw it again. The constructor builds three
 * neighbours on the stage: a picture, a window with a canvas of its own, and a number. The tests
 * change this scene and call Paint, which lets the loop paint and writes the paintings as text,
 * with a bar between paintings and a space between items. Versions reads a number per painting, so
 * comparing two readings shows which canvases were made again.
 */
using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Xunit;

namespace Keepshore.Engine.Tests.Canvases;

public sealed class PaintingTests
{
    private readonly Stage _stage = new();
    private readonly SceneObject _window = Stage.Box("Window", 100, 100, 400, 300, new Canvas(), new Image(), new Group());
    private readonly Label _number = new("1");

    public PaintingTests()
    {
        _stage.Canvas.Add(Stage.Box("Behind", 0, 0, 100, 100, new Image()));
        // Add returns the object that was added, so "Inside" becomes a child of the window and not
        // of the stage.
        _stage.Canvas.Add(_window).Add(Stage.Box("Inside", 10, 20, 50, 50, new Image()));
        _stage.Canvas.Add(Stage.Box("Number", 0, 1000, 200, 80, _number));
    }

    [Fact]
    public void ACanvasInTheWorldIsListedOnlyWhileInSight()
    {
        var price = new Canvas { IsInWorld = true };
        var sign = _stage.Loop.Scene.Add(new SceneObject("price", new Rect { SizeDelta = new Vector2(2, 1) }, price));
        // The sign comes back to 0 between the two far places, so it must also be listed again
        // after it was dropped.
        Assert.Equal([true, false, true, false], new[] { 0, 60, 0, -60f }.Select(IsInSight));

        bool IsInSight(float x)
        {
            sign.Transform.Position = new Vector3(x, 0, 0);
            _stage.Loop.Step();
            _stage.Loop.Canvases.Paint();
            return _stage.Loop.Canvases.InWorld.Contains(price);
        }
    }

    [Fact]
    public void SiblingsAreDrawnInOrderWithAWindowBetweenThem()
    {
        Assert.Equal("Behind|Window Inside|Number", Paint());
        // The window moves behind "Number", so nothing separates the two pictures of the stage any
        // more and they share one painting.
        _window.SiblingIndex = 2;
        Assert.Equal("Behind Number|Window Inside", Paint());
        _window.Require<Canvas>().IsVisible = false;
        Assert.Equal("Behind Number", Paint());
    }

    [Fact]
    public void ACanvasInsideAnotherOneCanBeShownAndHidden()
    {
        var list = _window.Add(Stage.Box("List", 0, 0, 50, 50, new Canvas(), new Image()));
        list.IsActive = false;
        Assert.Equal("Behind|Window Inside|Number", Paint());
        list.IsActive = true;
        Assert.Equal("Behind|Window Inside|List|Number", Paint());
        list.IsActive = false;
        Assert.Equal("Behind|Window Inside|Number", Paint());
    }

    [Fact]
    public void ItemsLieAtTheirRectsWithYDown()
    {
        Paint();
        // Painting 0 holds "Behind", so 1 is the window. Its item 0 is its own image, and item 1
        // is "Inside".
        var window = _stage.Loop.Canvases.ScreenPaintings[1];
        var inside = window.Items[1];

        // An item's place leads into its canvas, and the painting's place leads from there to the
        // screen, so the order matters. The upper edge lies at 100 + 20 + 50 = 170 from below,
        // which is 910 from above.
        var corner = Vector2.Transform(Vector2.Transform(Vector2.Zero, inside.Place), window.Place);

        Assert.Equal(new Vector2(110, 1080 - 170), corner);
    }

    /// <summary>Changes, and the indices of the paintings whose version they raise.</summary>
    public static TheoryData<string, Action<PaintingTests>, string> Changes => new()
    {
        { "nothing", _ => { }, "" },
        { "a number", test => test._number.Text = "2", "2" },
        { "the same number", test => test._number.Text = "1", "" },
        { "a window that moves, grows and fades", test => test.MoveGrowAndFadeWindow(), "" },
        { "an item in a window that grows", test => test._window.Children[0].Transform.LocalScale *= 2, "1" },
        { "an item in a window that is switched off", test => test._window.Children[0].IsActive = false, "1" },
        { "an item in a window that is destroyed", test => test._window.Children[0].Destroy(), "1" },
    };

    /// <summary>
    /// The indices follow the order of drawing: 1 is the window, 2 the number. Moving, scaling or
    /// fading the window's own object leaves its painting as it is, while the same done to a child
    /// changes the painting's content.
    /// </summary>
    [Theory]
    [MemberData(nameof(Changes))]
    public void OnlyChangedCanvasesArePaintedAgain(string name, Action<PaintingTests> change, string repainted)
    {
        Paint();
        int[] before = Versions();

        change(this);
        Paint();

        int[] after = Versions();
        // The canvas of the stage has two paintings, one behind the window and one in front, and makes both together. So the first one is left out.
        string changed = string.Join(' ', Enumerable.Range(0, after.Length).Where(i => after[i] != before[i] && i != 0));
        Assert.True(repainted == changed, $"{name}: {changed}");
    }

    [Fact]
    public void ItemsTakeTheirMaskAlphaAndGreyFromTheirParents()
    {
        var button = _stage.Canvas.Add(Stage.Box("Button", 0, 0, 100, 100, new Button { IsInteractable = false }, new Group { Alpha = .5f }, new Mask()));
        button.Add(Stage.Box("Face", 0, 0, 100, 100, new Image()));
        Paint();

        var items = _stage.Loop.Canvases.ScreenPaintings[^1].Items;

        // The button comes after "Number" on the stage, so both share the last painting, which
        // begins with the number's label. The item without a source closes the mask after the
        // children.
        Assert.Equal(["Label", "Mask", "Image", "end"], items.Select(item => item.Source?.GetType().Name ?? "end"));
        Assert.Equal((.5f, true), (items[2].Alpha, items[2].IsGrey));
    }

    [Fact]
    public void NothingIsAllocatedWhileNothingChanges()
    {
        _stage.Mouse(500, 500, false);
        // The first hundred frames let whatever is made once on first use be made before the bytes
        // are counted.
        for (int i = 0; i < 100; i++)
            Frame();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            Frame();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Frame()
        {
            _stage.Loop.Input.Step();
            _stage.Loop.Canvases.Paint();
        }
    }

    private void MoveGrowAndFadeWindow()
    {
        _window.Transform.LocalPosition += Vector3.UnitX;
        _window.Transform.LocalScale *= 2;
        _window.Require<Group>().Alpha = .5f;
    }

    private string Paint()
    {
        _stage.Loop.Canvases.Paint();
        return string.Join('|', _stage.Loop.Canvases.ScreenPaintings.Select(painting => string.Join(' ',
            painting.Items.Select(item => item.Source?.Object.Name))));
    }

    private int[] Versions() => [.. _stage.Loop.Canvases.ScreenPaintings.Select(painting => painting.Version)];
}
