using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The tab of some slots: the items worn in them, and the others that fit.</summary>
internal sealed class GearTab : CharacterTab
{
    private readonly UiTabGearView _view;
    private readonly IInventoryItemsProvider _inventory;
    private readonly Action<string> _openInfo;
    private readonly string[] _slots;
    private EAttentionState? _attention;

    /// <param name="openInfo">Receives the guid of the chosen item.</param>
    /// <param name="openMerge">Receives the slots whose items can be merged.</param>
    public GearTab(UiTabGearView view, IInventoryItemsProvider inventory, ICurrencyController purse, Action<string> openInfo, Action<string[]> openMerge)
    {
        (_view, _inventory, _openInfo) = (view, inventory, openInfo);
        _slots = [.. view.slotsEquipped.Select(static slot => slot.Id)];
        view.buttonMerge.Clicked.Subscribe(_ => openMerge(_slots)).TiedTo(view);
        foreach (var slot in view.slotsEquipped)
            slot.uiInventoryCell.buttonSelect.Clicked.Subscribe(_ => openInfo(slot.uiInventoryCell.Guid)).TiedTo(view);
        Observable.Merge(inventory.OnCreateItem, inventory.OnRemoveItem, inventory.OnEquipChange, inventory.OnDisassemble, purse.OnCurrencyChange).Subscribe(_ => _attention = null).TiedTo(view);
        purse.OnCurrencyChange.Where(_ => view.Object.IsActiveInScene).Subscribe(_ => ShowMarks()).TiedTo(view);
    }

    public override void Show()
    {
        foreach (var slot in _view.slotsEquipped)
        {
            var worn = _inventory.GetEquippedBySlot(slot.Id);
            slot.uiInventoryCell.Object.IsActive = worn is not null;
            if (worn is not null)
                Fill(slot.uiInventoryCell, worn);
        }
        _view.collectionInventoryCells.Clear();
        foreach (var item in _inventory.SortItems(_inventory.GetAvailableItemsBySlots(_slots, excludeEquipped: true)))
        {
            var cell = _view.collectionInventoryCells.AddItem();
            Fill(cell, item);
            cell.buttonSelect.Clicked.Subscribe(_ => _openInfo(cell.Guid)).TiedTo(cell);
        }
        _view.noItemsCaptionRoot.IsActive = _view.collectionInventoryCells.Count() == 0;
        ShowMarks();
    }

    /// <summary>Called every second, but computed again only after a change.</summary>
    public override EAttentionState GetAttention() => _attention ??= CountAttention();

    private EAttentionState CountAttention()
    {
        if (_slots.Any(slot => CanUpgrade(_inventory.GetEquippedBySlot(slot))))
            return EAttentionState.Upgrade;
        bool canWear = _slots.Any(slot => _inventory.GetEquippedBySlot(slot) is null && _inventory.GetAvailableItemsBySlots([slot], excludeEquipped: true).Count > 0);
        return canWear || CanMerge() ? EAttentionState.Simple : EAttentionState.None;
    }

    private bool CanUpgrade(InventoryItemDto? item) => item is not null && _inventory.CanUpgrade(item.Guid!, out _, out _);

    private bool CanMerge() => _inventory.HasMergeItems(_inventory.GetAvailableItemsBySlots(_slots, excludeEquipped: false));

    private void ShowMarks()
    {
        _view.attentionMerge.SetState(CanMerge() ? EAttentionState.Simple : EAttentionState.None);
        foreach (var slot in _view.slotsEquipped)
        {
            var worn = _inventory.GetEquippedBySlot(slot.Id);
            var others = _view.collectionInventoryCells.GetItems().Where(cell => _inventory.GetItemData(cell.Id)!.Slot == slot.Id).ToList();
            var call = worn is null && others.Count > 0 ? EAttentionState.Simple : EAttentionState.None;
            slot.attentionState.SetState(call);
            foreach (var cell in others)
                cell.attentionState.SetState(call);
            slot.uiInventoryCell.attentionState.SetState(CanUpgrade(worn) ? EAttentionState.UpgradeGreen : EAttentionState.None);
        }
    }

    private void Fill(UiInventoryCell cell, InventoryItemDto item)
    {
        cell.ShowItem(item.Id!, item.Level);
        cell.Guid = item.Guid!;
    }
}

/// <summary>The view of such a tab. The weapon has one, all tools share another.</summary>
public sealed class UiTabGearView : UiCharacterTabView
{
    public required Button buttonMerge { get; init; }

    public required AttentionState attentionMerge { get; init; }

    public required SceneObject noItemsCaptionRoot { get; init; }

    public required IReadOnlyList<SlotEquippedView> slotsEquipped { get; init; }

    public required UiCollection<UiInventoryCell> collectionInventoryCells { get; init; }
}

/// <summary>A slot of the hero's gear. The worn item covers the slot's own picture.</summary>
public sealed class SlotEquippedView : UiView
{
    public required string Id { get; init; }

    public required UiInventoryCell uiInventoryCell { get; init; }

    /// <summary>Shown when the slot is empty and an item for it exists.</summary>
    public required AttentionState attentionState { get; init; }
}
