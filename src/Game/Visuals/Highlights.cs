using Keepshore.Engine.Solids;

namespace Keepshore.Game.Visuals;

/// <summary>Highlights objects, for example targets.</summary>
public static class Highlights
{
    private static readonly Colour Edge = 0xFFE48A;

    /// <summary>Shows or removes a bright outline around the visible models of an object.</summary>
    public static void ShowEdge(this SceneObject item, bool value)
    {
        foreach (var model in item.FindAll<Model>())
            model.Outline = value ? Edge : Colour.Clear;
    }
}
