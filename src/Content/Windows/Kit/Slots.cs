/*
 * Builds the framed squares that show goods and items, alone or in lists. Make puts an icon and an
 * amount on a frame, and the item, the currency slot and the choosable cell build on that face.
 * The view components get the very images and labels that stand in the tree, so what a view sets
 * on them is what the player sees. For the popping lists, Place wraps the slot in an outer object,
 * and the star from Sparkle belongs to the slot inside.
 */
using Keepshore.Content.Symbols;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Content.Windows.Kit;

/// <summary>Makes framed goods and items.</summary>
public static class Slots
{
    /// <summary>
    /// Side of a place and of a choosable cell, so both take the same room in a list.
    /// </summary>
    private const float Size = 132;

    /// <summary>A place in a list where an item pops up.</summary>
    public static readonly Template<SlotItemView> Item = new(nameof(SlotItemView), static () =>
    {
        var item = MakeItem(Rect.Filling());
        return Place(item.Object).Add(new SlotItemView { uiInventoryCell = item, fxShow = Sparkle(item.Object) });
    });

    /// <summary>A place in a list where an amount of a currency pops up.</summary>
    public static readonly Template<SlotItemCurrencyView> Currency = new(nameof(SlotItemCurrencyView), static () =>
    {
        var (icon, amount) = (Icons.Of(null), Texts.Light(Texts.Small));
        var view = new UiCurrencyViewBase { icon = icon, textAmount = amount };
        var slot = Make(Rect.Filling(), new Image(Looks.Card), icon, amount).Add(view).Object;
        return Place(slot).Add(new SlotItemCurrencyView { currencyView = view, fxShow = Sparkle(slot) });
    });

    /// <summary>A place in a list with an item that the player can choose.</summary>
    public static readonly Template<UiInventoryCell> Cell = new(nameof(UiInventoryCell), static () => MakeCell(Rect.Sized(Size, Size)));

    /// <summary>Makes an item that the player can choose.</summary>
    public static UiInventoryCell MakeCell(Rect rect)
    {
        var frame = new Image(Looks.Rarities[0]);
        var icon = Icons.Of(null);
        var amount = Texts.Light(Texts.Small);
        var press = new Button { GreysOut = false };
        var badge = Badges.Make();
        var face = Make(Rect.Filling(), frame, icon, amount);
        // The effect works on the face alone. The badge is added beside the face, not inside it.
        var cell = new SceneObject("Cell", rect, press, new PressEffect(face));
        cell.Add(face);
        cell.Add(badge.Object);
        return cell.Add(new UiInventoryCell
        {
            icon = icon, amount = amount, rarityRoot = frame, Frames = Looks.Rarities, buttonSelect = press, attentionState = badge,
            mergeSelected = AddOverlay("Selected", Looks.Chosen, SymbolBook.Tick), mergeUnable = AddOverlay("Unable", Looks.Veil, null),
            maxStateRoot = AddOverlay("Best", Looks.Veil, SymbolBook.Star),
        });

        // The overlays start hidden and let presses through to the button of the cell. They join
        // the face in the order of the calls below, after the icon and the amount.
        SceneObject AddOverlay(string name, RoundedBox look, Picture? symbol)
        {
            var overlay = face.Add(new SceneObject(name, Rect.Filling(), new Image(look) { StopsPresses = false }) { IsActive = false });
            if (symbol is not null)
                overlay.Add(new SceneObject("Symbol", Rect.At(0, 1, 54, 54, new(-4, 4)), Icons.Of(symbol)));
            return overlay;
        }
    }

    /// <summary>Makes an item that is only shown.</summary>
    public static UiInventoryCellSlot MakeItem(Rect rect)
    {
        var (frame, icon, amount) = (new Image(Looks.Rarities[0]), Icons.Of(null), Texts.Light(Texts.Small));
        return Make(rect, frame, icon, amount).Add(new UiInventoryCellSlot { icon = icon, amount = amount, rarityRoot = frame, Frames = Looks.Rarities });
    }

    /// <summary>
    /// The insets of the icon add up to 36 both across and down, so a slot of 132 leaves it a
    /// square of 96.
    /// </summary>
    private static SceneObject Make(Rect rect, Image frame, Image icon, Label amount)
    {
        var slot = new SceneObject("Slot", rect, frame);
        slot.Add(new SceneObject("Icon", Rect.Filling(18, 14, 18, 22), icon));
        slot.Add(new SceneObject("Amount", Rect.Band(0, 42, 10, 10, 4), amount.ToTheRight()));
        return slot;
    }

    /// <summary>
    /// The star of 76 sticks out 20 beyond the upper right corner of the slot.
    /// </summary>
    private static UiHelper Sparkle(SceneObject slot) => Sparkles.Add(slot, Rect.At(1, 1, 76, 76, new(20, 20)), .8f);

    private static SceneObject Place(SceneObject slot)
    {
        slot.Add(Pops.OnShow(slot.Require<Rect>()));
        var place = new SceneObject("Place", Rect.Sized(Size, Size));
        place.Add(slot);
        return place;
    }
}
