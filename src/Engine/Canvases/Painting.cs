using System.Numerics;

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
