/*
 * Builds the object trees of two windows and attaches to each root a view whose fields point at
 * the parts just made. Each Template field pairs the name of a view type with the method that
 * builds that view. Both methods take the same path: a WindowFrame first, then the parts inside
 * its Content, and last the view, since it needs references to them. In both windows items and
 * currencies are two collections over one shared container.
 */
using Keepshore.Content.Sounds;
using Keepshore.Content.Symbols;
using Keepshore.Content.Windows.Kit;
using Keepshore.Engine.Canvases.Layouts;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Visuals;

namespace Keepshore.Content.Windows.Character;

/// <summary>The looks of the window that shows what the player received, and of the one that asks before an item is disassembled.</summary>
public static class GainWindows
{
    private const float Cell = 180;

    public static readonly Template<UiCharItemReceivedInfoView> Received = new(nameof(UiCharItemReceivedInfoView), MakeReceived);

    public static readonly Template<UiCharacterItemDisassembleView> Disassembly = new(nameof(UiCharacterItemDisassembleView), MakeDisassembly);

    private static UiCharItemReceivedInfoView MakeReceived()
    {
        // Below is the room kept free under the list: 112 + 40 + 36 = 188. The note starts 140
        // above the bottom and ends at 180, which leaves 8 between it and the list. A new button
        // or note height has to keep that order.
        const float Height = 616, Above = 6, Button = 112, NoteHeight = 40, Below = Button + NoteHeight + 36;
        var frame = new WindowFrame(920, Height, Texts.Title().Says("gear_received"));
        // The frame's own button is hidden because the wide button made below is handed to the
        // view as buttonClose. The background stays a second way to close.
        frame.Close.Object.IsActive = false;
        var grid = new Grid { CellSize = new(Cell, Cell), Spacing = new(20, 20), Limit = GridLimit.Room, AlignsLastRow = true };
        var list = Lists.Make(Rect.Filling(0, Above, 0, Below), grid);
        // Centres a single line, which is the usual case.
        grid.Padding = new Edges(20, (Height - WindowFrame.HeightAroundContent - Above - Below - Cell) / 2);
        frame.Content.Add(list.Object);
        var take = Buttons.Wide("Take", Rect.At(.5f, 0, 300, Button), Looks.Green, Texts.Light(Texts.Big).Says("general_ok"));
        frame.Content.Add(take.Object);
        var note = frame.Content.Add(new SceneObject("Key", Rect.Band(0, NoteHeight, 0, 0, Button + 28), Texts.Dark(Texts.Small).Says("gear_key")));
        return frame.Root.Add(new UiCharItemReceivedInfoView
        {
            Body = frame.Body, buttonClose = take, buttonCloseBack = frame.Background, scrollbar = list, keyNote = note,
            // The first entries are there before the player can close the window.
            spawnDelay = .15f,
            FeedbackShow = new Feedback { Sound = new SoundFxData("received") { clip = WindowSounds.StarApply.clip } },
            collectionSlotInventoryCells = grid.Object.Add(new UiCollection<SlotItemView>(grid.Object, Slots.Item)),
            collectionSlotCurrency = grid.Object.Add(new UiCollection<SlotItemCurrencyView>(grid.Object, Slots.Currency)),
        });
    }

    private static UiCharacterItemDisassembleView MakeDisassembly()
    {
        const float Large = 180;
        var frame = new WindowFrame(920, 600, Texts.Title().Says("gear_apart"));
        var item = Slots.MakeItem(Rect.At(0, 1, Large, Large, new(10, -16)));
        frame.Content.Add(item.Object);
        frame.Content.Add(new SceneObject("Arrow", Rect.At(0, 1, 90, 90, new(Large + 34, -62)), Icons.Of(SymbolBook.Becomes)));
        // Starts at 326, which is 22 to the right of the arrow's end at 304. The insets of 16
        // above and content height - 196 below leave a height of 180, so the panel lines up with
        // the item on the left.
        var gains = frame.Content.Add(new SceneObject("Gains", Rect.Filling(Large + 146, 16, 0, 600 - WindowFrame.HeightAroundContent - Large - 16),
            new Image(Looks.Hollow), new Row { Spacing = 20 }));
        frame.Content.Add(new SceneObject("Text", Rect.At(.5f, 0, 820, 90, new(0, 146)), Texts.Dark().Says("gear_apart_text")));
        var disassemble = Buttons.Wide("Apart", Rect.At(.5f, 0, 440, 116), Looks.Red, Texts.Light(Texts.Big).Says("gear_apart"));
        // Being costly keeps the focus from beginning at this button.
        disassemble.IsCostly = true;
        frame.Content.Add(disassemble.Object);
        return frame.Root.Add(new UiCharacterItemDisassembleView
        {
            Body = frame.Body, buttonClose = frame.Close, buttonCloseBack = frame.Background, buttonDisassemble = disassemble, uiInventoryCellSlot = item,
            collectionSlotInventoryCells = gains.Add(new UiCollection<SlotItemView>(gains, Slots.Item)),
            collectionSlotCurrency = gains.Add(new UiCollection<SlotItemCurrencyView>(gains, Slots.Currency)),
        });
    }
}
