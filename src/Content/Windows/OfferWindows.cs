using System.Numerics;
using Keepshore.Content.Signs;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows;

/// <summary>The looks of special offers: the popup, and the buttons that open it again.</summary>
public static class OfferWindows
{
    public static readonly Vector2 ShopSize = new(690, 560);

    private const float IconSize = 92;

    public static readonly Template<UiOfferPopupContainerView> Popup = new(nameof(UiOfferPopupContainerView), MakePopup);

    /// <summary>A card in the shop.</summary>
    public static readonly Template<UiOfferView> ShopEntry = new(nameof(UiOfferView), static () =>
    {
        var title = Texts.Dark("", Texts.Big);
        var card = new SceneObject("Offer", new Rect { SizeDelta = ShopSize }, new Image(Looks.Card));
        card.Add(new SceneObject("Title", Rect.At(.5f, 1, ShopSize.X - 40, 60, new(0, -8)), title));
        return card.Add(MakeOffer(card.Add(new SceneObject("Content", Rect.Filling(18, 70, 18, 18))), title, isInShop: true));
    });

    public static readonly Template<UiOfferIconsView> IconPanel = new(nameof(UiOfferIconsView), MakeIconPanel);

    private static readonly Template<UiButtonOfferView> IconButton = new(nameof(UiButtonOfferView), static () =>
    {
        var (icon, time, button) = (Icons.Of(null), Texts.Light("", 26), new Button());
        var face = new SceneObject("Face", Rect.Filling(), new Image(Looks.Gold.Face));
        face.Add(new SceneObject("Icon", Rect.Filling(8, 6, 8, 12), icon));
        var place = new SceneObject("Offer", new Rect { SizeDelta = new(IconSize, IconSize + 34) });
        place.Add(new SceneObject("Button", Rect.At(.5f, 1, IconSize, IconSize), button, new PressEffect(face))).Add(face);
        var timer = button.Object.Add(new SceneObject("Time", Rect.At(.5f, 0, IconSize + 16, 34, new(0, -30)), time));
        return place.Add(new UiButtonOfferView { button = button, face = face, icon = icon, rootTimer = timer, textDiscountCountdown = time });
    });

    private static readonly Template<UiProductItemView> Product = new(nameof(UiProductItemView), static () =>
    {
        var (icon, count, name) = (Icons.Of(null), Texts.Light("", 42), Texts.Dark("", Texts.Small));
        var card = new SceneObject("Product", new Rect { SizeDelta = new(204, 224) }, new Image(Looks.Card));
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, 124, 124, new(0, -12)), icon));
        card.Add(new SceneObject("Count", Rect.At(1, 1, 130, 50, new(-12, -98)), count.ToTheRight()));
        card.Add(new SceneObject("Name", Rect.At(.5f, 0, 184, 70, new(0, 10)), name));
        return card.Add(new UiProductItemView { iconImage = icon, countText = count, nameText = name });
    });

    /// <summary>Between the buttons in the upper and in the lower right corner.</summary>
    private static UiOfferIconsView MakeIconPanel()
    {
        var grid = new Grid { CellSize = new(IconSize, IconSize + 34), Spacing = new(26, 12), Limit = GridLimit.Columns, LimitCount = 2, Align = Vector2.One, AlignsLastLine = true };
        var panel = new SceneObject("Offers", Rect.At(1, .5f, IconSize * 2 + 26, 264, new(-36, 20)), new Canvas(), grid);
        return panel.Add(new UiOfferIconsView { collection = panel.Add(new UiCollection<UiButtonOfferView>(panel, IconButton)) });
    }

    private static UiOfferPopupContainerView MakePopup()
    {
        var title = Texts.Title();
        var frame = new WindowFrame(860, 650, title);
        return frame.Root.Add(new UiOfferPopupContainerView
        {
            Body = frame.Body, CanvasGroup = frame.Group, buttonClose = frame.Close, buttonCloseBack = frame.Background, offer = frame.Content.Add(MakeOffer(frame.Content, title, isInShop: false)),
        });
    }

    private static UiOfferView MakeOffer(SceneObject content, Label title, bool isInShop)
    {
        float picture = isInShop ? 204 : 308;
        var (icon, text, price, time) = (Icons.Of(null), Texts.Dark(), Texts.Light("", Texts.Big), Texts.Light("", 42));
        content.Add(new SceneObject("Picture", Rect.At(0, 1, picture, 300), new Image(Looks.Hollow))).Add(new SceneObject("Icon", Rect.Filling(20, 20, 20, 20), icon));
        var products = content.Add(new SceneObject("Products", Rect.At(1, 1, 440, 224), new Row { Spacing = 24 }));
        var timer = content.Add(Purse.Make(Rect.At(1, 1, 250, 58, new(-90, -242)), Icons.Of(SignBook.Clock), time));
        content.Add(new SceneObject("Text", Rect.At(.5f, 1, isInShop ? 640 : 760, 84, new(0, -304)), text));
        var buy = Buttons.Wide("Buy", Rect.At(.5f, 0, 380, isInShop ? 90 : 116), Looks.Green, price, SignBook.Shop);
        content.Add(buy.Object);
        return new UiOfferView
        {
            IsInShop = isInShop,
            textTitle = title, textDescription = text, icon = icon, rootTimer = timer, textTimer = time, textPriceReal = price, buttonBuy = buy,
            productCollection = products.Add(new UiCollection<UiProductItemView>(products, Product)),
        };
    }
}
