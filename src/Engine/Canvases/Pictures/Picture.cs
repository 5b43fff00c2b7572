using System.Numerics;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>Something an <see cref="Image"/> can show. Pictures are shared: one object, drawn in many places.</summary>
public abstract class Picture
{
    /// <summary>Its proportions and natural size; zero when it fits any.</summary>
    public virtual Vector2 Size => Vector2.Zero;

    /// <summary>Parts along the edges that keep their size when the picture is stretched; none stretches it as a whole.</summary>
    public Edges FirmEdges { get; init; }
}
