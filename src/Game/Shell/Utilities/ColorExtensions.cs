using Keepshore.Engine.Solids;

namespace Keepshore.Game.Shell.Utilities;

/// <summary>Converts colours to text.</summary>
public static class ColorExtensions
{
    /// <summary>Returns the form that the markup of texts uses, such as "#7F0AFF".</summary>
    public static string ToHexRgb(this Colour colour) => $"#{colour.R:X2}{colour.G:X2}{colour.B:X2}";
}
