namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Children from top to bottom.</summary>
public sealed class Column() : Line(Axis.Y);
