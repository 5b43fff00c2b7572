using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;

namespace Keepshore.Game.Visuals;

/// <summary>Marks what is pointed at.</summary>
public static class Highlights
{
    private static readonly Colour Edge = 0xFFE48A;

    /// <summary>Draws a bright edge round an object and all that stands on it.</summary>
    public static void ShowEdge(this SceneObject item, bool value)
    {
        foreach (var model in item.FindAll<Model>())
            model.Outline = value ? Edge : Colour.Clear;
    }
}
