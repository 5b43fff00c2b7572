namespace Keepshore.Engine.Canvases;

/// <summary>Clips everything below its object to its rect, both for drawing and for presses.</summary>
public sealed class Mask : Element
{
    /// <summary>Radius of the corners.</summary>
    public float Rounding { get; set => Repaint(ref field, value); }
}
