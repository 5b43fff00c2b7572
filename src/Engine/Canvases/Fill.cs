namespace Keepshore.Engine.Canvases;

/// <summary>From where an image grows with its fill amount.</summary>
public enum Fill
{
    Whole,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,

    /// <summary>Like a clock's hand, from the top to the right.</summary>
    Ring,
}
