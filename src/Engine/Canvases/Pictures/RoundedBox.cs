using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>A box with round corners, a gradient from top to bottom, a band of light and, on request, a rim and a line.</summary>
public sealed class RoundedBox : Picture
{
    public Colour Top { get; init; } = Colour.White;
    public Colour Bottom { get; init; } = Colour.White;

    /// <summary>Colour of the rim outside the rect; none when clear.</summary>
    public Colour Rim { get; init; } = Colour.Clear;

    public float RimWidth { get; init; } = 4;

    /// <summary>Additional height of the rim below the box, which makes it look heavier.</summary>
    public float Foot { get; init; } = 4;

    /// <summary>Radius of the corners, limited to half of the smaller side: a large one makes pills and discs.</summary>
    public float Rounding { get; init; } = 26;

    /// <summary>Alpha of the white band in the upper third.</summary>
    public float Shine { get; init; } = .27f;

    /// <summary>Colour of a line along the edge, inside the rect; none when clear.</summary>
    public Colour Line { get; init; } = Colour.Clear;

    public float LineWidth { get; init; }

    /// <summary>Length of the line's dashes, which have round ends; 0 draws a continuous line.</summary>
    public float Dash { get; init; }

    public float DashGap { get; init; }
}
