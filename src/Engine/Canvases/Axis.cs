namespace Keepshore.Engine.Canvases;

/// <summary>Canvases are laid out in x first, then in y, since the height of a text depends on its width.</summary>
public enum Axis
{
    X,
    Y,
}
