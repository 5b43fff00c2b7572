/*
 * Builds the window in which people place their orders, without the usual frame, so there is no
 * background to catch presses. Make puts a row of portraits on the upper edge of a low sheet, the
 * goods of the chosen order on the left and the buttons on the right. Three collections fill
 * portraits, required goods and rewards from their own templates, and the two kinds of goods share
 * MakeCard. The order and the text for an empty slot lie on top of each other, and the view
 * switches between them.
 */
using Keepshore.Content.Models.People;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Goods.Orders;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Layouts;

namespace Keepshore.Content.Windows;

/// <summary>
/// The look of the orders. Their window is low, so that the trade tent stays visible, and only its buttons stop presses: everywhere else a finger steers
/// the hero.
/// </summary>
public static class TradeOffersWindow
{
    /// <summary>Looks of the people who place orders.</summary>
    private static readonly string[] People = ["Merchant", "Sailor", "Townswoman", "Guest", "Fisher", "Villager"];

    /// <summary>
    /// NarrowWidth can't go below the 104 of the icon in MakeCard; at 110 it leaves 3 on either
    /// side.
    /// </summary>
    private const float PortraitSize = 136, ItemWidth = 146, NarrowWidth = 110, ItemHeight = 178, CardSpacing = 10, ButtonWidth = 250;

    public static readonly Template<UiTradeOffersView> Template = new(nameof(UiTradeOffersView), Make);

    private static readonly RoundedBox Disc = new()
    {
        Top = 0x93D3FF, Bottom = 0x3D8AE4, Rim = Looks.Outline, RimWidth = 6, Foot = 4, Rounding = 99, Shine = 0,
    };

    private static readonly RoundedBox ChosenRing = new() { Top = 0xFFE27A, Bottom = 0xF7A92C, Rim = Looks.Outline, RimWidth = 5, Rounding = 120, Shine = 0 };

    /// <summary>
    /// Set after Template and read by Make, as are the two templates below. Make must therefore not
    /// run before the static fields are ready.
    /// </summary>
    private static readonly Template<UiTradeOfferPortraitItemView> Portrait = new(nameof(UiTradeOfferPortraitItemView), MakePortrait);

    private static readonly Template<UiTradeOfferRequiredItemView> Required = new(nameof(UiTradeOfferRequiredItemView), MakeRequired);

    private static readonly Template<UiTradeOfferRewardItemView> Reward = new(nameof(UiTradeOfferRewardItemView), MakeReward);

    private static UiTradeOffersView Make()
    {
        // Leaves the lower left corner free for the thumb that steers.
        var body = Rect.At(1, 0, 1250, 350, new(-210, 36));
        var root = new SceneObject("Window", Rect.Filling(), new Group(), new Canvas { InvitesFocus = true });
        // The sheet lets presses through, so a finger on its empty parts still steers. The
        // overhang passed to Footnote is the same as the offset of the portraits in the next line;
        // change them together.
        var paper = root.Add(new SceneObject("Body", body, new Image(Looks.Paper) { StopsPresses = false }, new Footnote(body, PortraitSize * .62f)));
        // The portraits rise 136 * .62, about 84, above the sheet and reach 52 into it. The order
        // begins at 62 for that reason.
        var portraits = paper.Add(new SceneObject("Portraits", Rect.At(.5f, 1, 1000, PortraitSize, new(0, PortraitSize * .62f)), new Row { Spacing = 26 }));

        var noOrder = paper.Add(new SceneObject("NoOrder", Rect.Filling(60, 70, 60, 40)));
        noOrder.Add(new SceneObject("Words", Rect.Filling(), Texts.Dark(Texts.Big).Says("orders_next")));
        // The buttons reach 50 + 250 = 300 in from the right edge, so the inset of 320 keeps 20
        // between them and the goods.
        var order = paper.Add(new SceneObject("Order", Rect.Filling(40, 62, ButtonWidth + 70, 26), new Row { Spacing = 22 }));
        // The required goods use Cards, which can make them narrower, while the rewards keep their
        // full width in a plain row.
        var (required, reward) = (Items(new Cards()), Items(new Row { Spacing = CardSpacing }));
        order.Add(required);
        order.Add(new SceneObject("Arrow", Rect.Sized(70, 70), Icons.Of(SymbolBook.Becomes)));
        order.Add(reward);

        // Has room for two buttons, not three: trade and skip take 114 + 18 + 84 = 216, and trade
        // and advert 246 of the 256.
        var buttons = paper.Add(new SceneObject("Buttons", Rect.At(1, 0, ButtonWidth, 256, new(-50, 28)), new Column { Spacing = 18, Align = new(.5f, .5f) }));
        var claim = Buttons.Wide("Trade", Rect.Sized(ButtonWidth, 114), Looks.Green, Texts.Light(Texts.Big).Says("orders_trade"));
        var skip = Buttons.Wide("Skip", Rect.Sized(ButtonWidth, 84), Looks.Red, Texts.Light().Says("orders_skip"));
        claim.IsCostly = skip.IsCostly = claim.IsMain = true;
        // Bears the same text as the skip button and is meant to stand in for it. It starts
        // inactive because all three would need 348.
        var advert = GiftButtons.ForAdvert(Rect.Sized(ButtonWidth, 114), Texts.Light().Says("orders_skip"));
        advert.Object.IsActive = false;
        foreach (var button in (SceneObject[])[claim.Object, skip.Object, advert.Object])
            buttons.Add(button);
        var close = Buttons.Cross();
        paper.Add(close.Object);

        return root.Add(new UiTradeOffersView
        {
            Body = body,
            CloseBtn = close,
            claimRewardBtn = claim,
            removeOrderBtn = skip,
            removeOrderByAdsBtn = advert,
            rootStateRegular = order,
            rootsStateNoOrders = noOrder,
            portraitCollectionView = portraits.Add(new UiCollection<UiTradeOfferPortraitItemView>(portraits, Portrait)),
            requiredCollectionView = required.Add(new UiCollection<UiTradeOfferRequiredItemView>(required, Required)),
            rewardCollectionView = reward.Add(new UiCollection<UiTradeOfferRewardItemView>(reward, Reward)),
            Portraits = [.. People.Select(static look => PeopleLooks.Of(look).Portrait)],
        });

        // The width is left open, so that it follows from the number of cards.
        static SceneObject Items(Layout layout) => new("Items", Rect.Sized(null, ItemHeight), layout);
    }

    private static UiTradeOfferPortraitItemView MakePortrait()
    {
        var select = new Button { GreysOut = false };
        // The face is an object of its own, so PressEffect can act on it without the ring round
        // it. It also carries the image that catches presses, as the item has none.
        var face = new SceneObject("Face", Rect.Filling(), new Image(Disc));
        var item = new SceneObject("Portrait", Rect.Sized(PortraitSize, PortraitSize), select, new PressEffect(face));
        // Reaches 15 beyond the portrait on each side. It must be added before the face: drawn
        // behind it, only its edge shows, as a ring.
        var selected = item.Add(new SceneObject("Selected", Rect.Filling(-15, -15, -15, -15), new Image(ChosenRing)) { IsActive = false });
        item.Add(face);
        var (picture, ring) = (Icons.Of(null), new Image(Looks.GreenFill) { Fill = Fill.Ring, FillAmount = 0, StopsPresses = false });
        // The inset of 6 matches the rim of the disc, so the ring for the waiting time runs just
        // inside it. It starts inactive and empty, and the view fills it through
        // imagePortraitTimer.
        var wait = face.Add(new SceneObject("Wait", Rect.Filling(6, 6, 6, 6), ring) { IsActive = false });
        face.Add(new SceneObject("Picture", Rect.Filling(16, 12, 16, 20), picture));
        var tick = face.Add(new SceneObject("Tick", Rect.At(1, 0, 58, 58, new(10, -4)), Icons.Of(SymbolBook.Tick)) { IsActive = false });
        return item.Add(new UiTradeOfferPortraitItemView
        {
            selectBtn = select, selectedGo = selected, imagePortrait = picture, checkMarkHasResources = tick, rootStateTimer = wait, imagePortraitTimer = ring,
        });
    }

    private static UiTradeOfferRequiredItemView MakeRequired()
    {
        var (icon, amount) = (Icons.Of(null), Texts.Dark(Texts.Big));
        var card = MakeCard(icon, amount);
        // Sticks out of the corner by 8 in both directions, so it covers less of the icon.
        var tick = card.Add(new SceneObject("Enough", Rect.At(1, 1, 54, 54, new(8, 8)), Icons.Of(SymbolBook.Tick)));
        // The view gets three colours for the amount and picks one by whether there is enough, too
        // little or the goods are held.
        return card.Add(new UiTradeOfferRequiredItemView
        {
            resourceImage = icon, resourceAmountText = amount, hasResourcesGo = tick, hasResourceTextColor = Looks.Ink,
            requiredResourceTextColor = Looks.Missing, heldColour = Looks.SoftInk, Source = Buttons.Source(card),
        });
    }

    private static UiTradeOfferRewardItemView MakeReward()
    {
        var (icon, amount) = (Icons.Of(null), Texts.Dark(Texts.Big));
        return MakeCard(icon, amount).Add(new UiTradeOfferRewardItemView { rewardImage = icon, rewardAmountText = amount });
    }

    private static SceneObject MakeCard(Image icon, Label amount)
    {
        // The width here counts for rewards only, since the grid of the required goods sets its
        // own cell size. Icon and amount suit both widths: the icon is centred and the amount
        // fills the card up to its insets.
        var card = new SceneObject("Item", Rect.Sized(ItemWidth, ItemHeight), new Image(Looks.Card) { StopsPresses = false });
        card.Add(new SceneObject("Icon", Rect.At(.5f, 1, 104, 104, new(0, -12)), icon));
        // Starts at 116, where the icon ends (12 + 104), and leaves 178 - 116 - 10 = 52 for the
        // number.
        card.Add(new SceneObject("Amount", Rect.Filling(8, 116, 8, 10), amount));
        return card;
    }

    /// <summary>Lays out the goods of an order beside each other. Four are narrower, so that there is room for the reward.</summary>
    private sealed class Cards : Grid
    {
        /// <summary>
        /// Works out the cells anew at each layout, because the number of goods changes with the
        /// order. As many columns as items keep them in one line. Of the 890 for the order, arrow
        /// and gaps take 114, which leaves 776. Four cards of 110 with gaps need 470, so 306
        /// remain, enough for two rewards (302); at the full width, they would need 614 and leave
        /// room for one.
        /// </summary>
        protected override void OnLayout(Axis axis)
        {
            (CellSize, Spacing) = (new Vector2(Items.Length > 3 ? NarrowWidth : ItemWidth, ItemHeight), new Vector2(CardSpacing));
            (Limit, LimitCount) = (GridLimit.Columns, Items.Length);
        }
    }
}
