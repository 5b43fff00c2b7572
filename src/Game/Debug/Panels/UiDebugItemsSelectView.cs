/*
 * Adds or removes one piece at a time of the gear chosen in the nested item view, whose Chosen id
 * both buttons read at the click. The inventory's own signals then refresh the amount.
 */
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Gear;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Gives the player any piece of gear, or removes one.</summary>
public sealed class UiDebugItemsSelectView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly UiDebugItemView item = sheet.Part(static part => new UiDebugItemView(part));
    public readonly Button buttonAdd = sheet.Button("Add one");
    public readonly Button buttonSpend = sheet.Button("Take one");

    public void Construct(IInventoryItemsProvider inventory)
    {
        item.Begin("Sword_Normal", inventory.GetItemsId(), inventory.GetIconByItemId, id => inventory.GetItemCountById(id));
        On(buttonAdd, () => inventory.CreateItem(item.Chosen, save: true));
        On(buttonSpend, () => inventory.RemoveItemById(item.Chosen, save: true));
        // Choosing the current id again closes an open list and rereads the amount, which the
        // subscription below leaves alone while the panel is hidden.
        OnShow.Subscribe(_ => item.Choose(item.Chosen)).TiedTo(this);
        inventory.OnCreateItem.Merge(inventory.OnRemoveItem).Where(_ => Object.IsActiveInScene).Subscribe(_ => item.Refresh()).TiedTo(this);
    }
}
