using Keepshore.Engine.Solids;

namespace Keepshore.Game.Shell.Utilities;

/// <summary>Writes colours as text.</summary>
public static class ColorExtensions
{
    /// <summary>As marks in a text want it.</summary>
    public static string ToHexRgb(this Colour colour) => $"#{colour.R:X2}{colour.G:X2}{colour.B:X2}";
}
