using Keepshore.Content.Symbols;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes stars that pop up on a part of the screen for a moment.</summary>
public static class Sparkles
{
    /// <summary>Adds a hidden star to a part.</summary>
    /// <param name="rect">Place of the star on the part.</param>
    /// <param name="feedback">What the player feels together with the star.</param>
    /// <returns>Shows the star for this time whenever it is activated. It belongs to the part.</returns>
    public static UiHelper Add(SceneObject part, Rect rect, float seconds, Feedback? feedback = null)
    {
        var star = part.Add(new SceneObject("Sparkle", rect, Icons.Of(SymbolBook.New), Pops.OnShow(rect)) { IsActive = false });
        return part.Add(new UiHelper(star) { LifeTime = seconds, Feedback = feedback });
    }
}
