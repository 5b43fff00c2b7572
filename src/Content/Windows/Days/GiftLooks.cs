/*
 * Builds the scene objects for a gift's contents and for the chests on a progress bar, and hands
 * their parts to the views that drive them. AddBar makes a slider and, over it, a collection whose
 * chests come from MakeChest. Each chest holds a hidden bubble, and Contents turns that bubble
 * into a list of its own, so both levels use the same Slot template. Contents and Rays also serve
 * callers that have a list or a waiting gift elsewhere.
 */
using Keepshore.Content.Models.Props;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows.Days;

/// <summary>The looks of a gift's contents, and of chests on a bar.</summary>
internal static class GiftLooks
{
    private const float SlotSize = 118, ChestSize = 128, BarHeight = 44;

    /// <summary>
    /// Closed serves two states: the chest at rest and the one that breathes while it is ready.
    /// </summary>
    private static readonly ModelPicture Closed = new(static () => Chests.Gift), Open = new(static () => Chests.GiftOpen);

    /// <summary>Shows either an item in a frame or an amount without one.</summary>
    private static readonly Template<SlotRewardCommonView> Slot = new(nameof(SlotRewardCommonView), static () =>
    {
        // The icon starts without a picture, which is left to the view. The framed item and the
        // amount overlap in the same square.
        var (icon, amount, item) = (Icons.Of(null), Texts.Light(40), Slots.MakeItem(Rect.Filling(12, 16, 12, 8)));
        var slot = new SceneObject("Gift", Rect.Sized(SlotSize, SlotSize));
        var good = slot.Add(new SceneObject("Amount", Rect.Filling()));
        good.Add(new SceneObject("Icon", Rect.Filling(4, 0, 4, 16), icon));
        // The negative margins let the number run 20 units past each side, so a long amount has
        // 118 + 40 = 158 units.
        good.Add(new SceneObject("Number", Rect.Band(0, 50, -20, -20), amount));
        slot.Add(item.Object);
        return slot.Add(new SlotRewardCommonView
        {
            slotItemCurrencyView = good.Add(new UiCurrencyViewBase { icon = icon, textAmount = amount }), slotItemView = item,
        });
    });

    private static readonly Template<UiDailyRewardChestView> Chest = new(nameof(UiDailyRewardChestView), MakeChest);

    /// <param name="list">The object that lays out the contents.</param>
    public static UiCollection<SlotRewardCommonView> Contents(SceneObject list) => list.Add(new UiCollection<SlotRewardCommonView>(list, Slot));

    /// <summary>Makes rays that shine behind something that waits to be taken.</summary>
    public static SceneObject Rays(Rect rect, Image light) => new("Rays", rect, light, Pops.Breath(rect, .06f, seconds: 2));

    /// <summary>Adds a bar with chests. The contents of a chest are drawn above everything that was added to the page before.</summary>
    public static (Slider Bar, UiCollection<UiDailyRewardChestView> Chests) AddBar(SceneObject page, float rightMargin)
    {
        // The track is stretched between the two margins. With a right margin of 90 it is 380
        // units narrower than the page, and its centre moves (290 - 90) / 2 = 100 units to the
        // right, which leaves 290 free on the left and 90 on the right.
        const float LeftMargin = 290;
        var place = page.Add(new SceneObject("Track",
            new Rect
            {
                AnchorMin = new(0, 1), AnchorMax = new(1, 1), SizeDelta = new(-LeftMargin - rightMargin, BarHeight),
                AnchoredPosition = new((LeftMargin - rightMargin) / 2, -80),
            }));
        var bar = Bars.Make("Bar", Rect.Filling(), Looks.LightTrack, Looks.GreenFill);
        place.Add(bar.Object);
        // Puts the last chest where a full bar ends.
        var chests = place.Add(new SceneObject("Chests", Rect.Filling(BarHeight / 2, 0, BarHeight / 2, 0)));
        return (bar, chests.Add(new UiCollection<UiDailyRewardChestView>(chests, Chest)));
    }

    private static UiDailyRewardChestView MakeChest()
    {
        // The button does without greying, because the chest shows its state through different
        // pictures.
        var (press, number) = (new Button { GreysOut = false }, Texts.Light(Texts.Small));
        var face = new SceneObject("Face", Rect.Filling());
        var closed = face.Add(new SceneObject("Closed", Rect.Filling(), Icons.Of(Closed)));
        var open = face.Add(new SceneObject("Open", Rect.Filling(), Icons.Of(Open)));
        var ready = face.Add(new SceneObject("Ready", Rect.Filling()));
        ready.Add(Rays(Rect.Filling(-16, -16, -16, -16), Icons.Of(SymbolBook.Rays)));
        var chest = Rect.Filling(-6, -6, -6, -6);
        ready.Add(new SceneObject("Chest", chest, Icons.Of(Closed), Pops.Breath(chest, .08f)));
        // Presses on the plate pass through it, so that it doesn't cover part of the chest's
        // button.
        face.Add(new SceneObject("Plate", Rect.At(.5f, 0, 64, 40, new(0, -6)), new Image(Looks.Pill) { StopsPresses = false }))
            .Add(new SceneObject("Number", Rect.Filling(4, 0, 4, 4), number));

        // Hangs from its upper edge, 26 units below the chest. The height is a slot plus the
        // paddings of 14 and 16. The width follows the contents: three slots need 3 * 118 + 2 * 14
        // + 40 = 422 units.
        var bubble = new Rect
        {
            AnchorMin = new(.5f, 0), AnchorMax = new(.5f, 0), Pivot = new(.5f, 1), SizeDelta = new(0, SlotSize + 30), AnchoredPosition = new(0, -26),
            FitsWidth = true,
        };
        var contents = new SceneObject("Contents", bubble, new Canvas(), new Image(Looks.Tip),
            new Row { Spacing = 14, Padding = new Edges(20, 14, 20, 16) }, Pops.OnShow(bubble)) { IsActive = false };
        // Only the face gets the press effect. The bubble is added to the root beside it, so it
        // stays still while the chest is pressed.
        var root = new SceneObject("Chest", Rect.Sized(ChestSize, ChestSize), press, new PressEffect(face));
        root.Add(face);
        root.Add(contents);
        return root.Add(new UiDailyRewardChestView
        {
            stateOpen = open, stateClose = closed, stateReady = ready, textDayCount = number, buttonSelect = press, uiChestRewardsPopUpView = bubble,
            collectionSlotRewardCommon = Contents(contents),
        });
    }
}
