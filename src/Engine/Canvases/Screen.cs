using System.Numerics;

namespace Keepshore.Engine.Canvases;

/// <summary>The window's inside. Everywhere in the engine its points are pixels from the lower left corner, y up.</summary>
public sealed class Screen
{
    /// <summary>What canvases are designed for; other windows show the same, larger or smaller.</summary>
    public static readonly Vector2 Design = new(1920, 1080);

    /// <summary>In pixels. The window writes it whenever it was resized; cameras and canvases follow. Without a window it stays as it is.</summary>
    public Vector2 Size
    {
        get;
        set => field = Vector2.Max(value, Vector2.One);
    } = new(1280, 720);

    /// <summary>Pixels in one unit of a canvas. A window that is not 16:9 shows more, never less, than the design.</summary>
    public float Scale => IsNarrow ? Size.X / Design.X : Size.Y / Design.Y;

    /// <summary>In units of a canvas.</summary>
    public Vector2 CanvasSize
        => IsNarrow ? Design with { Y = Design.X * Size.Y / Size.X } : Design with { X = Design.Y * Size.X / Size.Y };

    private bool IsNarrow => Size.X * Design.Y < Size.Y * Design.X;
}
