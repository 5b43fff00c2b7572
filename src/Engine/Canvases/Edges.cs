/*
 * Keeps four widths and sums opposite ones.
 */
namespace Keepshore.Engine.Canvases;

/// <summary>Widths along the four sides.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all)
    {
    }

    /// <summary>
    /// Sides sets left and right, ends top and bottom: (8, 2) gives Width 16, Height 4.
    /// </summary>
    public Edges(float sides, float ends) : this(sides, ends, sides, ends)
    {
    }

    public float Width => Left + Right;

    public float Height => Top + Bottom;
}
