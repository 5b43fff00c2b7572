using System.Globalization;
using System.Text;
using Keepshore.Content.Models;
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Content.Symbols;

/// <summary>Builds symbols from a body with one dark, rounded outline, and details that add light and shade.</summary>
internal static class SymbolShapes
{
    private const float OutlineWidth = 7;

    internal static readonly Colour Ink = Palette.Outline;

    /// <summary>Makes a symbol from paths for an area of 100 by 100.</summary>
    public static Symbol Of(string name, SymbolPath[] body, params SymbolPath[] details)
        => new(name, 100, 100, [.. body.Select(part => part with { Colour = Ink, LineWidth = part.LineWidth + OutlineWidth * 2 }), .. body, .. details]);

    /// <summary>Returns a filled shape with round corners.</summary>
    public static SymbolPath[] Soft(string data, Colour colour, float rounding = 6) => [new SymbolPath(data, colour), new SymbolPath(data, colour, rounding)];

    public static SymbolPath Line(string data, Colour colour, float width) => new(data, colour, width);

    public static SymbolPath Fill(string data, Colour colour) => new(data, colour);

    public static string Circle(float x, float y, float radius)
        => string.Create(CultureInfo.InvariantCulture, $"M{x - radius} {y}a{radius} {radius} 0 1 0 {radius * 2} 0a{radius} {radius} 0 1 0 {-radius * 2} 0Z");

    /// <summary>Returns a closed ring of points round the middle, the first at the top. The points use the given radii in turn.</summary>
    public static string Ring(int points, params ReadOnlySpan<float> radii)
    {
        var path = new StringBuilder();
        for (int i = 0; i < points; i++)
        {
            float angle = i * MathF.Tau / points, radius = radii[i % radii.Length];
            path.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{50 + MathF.Sin(angle) * radius:F1} {50 - MathF.Cos(angle) * radius:F1}");
        }
        return path.Append('Z').ToString();
    }
}
