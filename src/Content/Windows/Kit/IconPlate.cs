/*
 * Builds a pill-shaped plate with an icon at its left end; the overload for a picture and a string
 * only wraps them for the other, which does the layout.
 */
using Keepshore.Engine.Canvases.Pictures;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes dark plates with an icon and an amount or a time.</summary>
public static class IconPlate
{
    public static SceneObject Make(Rect rect, Picture? picture, string amount = "") => Make(rect, Icons.Of(picture), Texts.Light(42, amount));

    public static SceneObject Make(Rect rect, Image icon, Label amount)
    {
        // A plate 64 high gets an icon of 80.
        float size = rect.SizeDelta.Y * 1.25f;
        var plate = new SceneObject("IconPlate", rect, new Image(Looks.Pill) { StopsPresses = false });
        plate.Add(new SceneObject("Amount", Rect.Filling(size - 8, 4, 14, 4), amount));
        plate.Add(new SceneObject("Icon", Rect.At(0, .5f, size, size, new(-12, 2)), icon));
        return plate;
    }
}
