using System.Numerics;
using Keepshore.Engine.Solids;

namespace Keepshore.Engine.Canvases.Pictures;

/// <summary>A drawing made of vector paths, sharp at every size, such as a lock or a coin.</summary>
/// <param name="width">Width of the area in which the paths are written, from (0, 0), y down.</param>
public sealed class Symbol(string name, float width, float height, params SymbolPath[] paths) : Picture
{
    public string Name => name;
    public IReadOnlyList<SymbolPath> Paths => paths;
    public override Vector2 Size => new(width, height);
}

/// <summary>One path of a symbol.</summary>
/// <param name="Data">Written as in SVG: "M10 10 L90 50 Z".</param>
/// <param name="LineWidth">Above 0, the path is drawn as a line with round ends; otherwise it is filled.</param>
public sealed record SymbolPath(string Data, Colour Colour, float LineWidth = 0);
