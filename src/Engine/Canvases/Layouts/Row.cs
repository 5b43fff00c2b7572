namespace Keepshore.Engine.Canvases.Layouts;

/// <summary>Children from left to right.</summary>
public sealed class Row() : Line(Axis.X);
