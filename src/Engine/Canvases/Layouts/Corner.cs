namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Where the first cell of a grid lies.</summary>
public enum Corner
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
}
