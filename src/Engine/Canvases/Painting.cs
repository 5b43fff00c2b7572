using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>
/// What to draw for a canvas or a part of it, from back to front. While <see cref="Version"/> stays the same, a recording of it can be replayed;
/// <see cref="Place"/> and <see cref="Alpha"/> aren't part of the recording and may change in every frame.
/// </summary>
public sealed class Painting
{
    /// <summary>In units of the canvas, y down.</summary>
    public IReadOnlyList<PaintItem> Items => List;

    /// <summary>Increases whenever the items or their content may have changed.</summary>
    public int Version { get; internal set; }

    /// <summary>From the units of the items to pixels of the window or texture, y down.</summary>
    public Matrix3x2 Place { get; internal set; } = Matrix3x2.Identity;

    /// <summary>Alpha of the whole painting.</summary>
    public float Alpha { get; internal set; } = 1;

    internal List<PaintItem> List { get; } = [];
}

/// <summary>One item to draw: the <see cref="Source"/> fills the area from (0, 0) to <see cref="Size"/>, y down.</summary>
/// <param name="Source">An Image or a Label to draw, or a Mask, which clips the following items to its area. Null ends the last mask.</param>
/// <param name="Place">From the item's area to the painting.</param>
/// <param name="Alpha">Alpha of the groups between the canvas and the source; the source's own tint is applied on top.</param>
/// <param name="IsGrey">Whether it is drawn without colour because it belongs to a locked widget. An image can also be grey by itself.</param>
public readonly record struct PaintItem(Component? Source, Matrix3x2 Place, Vector2 Size, float Alpha, bool IsGrey);
