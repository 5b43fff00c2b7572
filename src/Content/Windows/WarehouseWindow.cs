/*
 * Builds a framed window with a list of rows above a pair of reward buttons. Make creates the
 * frame, the list and the buttons and hands them to UiRewardedKeepsView, while Row is the template
 * from which the view's collection makes its entries. Row is initialised after Template, so Make
 * may only run once both fields are set.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Game.Goods.Workers;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows;

/// <summary>The look of the window that sends the goods of many piles to the hero at once.</summary>
public static class WarehouseWindow
{
    private const float Width = 900, RowHeight = 104, ButtonHeight = 142;

    public static readonly Template<UiRewardedKeepsView> Template = new(nameof(UiRewardedKeepsView), Make);

    private static readonly Template<UiRewardedKeepsItemView> Row = new(nameof(UiRewardedKeepsItemView), static () =>
    {
        var (icon, caption, amount) = (Icons.Of(null), Texts.Dark().ToTheLeft(), Texts.Light(Texts.Small));
        var row = new SceneObject("Row", Rect.Sized(0, RowHeight), new Image(Looks.Card));
        row.Add(new SceneObject("Icon", Rect.At(0, .5f, 82, 82, new(18, 2)), icon));
        row.Add(new SceneObject("Caption", Rect.At(0, .5f, 300, 70, new(118, 2)), caption));
        // The bar takes the amount text as its label, so that text isn't added to the row itself.
        // The bar ends 92 from the right edge, which leaves room for the badge.
        var bar = Bars.Make("Bar", Rect.At(1, .5f, 240, 46, new(-92, 2)), Looks.LightTrack, Looks.GreenFill, amount);
        row.Add(bar.Object);
        var full = row.Add(Badges.WithText("!"));
        var place = full.Require<Rect>();
        // The badge comes with its own placement. Anchors and pivot all move to the middle of the
        // right edge, so the offset below puts its right side 24 inside the row.
        place.AnchorMin = new(1, .5f);
        place.AnchorMax = new(1, .5f);
        place.Pivot = new(1, .5f);
        place.AnchoredPosition = new(-24, 2);
        return row.Add(new UiRewardedKeepsItemView
        {
            iconResource = icon, textCaption = caption, sliderResFullness = bar, textProgress = amount, rootIsFull = full,
        });
    });

    private static UiRewardedKeepsView Make()
    {
        var frame = new WindowFrame(Width, 880, Texts.Title().Says("building_caption_BuildingWarehouse"));
        var rows = Lists.Rows();
        // The bottom margin is the button's height, the line below it and a gap of 24. The buttons
        // start at RoomForLine and are 142 high, so the list ends 24 above them.
        frame.Content.Add(Lists.Make(Rect.Filling(0, 0, 0, ButtonHeight + GiftButtons.RoomForLine + 24), rows).Object);
        // Rect and text are passed as functions, so that each of the two buttons can have its own
        // instances.
        var (advert, ticket) = GiftButtons.Add(frame.Content, static () => Rect.At(.5f, 0, 360, ButtonHeight, new(0, GiftButtons.RoomForLine)),
            static () => Texts.Light().Says(GiftButtons.Take));
        GiftButtons.Explain(advert, ticket, Width - 80);
        return frame.Root.Add(new UiRewardedKeepsView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonReward = advert, buttonTickets = ticket,
            collectionRewardedKeepsItem = rows.Object.Add(new UiCollection<UiRewardedKeepsItemView>(rows.Object, Row)),
        });
    }
}
