/*
 * Wraps the caller's own label in a dark plate that lets presses through, and tints it cream
 * whatever colour it had before.
 */
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes small dark plates that explain something.</summary>
public static class Tips
{
    public static SceneObject Make(Rect rect, Label text)
    {
        var tip = new SceneObject("Tip", rect, new Image(Looks.Tip) { StopsPresses = false });
        text.Tint = 0xFFF3D8;
        tip.Add(new SceneObject("Text", Rect.Filling(26, 14, 26, 14), text));
        return tip;
    }
}
