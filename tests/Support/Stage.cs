using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Texts;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Devices;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Tests;

/// <summary>A game loop with one canvas of 1920 × 1080 on a window of the same size, and a mouse. Each change of the mouse takes a step.</summary>
internal sealed class Stage
{
    public Stage(ITextRuler? ruler = null)
    {
        Loop = new GameLoop(seed: 1, ruler: ruler);
        Loop.Screen.Size = Screen.Design;
        Loop.Scene.Add(Canvas);
    }

    public GameLoop Loop { get; }
    public SceneObject Canvas { get; } = new("Canvas", new Rect(), new Canvas());

    /// <summary>Returns the area of an object on the screen: left, bottom, width, height.</summary>
    public static string PlaceOf(SceneObject item)
    {
        var corners = new Vector3[4];
        item.Require<Rect>().GetCorners(corners);
        var size = corners[2] - corners[0];
        return FormattableString.Invariant($"{corners[0].X:0} {corners[0].Y:0} {size.X:0} {size.Y:0}");
    }

    /// <summary>Makes an object of a fixed size whose lower left corner is at (x, y).</summary>
    public static SceneObject Box(string name, float x, float y, float width, float height, params ReadOnlySpan<Component> components)
    {
        var box = new SceneObject(name, Rect.At(0, 0, width, height, new Vector2(x, y)));
        foreach (var component in components)
            box.Add(component);
        return box;
    }

    /// <summary>Adds a window or a panel, and waits until the player has noticed it.</summary>
    /// <param name="canvas">By default that of a window.</param>
    public SceneObject AddWindow(Canvas? canvas = null)
    {
        var window = Canvas.Add(Box("Window", 500, 100, 1000, 900, canvas ?? new Canvas { HoldsFocus = true }));
        Loop.Step(30);
        return window;
    }

    public void Mouse(float x, float y, bool isDown)
    {
        Loop.Input.Frame.SetPointer(0, new Vector2(x, y), isDown);
        Loop.Step();
    }

    public void Click(float x, float y)
    {
        Mouse(x, y, true);
        Mouse(x, y, false);
    }

    /// <summary>Leaves the mouse button down.</summary>
    public void Drag(Vector2 from, Vector2 to, int steps = 10)
    {
        for (int i = 0; i <= steps; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / steps);
            Mouse(at.X, at.Y, true);
        }
    }

    /// <param name="steps">Steps for which the key stays down.</param>
    public void Tap(Key key, int steps = 1)
    {
        Loop.Input.Frame.SetKey(key, true);
        Loop.Step(steps);
        Loop.Input.Frame.SetKey(key, false);
        Loop.Step();
    }

    /// <summary>Adds a list of ten buttons of 400 × 100 in a view of 400 × 500 at (900, 200).</summary>
    public (Scroll Scroll, List<Button> Buttons) AddList(params ReadOnlySpan<Component> more)
    {
        var content = new Rect
        {
            AnchorMin = new Vector2(0, 1), AnchorMax = Vector2.One, Pivot = new Vector2(.5f, 1), SizeDelta = Vector2.Zero, FitsHeight = true,
        };
        var scroll = new Scroll(content);
        var list = Canvas.Add(Box("List", 900, 200, 400, 500, scroll, new Mask()));
        list.Add(new SceneObject("Content", content, new Column()));
        foreach (var component in more)
            list.Add(component);
        var buttons = new List<Button>();
        for (int i = 0; i < 10; i++)
        {
            buttons.Add(new Button());
            content.Object.Add(Box("Row", 0, 0, 400, 100, buttons[i]));
        }
        Loop.Step(30);
        return (scroll, buttons);
    }
}
