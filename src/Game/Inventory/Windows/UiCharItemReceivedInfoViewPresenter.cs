using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The window that shows rewards one after another. The caller gives them to the player.</summary>
public interface IUiCharItemReceivedInfoViewPresenter
{
    /// <param name="guid">The guid of the item that is about to be disassembled.</param>
    /// <param name="closeAction">Called once, when the window has closed or is opened again.</param>
    void OpenShowDisassemble(string guid, Action? closeAction);

    /// <param name="guid">The guid of the resulting item.</param>
    /// <inheritdoc cref="OpenShowDisassemble"/>
    void OpenShowMerge(string guid, Action? closeAction);

    /// <inheritdoc cref="OpenShowDisassemble"/>
    void OpenChestReward(IReadOnlyList<KeyValuePair<string, int>>? rewardItems, IReadOnlyList<CurrencyAmount>? rewardCurrency, Action? closeAction);

    /// <inheritdoc cref="OpenShowDisassemble"/>
    void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction);
}

/// <inheritdoc cref="IUiCharItemReceivedInfoViewPresenter"/>
public sealed class UiCharItemReceivedInfoViewPresenter(
    IInventoryItemsProvider inventory, ISkinsController skins, TweenSystem tweens)
    : UiPresenter<UiCharItemReceivedInfoView>, IUiCharItemReceivedInfoViewPresenter
{
    private Action? _closeAction;
    private Tween _entries;
    private int _entryCount;

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
    }

    public void OpenShowDisassemble(string guid, Action? closeAction)
    {
        Open(closeAction);
        ShowOne(guid);
        AddCurrencies(inventory.GetBackUpgradeResources(guid));
    }

    public void OpenShowMerge(string guid, Action? closeAction)
    {
        Open(closeAction);
        ShowOne(guid);
    }

    public void OpenChestReward(IReadOnlyList<KeyValuePair<string, int>>? rewardItems, IReadOnlyList<CurrencyAmount>? rewardCurrency, Action? closeAction)
    {
        Open(closeAction);
        AddItems(rewardItems);
        AddCurrencies(rewardCurrency);
    }

    public void OpenRewardsListItem(RewardsListItem rewardsListItem, Action? closeAction)
    {
        Open(closeAction);
        foreach (var (id, count) in rewardsListItem.Skins)
        {
            var slot = View.collectionSlotCurrency.AddItem();
            slot.currencyView.Draw(skins.GetSkinIcon(id), count);
            ShowLater(slot);
        }
        AddItems(rewardsListItem.Items);
        AddCurrencies(rewardsListItem.Currencies);
    }

    private void Open(Action? closeAction)
    {
        // Completes the previous opening first, so that its callback is not lost.
        EndOpening();
        _closeAction = closeAction;
        _entries.Kill();
        _entries = tweens.Sequence().InRealTime().TiedTo(View);
        _entryCount = 0;
        View.collectionSlotInventoryCells.Clear();
        View.collectionSlotCurrency.Clear();
        View.keyNote.IsActive = false;
        View.OpenInFront(this);
        View.scrollbar.Position = 1;
    }

    private void Close()
    {
        _entries.Kill();
        View.HideAnimation(this, EndOpening);
    }

    private void EndOpening()
    {
        var close = _closeAction;
        _closeAction = null;
        close?.Invoke();
    }

    private void ShowOne(string guid)
    {
        var slot = View.collectionSlotInventoryCells.AddItem();
        slot.uiInventoryCell.ShowItem(inventory.GetItemByGuid(guid)!.Id!, "1");
        slot.PlayFxShow();
    }

    private void AddItems(IReadOnlyList<KeyValuePair<string, int>>? items)
    {
        foreach (var (id, count) in items ?? [])
        {
            if (inventory.GetItemData(id) is null)
                continue;
            var slot = View.collectionSlotInventoryCells.AddItem();
            slot.uiInventoryCell.ShowItem(id, count.ToFormatNumber());
            ShowLater(slot);
        }
    }

    private void AddCurrencies(IReadOnlyList<CurrencyAmount>? amounts)
    {
        foreach (var amount in amounts ?? [])
        {
            var slot = View.collectionSlotCurrency.AddItem();
            slot.currencyView.Draw(amount.Currency!.icon, amount.Amount);
            View.keyNote.IsActive |= amount.Currency.isKey;
            ShowLater(slot);
        }
    }

    /// <summary>Hides an entry until its turn comes. Its place stays reserved, so that nothing moves while the list fills.</summary>
    private void ShowLater(SlotView slot)
    {
        slot.ShowItem(false);
        _entries.CallAt(View.spawnDelay * ++_entryCount, () =>
        {
            slot.ShowItem(true);
            slot.PlayFxShow();
        });
    }
}

public sealed class UiCharItemReceivedInfoView : UiWindowView
{
    public required Scroll scrollbar { get; init; }

    public required UiCollection<SlotItemView> collectionSlotInventoryCells { get; init; }

    /// <summary>Also contains the skins.</summary>
    public required UiCollection<SlotItemCurrencyView> collectionSlotCurrency { get; init; }

    /// <summary>Says what a key is for.</summary>
    public required SceneObject keyNote { get; init; }

    /// <summary>Seconds between two entries.</summary>
    public float spawnDelay { get; init; } = .5f;
}
