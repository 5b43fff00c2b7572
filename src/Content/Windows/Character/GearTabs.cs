/*
 * Builds the weapon page and the tools page of the hero's window from one shared method, Make. A
 * table of slots decides what differs: the Id of each slot, the stat whose number stands below it,
 * and the picture of its outline. Make lays the slots out from the left, adds the merge button
 * with its badge and hint, fills the rest with the list of items, and then attaches the view that
 * refers to all of these.
 */
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;
using static Keepshore.Content.Models.Props.Tools;

namespace Keepshore.Content.Windows.Character;

/// <summary>The looks of the two tabs of gear: worn items above, the others below.</summary>
internal static class GearTabs
{
    private const float SlotSize = 158, Gap = 18, NumberHeight = 46, MergeWidth = 264;

    /// <summary>Distance of the slots from the top of the page. It keeps their badges below the tabs.</summary>
    private const float SlotTop = 26;

    /// <summary>
    /// Stat is null here, so Make puts no number below the slot. Having just one entry also makes
    /// Make place the hint beside the slot.
    /// </summary>
    private static readonly (string Slot, EUpgradeSequenceType? Stat, Picture Symbol)[] WeaponSlots = [("Weapon", null, Portray(static () => Swords[0]))];

    /// <summary>
    /// The order here is the order of the slots from left to right. Each Slot string becomes the Id
    /// of its SlotEquippedView as well as an object name, so it is a key and not just a label.
    /// </summary>
    private static readonly (string Slot, EUpgradeSequenceType? Stat, Picture Symbol)[] ToolSlots =
    [
        ("Axe", EUpgradeSequenceType.ObjectsDamageItemTypeAxe, Portray(static () => Axes[0])),
        ("Pickaxe", EUpgradeSequenceType.ObjectsDamageItemTypePickaxe, Portray(static () => Pickaxes[0])),
        ("FishingRod", EUpgradeSequenceType.ObjectsDamageItemTypeFishingRod, Portray(static () => FishingRods[0])),
        ("Scissors", EUpgradeSequenceType.ObjectsDamageItemTypeScissors, Portray(static () => Scissors[0])),
    ];

    public static UiTabGearView Weapon() => Make(EFeatureUnlockType.Equipment, WeaponSlots);

    public static UiTabGearView Tools() => Make(EFeatureUnlockType.Tools, ToolSlots);

    private static UiTabGearView Make(EFeatureUnlockType feature, (string Slot, EUpgradeSequenceType? Stat, Picture Symbol)[] slots)
    {
        // 26 + 158 + 46 + 22 = 252. The room for numbers is reserved on both tabs, also where none
        // is shown, so that their lists begin at the same height.
        const float UpperHeight = SlotTop + SlotSize + NumberHeight + 22;
        var page = CharacterWindow.Page($"{feature}");
        page.Add(new SceneObject("Ground", Rect.Filling(), new Image(Looks.Hollow)));
        var worn = new List<SlotEquippedView>();
        foreach (var (slot, stat, symbol) in slots)
        {
            // Count is read before the new view is added, so it is the index of this slot: the
            // four tools start at 16, 192, 368 and 544.
            float x = 16 + worn.Count * (SlotSize + Gap);
            var view = MakeSlot(slot, symbol, x);
            worn.Add(view);
            page.Add(view.Object);
            // The weapon's number stands below the hero.
            if (stat is { } toolStat)
                page.Add(CharacterWindow.Number(Rect.At(0, 1, SlotSize, NumberHeight, new(x, -SlotSize - SlotTop - 10)), toolStat, symbol).Object);
        }
        // Ends 126 below the top of the page. The hint of the tools tab starts at 134, so a taller
        // button would run into it.
        var merge = Buttons.Wide("Merge", Rect.At(1, 1, MergeWidth, 104, new(-10, -22)), Looks.Blue, Texts.Light(Texts.Big).Says("gear_merge"));
        var badge = Badges.Make();
        merge.Object.Add(badge.Object);
        page.Add(merge.Object);
        // The hint stands beside a single slot; otherwise below the button, where there is room.
        var (place, hint) = slots.Length == 1 ? (Rect.At(0, 1, 480, 104, new(SlotSize + 60, -22)), Texts.Soft(34))
            : (Rect.At(1, 1, MergeWidth, 84, new(-10, -134)), Texts.Soft(28));
        page.Add(new SceneObject("Hint", place, hint));

        var grid = Lists.Cells();
        var list = Lists.Make(Rect.Filling(0, UpperHeight), grid);
        page.Add(list.Object);
        // Lies over the area of the list, inset a little. The view receives it as
        // noItemsCaptionRoot and can switch it apart from the list.
        var nothing = page.Add(new SceneObject("Nothing", Rect.Filling(90, UpperHeight + 20, 90, 20), Texts.Soft(Texts.Normal).Says("gear_no_items")));
        return page.Add(new UiTabGearView
        {
            FeatureUnlockType = feature, buttonMerge = merge, attentionMerge = badge, textMerge = hint, noItemsCaptionRoot = nothing, slotsEquipped = worn,
            collectionInventoryCells = grid.Object.Add(new UiCollection<UiInventoryCell>(grid.Object, Slots.Cell)),
        });
    }

    /// <summary>
    /// The outline goes in before the cell, so that it lies behind an item, and the badge goes in
    /// last. The view sits on the slot's own object, which is why Make can place the slot through
    /// view.Object.
    /// </summary>
    private static SlotEquippedView MakeSlot(string slot, Picture symbol, float x)
    {
        var (outline, cell, badge) = (Icons.Of(symbol), Slots.MakeCell(Rect.Filling()), Badges.Make());
        outline.Tint = Colour.Black.WithAlpha(.25f);
        var place = new SceneObject(slot, Rect.At(0, 1, SlotSize, SlotSize, new(x, -SlotTop)), new Image(Looks.Hollow));
        place.Add(new SceneObject("Outline", Rect.Filling(26, 22, 26, 26), outline));
        place.Add(cell.Object);
        place.Add(badge.Object);
        return place.Add(new SlotEquippedView { Id = slot, uiInventoryCell = cell, attentionState = badge });
    }
}
