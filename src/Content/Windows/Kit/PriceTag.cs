using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Objects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The sign of a currency and a number, side by side in the middle.</summary>
public sealed class PriceTag
{
    public PriceTag(Picture? picture, string amount, float size = Texts.Normal)
    {
        Icon = Icons.Of(picture);
        Amount = Texts.Light(amount, size);
        Object = new SceneObject("PriceTag", Rect.Filling(), new Row { Spacing = size * .2f, FitsItems = false });
        Object.Add(new SceneObject("Icon", Rect.At(.5f, .5f, size * 1.35f, size * 1.35f), Icon));
        Object.Add(new SceneObject("Amount", new Rect { FitsWidth = true, SizeDelta = new(0, size * 1.4f) }, Amount));
    }

    public SceneObject Object { get; }

    public Image Icon { get; }

    public Label Amount { get; }
}
