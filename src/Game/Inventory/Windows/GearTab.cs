using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The tab for the gear of one or more slots: the worn items, and all others that fit.</summary>
public sealed class GearTab(
    EFeatureUnlockType feature, IInventoryItemsProvider inventory, ICurrencyController purse, IUiCharacterItemMergeViewPresenter merge,
    IUiCharacterItemInfoViewPresenter info, Lazy<UiCharacterUpgradeViewPresenter> window) : CharacterTab<UiTabGearView>(feature)
{
    private string[] _slots = [];
    private EAttentionState? _attention;

    /// <summary>An item may be worth a badge as soon as the player can pay for its next level.</summary>
    public override Observable<Unit> OnUpdate => purse.OnCurrencyChange.AsUnitObservable();

    public override void Show()
    {
        foreach (var slot in View.slotsEquipped)
        {
            var worn = inventory.GetEquippedBySlot(slot.Id);
            slot.uiInventoryCell.Object.IsActive = worn is not null;
            if (worn is not null)
                Fill(slot.uiInventoryCell, worn);
        }
        View.collectionInventoryCells.Clear();
        foreach (var item in inventory.SortItems(inventory.GetAvailableItemsBySlots(_slots, excludeEquipped: true)))
        {
            var cell = View.collectionInventoryCells.AddItem();
            Fill(cell, item);
            cell.buttonSelect.Clicked.Subscribe(_ => info.Open(cell.Guid)).TiedTo(cell);
        }
        View.noItemsCaptionRoot.IsActive = View.collectionInventoryCells.Count() == 0;
        View.textMerge.Text = merge.Describe(_slots);
        ShowBadges();
    }

    /// <summary>Computed only after a change, because the button of the hero's window asks every second.</summary>
    public override EAttentionState GetAttention() => _attention ??= FindAttention();

    protected override void Initialize()
    {
        _slots = [.. View.slotsEquipped.Select(static slot => slot.Id)];
        View.buttonMerge.Clicked.Subscribe(_ => OpenMerge()).TiedTo(View);
        foreach (var slot in View.slotsEquipped)
            slot.uiInventoryCell.buttonSelect.Clicked.Subscribe(_ => info.Open(slot.uiInventoryCell.Guid)).TiedTo(View);
        Observable.Merge(inventory.OnCreateItem, inventory.OnRemoveItem, inventory.OnEquipChange, inventory.OnDisassemble, purse.OnCurrencyChange)
            .Subscribe(_ => _attention = null).TiedTo(View);
        purse.OnCurrencyChange.Where(_ => View.Object.IsActiveInScene).Subscribe(_ => ShowBadges()).TiedTo(View);
    }

    /// <summary>Opens the merge window in place of the hero's window, which comes back afterwards with this tab.</summary>
    private void OpenMerge()
    {
        merge.Open(_slots, () => window.Value.Open(Feature));
        window.Value.Hide();
    }

    private EAttentionState FindAttention()
    {
        if (_slots.Any(slot => CanUpgrade(inventory.GetEquippedBySlot(slot))))
            return EAttentionState.Upgrade;
        bool canWear = _slots.Any(slot
            => inventory.GetEquippedBySlot(slot) is null && inventory.GetAvailableItemsBySlots([slot], excludeEquipped: true).Count > 0);
        return canWear || CanMerge() ? EAttentionState.Simple : EAttentionState.None;
    }

    private bool CanUpgrade(InventoryItemDto? item) => item is not null && inventory.CanUpgrade(item.Guid!, out _, out _);

    private bool CanMerge() => inventory.HasMergeItems(inventory.GetAvailableItemsBySlots(_slots, excludeEquipped: false));

    private void ShowBadges()
    {
        bool canMerge = CanMerge();
        View.buttonMerge.IsGrey = !canMerge;
        View.attentionMerge.SetState(canMerge ? EAttentionState.Simple : EAttentionState.None);
        foreach (var slot in View.slotsEquipped)
        {
            var worn = inventory.GetEquippedBySlot(slot.Id);
            var others = View.collectionInventoryCells.GetItems().Where(cell => inventory.GetItemData(cell.Id)!.Slot == slot.Id).ToList();
            var badge = worn is null && others.Count > 0 ? EAttentionState.Simple : EAttentionState.None;
            slot.attentionState.SetState(badge);
            foreach (var cell in others)
                cell.attentionState.SetState(badge);
            slot.uiInventoryCell.attentionState.SetState(CanUpgrade(worn) ? EAttentionState.UpgradeGreen : EAttentionState.None);
        }
    }

    private void Fill(UiInventoryCell cell, InventoryItemDto item)
    {
        cell.ShowItem(item.Id!, item.Level);
        cell.Guid = item.Guid!;
    }
}

/// <summary>The view of a tab for gear. The weapon has its own tab, and all tools share another one.</summary>
public sealed class UiTabGearView : UiCharacterTabView
{
    /// <summary>Opens the merge window. It is pale while that can only be looked at.</summary>
    public required Button buttonMerge { get; init; }

    public required AttentionState attentionMerge { get; init; }

    /// <summary>How many equal items a merge takes.</summary>
    public required Label textMerge { get; init; }

    public required SceneObject noItemsCaptionRoot { get; init; }
    public required IReadOnlyList<SlotEquippedView> slotsEquipped { get; init; }
    public required UiCollection<UiInventoryCell> collectionInventoryCells { get; init; }
}

/// <summary>A slot of the hero's gear. The worn item covers the slot's own picture.</summary>
public sealed class SlotEquippedView : UiView
{
    public required string Id { get; init; }
    public required UiInventoryCell uiInventoryCell { get; init; }

    /// <summary>Shown when the slot is empty and the player has an item for it.</summary>
    public required AttentionState attentionState { get; init; }
}
