using System.Numerics;

namespace Keepshore.Engine.Display;

/// <summary>The drawing area of the window. Screen points are always in pixels from its lower left corner, y up.</summary>
public sealed class Screen
{
    /// <summary>The size in pixels for which canvases are designed: their scale is 1 in it.</summary>
    public static readonly Vector2 Design = new(1920, 1080);

    /// <summary>
    /// Minimum width of a canvas, in its units, which the widest windows of the game need. A narrower screen first loses free space at the sides; only
    /// below this width does everything get smaller.
    /// </summary>
    private const float MinWidth = 1640;

    /// <summary>Maximum scale of panels at a density of 1: the scale in a window of 1280 × 720.</summary>
    private const float MaxPanelScale = 2 / 3f;

    /// <summary>In pixels. The window keeps it up to date; cameras and canvases follow.</summary>
    public Vector2 Size
    {
        get;
        set => field = Vector2.Max(value, Vector2.One);
    } = new(1280, 720);

    /// <summary>Name and version of what draws the pictures; empty until the window is open.</summary>
    public string Graphics { get; set; } = "";

    /// <summary>Pixels per unit of a canvas.</summary>
    public float Scale => MathF.Min(Size.X / MinWidth, Size.Y / Design.Y);

    /// <summary>Physical pixels per logical pixel, more than 1 on high-density displays. The window sets it.</summary>
    public float Density { get; set; } = 1;

    /// <summary>
    /// Pixels per unit of the panels that are always visible over the world. They don't grow with a large window, so it shows more of the
    /// world.
    /// </summary>
    public float PanelScale => MathF.Min(Scale, MaxPanelScale * Density);

    /// <summary>In units of a canvas.</summary>
    public Vector2 CanvasSize => Size / Scale;
}
