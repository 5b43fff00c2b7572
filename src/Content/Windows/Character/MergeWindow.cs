/*
 * Builds the window for merging and attaches its view to the frame. The upper part reads from left
 * to right: a row of source slots, an arrow, the result and the merge button, with a hint below
 * them. The rest is a list of cells to choose from. Places sets the number of slots and, through
 * SourcesWidth, where the arrow and the result stand.
 */
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Content.Windows.Character;

/// <summary>The look of the window that merges several items into a better one: sources and result above, the items to choose from below.</summary>
public static class MergeWindow
{
    /// <summary>Largest number of sources that a merge has.</summary>
    public const int Places = 3;

    /// <summary>
    /// SourcesWidth is 3 * (152 + 12) = 492. It counts a gap after the last slot too, though the
    /// slots need only 480. UpperHeight leaves 16 below the hint, which ends at 246.
    /// </summary>
    private const float Width = 1180, Height = 880, SlotSize = 152, Gap = 12, ResultSize = 180, UpperHeight = 262, SourcesWidth = Places * (SlotSize + Gap);

    public static readonly Template<UiCharacterItemMergeView> Template = new(nameof(UiCharacterItemMergeView), Make);

    private static UiCharacterItemMergeView Make()
    {
        var frame = new WindowFrame(Width, Height, Texts.Title().Says("gear_merge"));
        var sources = frame.Content.Add(new SceneObject("Sources", Rect.At(0, 1, SourcesWidth, ResultSize, new(6, -6)), new Row { Spacing = Gap }));
        // The collection expression runs the query once and keeps the slots. The loop below and
        // the view therefore use the same objects; a lazy query would build new ones each time it
        // was read.
        SlotItemMergeView[] slots = [.. Enumerable.Range(0, Places).Select(static _ => MakeSlot())];
        foreach (var slot in slots)
            sources.Add(slot.Object);
        frame.Content.Add(new SceneObject("Arrow", Rect.At(0, 1, 88, 88, new(SourcesWidth + 4, -54)), Icons.Of(SymbolBook.Becomes)));
        var place = frame.Content.Add(new SceneObject("Result", Rect.At(0, 1, ResultSize, ResultSize, new(SourcesWidth + 98, -6)), new Image(Looks.Hollow)));
        // Added before the result item, which fills the same square and so covers the question
        // mark once it is shown.
        place.Add(new SceneObject("Unknown", Rect.Filling(), Texts.Soft(120, "?")));
        var result = Slots.MakeItem(Rect.Filling());
        place.Add(result.Object);
        // A child of the result, so it cannot be seen while the result is hidden.
        var ready = result.Object.Add(new SceneObject("Ready", Rect.At(1, 1, 76, 76, new(20, 18)), Icons.Of(SymbolBook.New)));
        var merge = Buttons.Wide("Merge", Rect.At(1, 1, 290, 120, new(-6, -34)), Looks.Green, Texts.Light(Texts.Big).Says("gear_merge"));
        // It costs nothing: the levels of the sources are paid back.
        merge.IsMain = true;
        frame.Content.Add(merge.Object);
        var hint = Texts.Soft(34);
        frame.Content.Add(new SceneObject("Hint", Rect.At(.5f, 1, Width - 120, 46, new(0, -ResultSize - 20)), hint));

        var grid = Lists.Cells();
        frame.Content.Add(Lists.Make(Rect.Filling(0, UpperHeight), grid).Object);
        return frame.Root.Add(new UiCharacterItemMergeView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonMerge = merge, slots = slots, textPlaces = hint, slotResult = result,
            readyRoot = ready,
            collectionInventoryCells = grid.Object.Add(new UiCollection<UiInventoryCell>(grid.Object, Slots.Cell)),
        });
    }

    private static SlotItemMergeView MakeSlot()
    {
        // The button goes on the slot itself and not on the item, so an empty slot can be pressed
        // as well. The plus lies beneath the item, which covers it when the slot is taken.
        var (press, cell) = (new Button { GreysOut = false }, Slots.MakeItem(Rect.Filling()));
        var place = new SceneObject("Source", Rect.Sized(SlotSize, SlotSize), new Image(Looks.Hollow), press);
        place.Add(new SceneObject("Free", Rect.Filling(30, 30, 30, 30), Icons.Of(SymbolBook.Plus)));
        place.Add(cell.Object);
        return place.Add(new SlotItemMergeView { cell = cell, buttonSelect = press });
    }
}
