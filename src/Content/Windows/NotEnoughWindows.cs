/*
 * Builds two windows for a player who is short of something. MakePrice shows a row of price parts
 * above the ways to get them, which TwoWays lays out; MakeSkip shows a single amount above a
 * button to the shop. Both start from a WindowFrame, whose cross and background close the window,
 * and end by adding a view to the frame's root with references to the parts.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The looks of the windows that help a player who can't pay.</summary>
public static class NotEnoughWindows
{
    public static readonly Template<UiPopupNotEnoughRwView> Price = new(nameof(UiPopupNotEnoughRwView), MakePrice);

    /// <summary>For a player who lacks the gems to skip a wait.</summary>
    public static readonly Template<UiOfferNotEnoughView> Skip = new(nameof(UiOfferNotEnoughView), MakeSkip);

    /// <summary>
    /// One part of the price, an icon with its amount and a tick over the plate. MakePrice passes
    /// this template to the collection, which makes the parts from it.
    /// </summary>
    private static readonly Template<UiItemNotEnoughPrice> Part = new(nameof(UiItemNotEnoughPrice), static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(42));
        var part = IconPlate.Make(Rect.Sized(180, 64), icon, amount);
        var tick = part.Add(new SceneObject("Has", Rect.At(.66f, .5f, 58, 58), Icons.Of(SymbolBook.Tick)));
        return part.Add(new UiItemNotEnoughPrice { icon = icon, textAmount = amount, rootIconCheck = tick });
    });

    private static UiPopupNotEnoughRwView MakePrice()
    {
        var frame = new WindowFrame(860, 610, Texts.Title().Says("general_need"));
        // Three parts take 3 * 180 + 2 * 34 = 608 of the 760 units. A fourth would need 822, more
        // than the row has.
        var price = frame.Content.Add(new SceneObject("Price", Rect.At(.5f, 1, 760, 80, new(0, -6)), new Row { Spacing = 34 }));
        // Receives the content as its parent and puts its own buttons and cards there, which is
        // why nothing from it is added to the frame below.
        var ways = new TwoWays(frame.Content, GiftButtons.Take);
        // The advert and the currency each get a view on their own card, made from the icon and
        // text that the card already has.
        return frame.Root.Add(new UiPopupNotEnoughRwView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonGems = ways.Buy, buttonTickets = ways.Ticket,
            buttonRewardSmart = ways.Advert,
            uiCurrencyViewForRewards = ways.AdvertCard.Object.Add(new UiCurrencyView { icon = ways.AdvertCard.Icon, textAmount = ways.AdvertCard.Text }),
            uiCurrencyViewForGems = ways.CurrencyCard.Object.Add(new UiCurrencyView { icon = ways.CurrencyCard.Icon, textAmount = ways.CurrencyCard.Text }),
            gemPrice = ways.Price.AddView(),
            collectionUiItemNotEnoughPrice = price.Add(new UiCollection<UiItemNotEnoughPrice>(price, Part)),
        });
    }

    private static UiOfferNotEnoughView MakeSkip()
    {
        var frame = new WindowFrame(560, 400, Texts.Title().Says("general_need"));
        var column = frame.Content.Add(new SceneObject("Column", Rect.Filling(), new Column { Spacing = 24 }));
        var amount = new PriceTag(size: 70);
        // Add returns the child it was given, so the tag lands inside the hollow box and not in
        // the column beside it.
        column.Add(new SceneObject("Amount", Rect.Sized(360, 120), new Image(Looks.Hollow))).Add(amount.Object);
        var shop = Buttons.Wide("Shop", Rect.Sized(360, 112), Looks.Green, Texts.Light(Texts.Big).Says("feature_shop"), SymbolBook.Shop);
        column.Add(shop.Object);
        return frame.Root.Add(new UiOfferNotEnoughView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonGetCurrency = shop,
            currencyNeed = amount.AddView(),
        });
    }
}
