using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>Asks before an item loses its levels, and shows what is paid back for them.</summary>
public interface IUiCharacterItemDisassembleViewPresenter
{
    void Open(string guid);
}

/// <inheritdoc cref="IUiCharacterItemDisassembleViewPresenter"/>
public sealed class UiCharacterItemDisassembleViewPresenter(
    IInventoryItemsProvider inventory, IUiCharItemReceivedInfoViewPresenter receivedWindow, Claims claims)
    : UiPresenter<UiCharacterItemDisassembleView>, IUiCharacterItemDisassembleViewPresenter
{
    private string _lastGuid = "";

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonDisassemble.Clicked.Subscribe(_ => Disassemble(_lastGuid)).TiedTo(Disposables);
    }

    public void Open(string guid)
    {
        _lastGuid = guid;
        var item = inventory.GetItemByGuid(guid)!;
        View.uiInventoryCellSlot.ShowItem(item.Id!, item.Level);
        View.collectionSlotInventoryCells.Clear();
        View.collectionSlotInventoryCells.AddItem().uiInventoryCell.ShowItem(item.Id!, level: 1);
        View.collectionSlotCurrency.Clear();
        foreach (var amount in inventory.GetBackUpgradeResources(guid) ?? [])
            View.collectionSlotCurrency.AddItem().currencyView.Draw(amount.Currency?.icon, amount.Amount);
        View.OpenInFront(this);
    }

    private void Close() => View.HideAnimation(this);

    /// <summary>Disassembles the item after the player has seen what he gets back.</summary>
    private void Disassemble(string guid)
    {
        // A second press would show the item again, which then has nothing left to pay back.
        View.CanvasGroup.IsInteractable = false;
        receivedWindow.OpenShowDisassemble(guid, () =>
        {
            if (inventory.GetItemByGuid(guid) is { Level: > 1 })
                claims.ForFree(() => inventory.Disassemble(guid));
            Close();
        });
    }
}

public sealed class UiCharacterItemDisassembleView : UiWindowView
{
    public required Button buttonDisassemble { get; init; }

    /// <summary>The item at its current level.</summary>
    public required UiInventoryCellSlot uiInventoryCellSlot { get; init; }

    /// <summary>The item that stays, at level 1.</summary>
    public required UiCollection<SlotItemView> collectionSlotInventoryCells { get; init; }

    /// <summary>The amounts that are paid back.</summary>
    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrency { get; init; }
}
