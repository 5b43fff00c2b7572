using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Economy.Currencies;

namespace Keepshore.Content.Windows.Kit;

/// <summary>The icon of a currency and a number, side by side and centred.</summary>
public sealed class PriceTag
{
    /// <summary>One of several prices in a row.</summary>
    public static readonly Template<UiCurrencyView> Item = MakeItem(170, 54, Texts.Normal);

    /// <summary>A smaller one, for the cards of a list.</summary>
    public static readonly Template<UiCurrencyView> SmallItem = MakeItem(108, 44, 28);

    /// <summary>One of two prices below each other, beside a button.</summary>
    public static readonly Template<UiCurrencyView> Line = MakeItem(300, 44, 34);

    public PriceTag(Picture? picture = null, string amount = "", float size = Texts.Normal)
    {
        Icon = Icons.Of(picture);
        Amount = Texts.Light(size, amount);
        Object = new SceneObject("PriceTag", Rect.Filling(), new Row { Spacing = size * .2f, FitsItems = false });
        Object.Add(new SceneObject("Icon", Rect.At(.5f, .5f, size * 1.35f, size * 1.35f), Icon));
        Object.Add(new SceneObject("Amount", Rect.Sized(null, size * 1.4f), Amount));
    }

    public SceneObject Object { get; }
    public Image Icon { get; }
    public Label Amount { get; }

    private static Template<UiCurrencyView> MakeItem(float width, float height, float size) => new(nameof(UiCurrencyView), () =>
    {
        var tag = new PriceTag(size: size);
        // The colour shows which amount the player lacks, and that is what locks the button.
        tag.Amount.KeepsColours = true;
        var place = new SceneObject("Price", Rect.Sized(width, height));
        place.Add(tag.Object);
        return tag.AddView(place);
    });

    /// <summary>Adds a view through which the game sets the icon and the number.</summary>
    /// <param name="root">The object that the game shows and hides with the view; by default the tag itself.</param>
    public UiCurrencyView AddView(SceneObject? root = null) => (root ?? Object).Add(new UiCurrencyView { icon = Icon, textAmount = Amount });
}
