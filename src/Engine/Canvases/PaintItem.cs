using System.Numerics;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Canvases;

/// <summary>One thing to draw: the <see cref="Source"/> fills the area from (0, 0) to <see cref="Size"/>, y down.</summary>
/// <param name="Source">An Image or a Label to draw; a Mask, which cuts all that follows to its area; none ends the last mask.</param>
/// <param name="Place">From the item's area to the painting.</param>
/// <param name="Alpha">Of the groups around it; the source's own tint comes on top.</param>
/// <param name="IsGrey">Without colour, since it belongs to a locked button. An image may also be grey by itself.</param>
public readonly record struct PaintItem(Component? Source, Matrix3x2 Place, Vector2 Size, float Alpha, bool IsGrey);
