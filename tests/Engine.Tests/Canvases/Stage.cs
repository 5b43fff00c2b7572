using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Display;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tests.Canvases;

/// <summary>A game loop with one canvas of 1920 × 1080 on a window of the same size, and a mouse. Each change of the mouse takes a step.</summary>
internal sealed class Stage
{
    public Stage()
    {
        Loop.Screen.Size = Screen.Design;
        Loop.Scene.Add(Canvas);
    }

    public GameLoop Loop { get; } = new(seed: 1);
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
        for (int i = 0; i < 30; i++)
            Loop.Step();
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
}
