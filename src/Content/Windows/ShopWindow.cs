/*
 * Builds the shop as one scrolling list with the special offers on top and three shelves of two
 * sections below. Make creates the empty sections, turns five of them into collections that
 * produce their cards from the Card template, and gives the sixth a fixed card for a purchase
 * already made. MakeCard lays out one card for all five collections; its price, timer and gift
 * share one place, so the view has to choose which of them is visible.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the shop: shelves of cards, one below the other.</summary>
public static class ShopWindow
{
    private const float CardWidth = 318, CardHeight = 330, HeaderHeight = 78, NoteHeight = 44;

    public static readonly Template<UiShopView> Template = new(nameof(UiShopView), Make);

    private static readonly Template<UiShopItemsView> Card = new(nameof(UiShopItemsView), MakeCard);

    private static UiShopView Make()
    {
        var shelves = Lists.Rows();
        var frame = new WindowFrame(1540, 900, Texts.Title().Says("feature_shop"));
        // The top inset equals the height of the note, which therefore stays put above the list
        // while the shelves scroll.
        var list = Lists.Make(Rect.Filling(0, NoteHeight), shelves);
        frame.Content.Add(new SceneObject("Note", Rect.Band(1, NoteHeight), Texts.Soft(30).Says("shop_test")));
        frame.Content.Add(list.Object);
        // Its height follows the number of offers, since it lies in the same scrolling list as the
        // shelves and pushes them down.
        var offers = shelves.Object.Add(new SceneObject("Offers", new Rect { FitsHeight = true },
            new Grid { CellSize = OfferWindows.CardSize, Spacing = new(20, 14), Limit = GridLimit.Columns, LimitCount = 2 }));
        // The order of these calls is the order of the shelves from top to bottom.
        var (chests, gifts) = AddShelf("shop_chests", "chest_caption_chest_gift");
        var (coins, noAds) = AddShelf("currency_caption_RegularCoins", "shop_noads");
        var (gems, tickets) = AddShelf("currency_caption_Gem", "currency_caption_Tickets");
        // Has the size of a normal card, so the shelf looks the same as the others. The view
        // receives the whole section as rootPurchasedNoAds, so hiding it takes the header away
        // too.
        var bought = noAds.Add(new SceneObject("Bought", Rect.Sized(CardWidth, CardHeight), new Image(Looks.ChosenCard)));
        bought.Add(new SceneObject("Tick", Rect.At(.5f, .5f, 190, 190), Icons.Of(SymbolBook.Tick)));
        return frame.Root.Add(new UiShopView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, scrollRect = list, rootPurchasedNoAds = noAds,
            offerShopIconCollection = offers.Add(new UiCollectionCustomView<UiOfferView>(offers)),
            collectionShopChest = Cards(chests), collectionShopGifts = Cards(gifts), collectionShopCoins = Cards(coins), collectionShopItemGems = Cards(gems),
            collectionShopItemTickets = Cards(tickets),
        });

        (SceneObject Left, SceneObject Right) AddShelf(string left, string right)
        {
            // Cards and header together are 330 + 78 = 408 high. The width of 0 leaves it to the
            // list to stretch the shelf.
            var shelf = shelves.Object.Add(new SceneObject("Shelf", Rect.Sized(0, CardHeight + HeaderHeight), new Row { Spacing = 40 }));
            return (shelf.Add(MakeSection(left)), shelf.Add(MakeSection(right)));
        }

        SceneObject MakeSection(string key)
        {
            // Align puts the cards on the bottom edge, which keeps the upper 78 free for the
            // header.
            var section = new SceneObject(key, Rect.Sized(null, CardHeight + HeaderHeight), new Row { Spacing = 16, Align = new(.5f, 0) });
            // Above the ring of the focus round a card.
            var header = Rect.At(.5f, 1, CardWidth + 36, HeaderHeight - 16);
            // Without this, the row would place the header beside the cards as if it were one of
            // them. It is 62 high, so 16 remain between it and the cards.
            header.IgnoresLayout = true;
            section.Add(new SceneObject("Header", header, Texts.Dark(Texts.Big).Says(key)));
            return section;
        }

        // The section is both the parent of the cards and the owner of the collection.
        static UiCollection<UiShopItemsView> Cards(SceneObject section) => section.Add(new UiCollection<UiShopItemsView>(section, Card));
    }

    private static UiShopItemsView MakeCard()
    {
        // Starts without a picture; the view sets it for the goods that the card shows.
        var icon = Icons.Of(null);
        var caption = Texts.Dark();
        var price = new PriceTag(size: Texts.Big);
        var time = Texts.Light();
        var (button, face) = Buttons.Make("Card", Rect.Sized(CardWidth, CardHeight), Looks.Card);
        // Counted from the top, the caption covers 10 to 66 and the icon 64 to 208. The foot
        // starts at 330 - 118 = 212, so a larger icon would run into it.
        face.Add(new SceneObject("Caption", Rect.At(.5f, 1, CardWidth - 28, 56, new(0, -10)), caption));
        face.Add(new SceneObject("Icon", Rect.At(.5f, 1, 144, 144, new(0, -64)), icon));
        // Lets presses through, so that a press on the price still reaches the button of the card.
        // The timer does the same.
        var priced = face.Add(new SceneObject("Price", Foot(), new Image(Looks.Green.Face) { StopsPresses = false }));
        priced.Add(price.Object);
        var timer = face.Add(new SceneObject("Timer", Foot(), new Image(Looks.Pill) { StopsPresses = false }));
        timer.Add(new SceneObject("Clock", Rect.At(0, .5f, 64, 64, new(14, 2)), Icons.Of(SymbolBook.Clock)));
        timer.Add(new SceneObject("Left", Rect.Filling(84, 8, 20, 12), time));
        // Has no image, since the two buttons inside it bring their own. These are separate from
        // the button of the card.
        var gift = face.Add(new SceneObject("Gift", Foot()));
        var (advert, ticket) = GiftButtons.Add(gift, static () => Rect.Filling(), static () => Texts.Light(Texts.Small).Says(GiftButtons.Take));
        return button.Object.Add(new UiShopItemsView
        {
            button = button, icon = icon, textCaption = caption, rootPrice = priced, iconPrice = price.Icon, textPrice = price.Amount,
            colorEnough = Colour.White, colorNotEnough = Looks.MissingOnDark, colorHeld = Looks.HeldOnDark,
            rootTimer = timer, textTimer = time, rootReward = gift, buttonReward = advert, buttonTickets = ticket,
        });

        // Price, timer and gift call this for the same place but need a Rect of their own, because
        // a Rect is tied to its object.
        static Rect Foot() => Rect.At(.5f, 0, CardWidth - 36, 100, new(0, 18));
    }
}
