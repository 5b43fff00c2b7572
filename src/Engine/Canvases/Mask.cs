namespace Keepshore.Engine.Canvases;

/// <summary>Cuts what lies below its object to its rect, for the eye and for presses.</summary>
public sealed class Mask : Element
{
    /// <summary>Radius of the corners.</summary>
    public float Rounding { get; set => Repaint(ref field, value); }
}
