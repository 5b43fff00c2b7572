using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// What to draw for a canvas, from back to front. While <see cref="Version"/> stays the same, a recorded picture of it can be replayed;
/// place and alpha are outside the recording and may change in every frame.
/// </summary>
public sealed class Painting
{
    /// <summary>In units of the canvas, y down.</summary>
    public IReadOnlyList<PaintItem> Items => List;

    /// <summary>Grows whenever the items or what they show have changed.</summary>
    public int Version { get; internal set; }

    /// <summary>From the units of the items to pixels of the window or texture, y down.</summary>
    public Matrix3x2 Place { get; internal set; } = Matrix3x2.Identity;

    /// <summary>For the painting as a whole.</summary>
    public float Alpha { get; internal set; } = 1;

    internal List<PaintItem> List { get; } = [];
}

/// <summary>One thing to draw: the <see cref="Source"/> fills the area from (0, 0) to <see cref="Size"/>, y down.</summary>
/// <param name="Source">An Image or a Label to draw; a Mask, which cuts all that follows to its area; none ends the last mask.</param>
/// <param name="Place">From the item's area to the painting.</param>
/// <param name="Alpha">Of the groups around it; the source's own tint comes on top.</param>
/// <param name="IsGrey">Without colour, since it belongs to a locked button. An image may also be grey by itself.</param>
public readonly record struct PaintItem(Component? Source, Matrix3x2 Place, Vector2 Size, float Alpha, bool IsGrey);
