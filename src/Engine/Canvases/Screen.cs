using System.Numerics;

namespace Keepshore.Engine.Canvases;

/// <summary>The window's inside. Everywhere in the engine its points are pixels from the lower left corner, y up.</summary>
public sealed class Screen
{
    /// <summary>What canvases are designed for; other windows show the same, larger or smaller.</summary>
    public static readonly Vector2 Design = new(1920, 1080);

    /// <summary>What the widest window needs. A screen that is higher than the design gets narrower before its words become smaller.</summary>
    private const float LeastWidth = 1640;

    /// <summary>The scale in a window of 1280 by 720.</summary>
    private const float MaxPanelScale = 2 / 3f;

    /// <summary>In pixels. The window writes it whenever it was resized; cameras and canvases follow. Without a window it stays as it is.</summary>
    public Vector2 Size
    {
        get;
        set => field = Vector2.Max(value, Vector2.One);
    } = new(1280, 720);

    /// <summary>Pixels in one unit of a canvas.</summary>
    public float Scale => MathF.Min(Size.X / LeastWidth, Size.Y / Design.Y);

    /// <summary>Pixels in what the system counts as one, which is more than 1 on very fine displays. The window writes it.</summary>
    public float Density { get; set; } = 1;

    /// <summary>
    /// Pixels in one unit of what lies over the world all the time. It is as large to the eye in a large window as in a small one, so a large
    /// window shows more of the world.
    /// </summary>
    public float PanelScale => MathF.Min(Scale, MaxPanelScale * Density);

    /// <summary>In units of a canvas.</summary>
    public Vector2 CanvasSize => Size / Scale;
}
