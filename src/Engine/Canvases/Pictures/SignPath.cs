using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>One path of a sign.</summary>
/// <param name="Data">Written as in SVG: "M10 10 L90 50 Z".</param>
/// <param name="LineWidth">Above 0 the path is drawn as a line with round ends, else it is filled.</param>
public sealed record SignPath(string Data, Colour Colour, float LineWidth = 0);
