namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>What decides how many cells lie side by side.</summary>
public enum GridLimit
{
    /// <summary>As many as fit into the rect.</summary>
    Room,
    Columns,
    Rows,
}
