using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes the frames in which goods and items lie.</summary>
public static class Slots
{
    /// <param name="rarity">0 for the plainest.</param>
    public static SceneObject Make(Rect rect, int rarity, Picture? picture, string amount = "", string level = "")
    {
        var slot = new SceneObject("Slot", rect, new Image(Looks.Rarities[rarity]));
        slot.Add(new SceneObject("Icon", Rect.Filling(18, 14, 18, 22), Icons.Of(picture)));
        slot.Add(new SceneObject("Amount", new Rect { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), SizeDelta = new(-20, 42), AnchoredPosition = new(0, 4) },
            Texts.Light(amount, Texts.Small).ToTheRight()));
        slot.Add(new SceneObject("Level", Rect.At(0, 1, 110, 40, new(12, -6)), Texts.Light(level, 26).ToTheLeft()));
        return slot;
    }
}
