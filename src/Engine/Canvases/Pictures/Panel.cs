using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>
/// A painted panel: a dark rim with a foot, a gradient from top to bottom, a band of light. A style is one object that all its panels share.
/// </summary>
public sealed class Panel : Picture
{
    public Colour Top { get; init; } = Colour.White;

    public Colour Bottom { get; init; } = Colour.White;

    /// <summary>Around the panel, outside its rect; none when clear.</summary>
    public Colour Rim { get; init; } = Colour.Clear;

    public float RimWidth { get; init; } = 4;

    /// <summary>How much further the rim reaches below the panel, which gives it weight.</summary>
    public float Foot { get; init; } = 4;

    /// <summary>Radius of the corners, at most half the panel's smaller side: a large one makes pills and discs.</summary>
    public float Rounding { get; init; } = 26;

    /// <summary>Alpha of the white band in the upper third.</summary>
    public float Shine { get; init; } = .27f;

    /// <summary>A line drawn along the edge, inside the rect; none when clear.</summary>
    public Colour Line { get; init; } = Colour.Clear;

    public float LineWidth { get; init; }

    /// <summary>Length of the line's dashes with round ends; 0 draws it whole.</summary>
    public float Dash { get; init; }

    public float DashGap { get; init; }
}
