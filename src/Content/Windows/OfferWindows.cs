using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The looks of special offers: the popup, the card in the shop, and the buttons that open the popup again.</summary>
public static class OfferWindows
{
    public static readonly Vector2 CardSize = new(690, 416);

    private const float IconSize = 80, ProductHeight = 224, ShelfMargin = 28, PopupShelfHeight = 296;

    public static readonly Template<UiOfferPopupContainerView> Popup = new(nameof(UiOfferPopupContainerView), static () =>
    {
        var title = Texts.Title();
        var frame = new WindowFrame(880, 640, title);
        return frame.Root.Add(new UiOfferPopupContainerView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, textTitle = title,
            popupRoot = frame.Content.Add(new UiCollectionCustomView<UiOfferView>(frame.Content)),
        });
    });

    public static readonly Template<UiOfferIconsView> IconPanel = new(nameof(UiOfferIconsView), MakeIconPanel);

    private static readonly Template<UiButtonOfferView> GoldButton = new("GoldOffer", static () => MakeIconButton(Looks.Gold.Face));

    private static readonly Template<UiButtonOfferView> BlueButton = new("BlueOffer", static () => MakeIconButton(Looks.Blue.Face));

    private static readonly Template<UiProductItemView> Product = new(nameof(UiProductItemView), static () => MakeProduct(new(204, ProductHeight), Looks.Card));

    /// <summary>Adds what comes first on the shelf, and returns it: a picture of the whole offer, or a large view of the first product.</summary>
    /// <param name="height">Height of the shelf without its margins, in units of the canvas.</param>
    /// <param name="text">The description, if the shelf is the only place for it.</param>
    private delegate (Image? Icon, UiProductItemView? LargeItem) AddFirst(SceneObject shelf, float height, Label? text);

    /// <summary>Adds the styles, under the names that the table of offers uses.</summary>
    public static void AddTo(AssetStore assets)
    {
        Add(OfferStyle.Default, GoldButton, static (shelf, height, _) => (AddPicture(shelf, height), null));
        Add("LargeItem", BlueButton, static (shelf, height, _) =>
        {
            var product = MakeProduct(new(height * 1.35f, height), Looks.ChosenCard);
            shelf.Add(product.Object);
            return (null, product);
        });
        Add("NoAds", null, static (shelf, height, text) =>
        {
            var picture = AddPicture(shelf, height);
            shelf.Add(text is null ? new SceneObject("And", Rect.Sized(80, 80), Icons.Of(SymbolBook.Plus))
                : new SceneObject("Text", Rect.Sized(190, height), text));
            return (picture, null);
        });

        void Add(string name, Template<UiButtonOfferView>? button, AddFirst addFirst)
            => assets.Add($"{OfferStyle.Folder}/{name}",
                new OfferStyle(new($"Popup{name}", () => MakePopup(addFirst)), new($"Card{name}", () => MakeCard(addFirst)), button));
    }

    /// <summary>Makes the column below the settings. The counters of goods to its left stay visible.</summary>
    private static UiOfferIconsView MakeIconPanel()
    {
        const float Height = IconSize + 34, Gap = 8;
        var panel = new SceneObject("Offers", Rect.At(1, 1, IconSize, 4 * (Height + Gap), new(-36, -150)),
            new Canvas { TabOrder = (int)TabStops.SpecialOffers }, new Column { Spacing = Gap, Align = new(1, 1) });
        return panel.Add(new UiOfferIconsView { collection = panel.Add(new UiCollectionCustomView<UiButtonOfferView>(panel)) });
    }

    private static UiButtonOfferView MakeIconButton(RoundedBox look)
    {
        var (icon, time, sale) = (Icons.Of(null), Texts.Light(26), Badges.WithText("%"));
        var (button, face) = Buttons.Make("Button", Rect.At(.5f, 1, IconSize, IconSize), look);
        face.Add(new SceneObject("Icon", Rect.Filling(8, 6, 8, 12), icon));
        face.Add(sale);
        var place = new SceneObject("Offer", Rect.Sized(IconSize, IconSize + 34));
        place.Add(button.Object);
        var timer = button.Object.Add(new SceneObject("Time", Rect.At(.5f, 0, IconSize + 16, 34, new(0, -30)), time));
        return place.Add(new UiButtonOfferView
        {
            button = button, face = face, icon = icon, rootSaleMark = sale, rootTimer = timer, textDiscountCountdown = time,
        });
    }

    private static UiOfferView MakePopup(AddFirst addFirst)
    {
        var (popup, text) = (new SceneObject("Offer", Rect.Filling(0, 0, 0, 14)), Texts.Dark());
        popup.Add(new SceneObject("Text", Rect.At(.5f, 1, 780, 90, new(0, -PopupShelfHeight - 6)), text));
        return popup.Add(Fill(popup, addFirst, new Sizes(PopupShelfHeight, Foot: 112, Buy: 272, Side: 224, Discount: new(-76, 112)), title: null, text));
    }

    private static UiOfferView MakeCard(AddFirst addFirst)
    {
        var title = Texts.Dark(Texts.Big);
        var card = new SceneObject("Offer", new Rect { SizeDelta = CardSize }, new Image(Looks.Card));
        card.Add(new SceneObject("Title", Rect.At(.5f, 1, CardSize.X - 220, 56, new(0, -8)), title));
        return card.Add(Fill(card.Add(new SceneObject("Content", Rect.Filling(16, 68, 16, 16))), addFirst,
            new Sizes(ProductHeight + ShelfMargin, Foot: 78, Buy: 216, Side: 180, Discount: new(-8, 60)), title, Texts.Dark(Texts.Small)));
    }

    /// <summary>Makes a shelf with the products, and below it the remaining time and the button with the price.</summary>
    private static UiOfferView Fill(SceneObject content, AddFirst addFirst, Sizes sizes, Label? title, Label text)
    {
        var price = Texts.Light(Texts.Big);
        var discount = Texts.Light(Texts.Normal, Looks.BadgeOutline);
        var time = Texts.Light(36);
        bool isInShop = title is not null;
        var shelf = content.Add(new SceneObject("Products", Rect.Band(1, sizes.Shelf), new Image(Looks.Hollow), new Row { Spacing = 18 }));
        var (icon, largeItem) = addFirst(shelf, sizes.Shelf - ShelfMargin, isInShop ? text : null);
        // The row centres the remaining parts when the offer lacks one.
        var foot = content.Add(new SceneObject("Foot", Rect.Band(0, sizes.Foot), new Row { Spacing = 22 }));
        var timer = foot.Add(IconPlate.Make(Rect.Sized(sizes.Side, 58), Icons.Of(SymbolBook.Clock), time));
        var buy = Buttons.Wide("Buy", Rect.Sized(sizes.Buy, sizes.Foot), Looks.Green, price, SymbolBook.Shop);
        foot.Add(buy.Object);
        var corner = Rect.At(0, 1, 104, 104, sizes.Discount);
        var badge = content.Add(new SceneObject("Discount", corner, new Image(Looks.RedBadge) { StopsPresses = false }, Pops.OnShow(corner)));
        badge.Add(new SceneObject("Text", Rect.Filling(8, 8, 8, 8), discount));
        return new UiOfferView
        {
            IsInShop = isInShop, textTitle = title, textDescription = text, icon = icon, largeItem = largeItem, rootTimer = timer, textTimer = time,
            textPriceReal = price, rootDiscountMark = badge, textDiscount = discount, buttonBuy = buy,
            productCollection = shelf.Add(new UiCollection<UiProductItemView>(shelf, Product)),
        };
    }

    private static Image AddPicture(SceneObject shelf, float height)
    {
        var icon = Icons.Of(null);
        shelf.Add(new SceneObject("Picture", Rect.Sized(height * .9f, height), icon));
        return icon;
    }

    internal static UiProductItemView MakeProduct(Vector2 size, RoundedBox look)
    {
        var (icon, count, name) = (Icons.Of(null), Texts.Light(42), Texts.Dark(Texts.Small));
        var card = new SceneObject("Product", new Rect { SizeDelta = size }, new Image(look));
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, size.X - 60, size.Y - 92, new(0, -10)), icon));
        card.Add(new SceneObject("Count", Rect.At(1, 0, 130, 50, new(-12, 76)), count.ToTheRight()));
        card.Add(new SceneObject("Name", Rect.At(.5f, 0, size.X - 20, 70, new(0, 10)), name));
        return card.Add(new UiProductItemView { iconImage = icon, countText = count, nameText = name });
    }

    /// <param name="Shelf">Height of the shelf.</param>
    /// <param name="Foot">Height of the foot.</param>
    /// <param name="Buy">Width of the button.</param>
    /// <param name="Side">Width of the remaining time beside the button.</param>
    /// <param name="Discount">Position of the discount's badge, relative to the upper left corner.</param>
    private sealed record Sizes(float Shelf, float Foot, float Buy, float Side, Vector2 Discount);
}
