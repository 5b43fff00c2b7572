using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases;

/// <summary>An element that is seen.</summary>
public abstract class Graphic : Element
{
    /// <summary>Multiplies every colour of what is shown.</summary>
    public Colour Tint { get; set => Repaint(ref field, value); } = Colour.White;

    /// <summary>Stops presses: its widget hears them, or nobody. Others let them through to what lies behind.</summary>
    public bool StopsPresses { get; set; }
}
