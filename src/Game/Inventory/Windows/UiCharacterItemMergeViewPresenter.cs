using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The window in which several items are merged into a better one.</summary>
public interface IUiCharacterItemMergeViewPresenter
{
    /// <param name="slots">The slots of the gear that can be chosen.</param>
    /// <param name="closeAction">Called once, when the window closes.</param>
    void Open(IReadOnlyCollection<string> slots, Action? closeAction);

    /// <summary>Says how many equal items become a better one. Some slots need fewer than others.</summary>
    string Describe(IReadOnlyCollection<string> slots);
}

/// <inheritdoc cref="IUiCharacterItemMergeViewPresenter"/>
/// <remarks>The first chosen item decides how many are needed and which others fit.</remarks>
public sealed class UiCharacterItemMergeViewPresenter(
    IInventoryItemsProvider inventory, IUiCharItemReceivedInfoViewPresenter receivedWindow, Claims claims, TweenSystem tweens, Log log)
    : UiPresenter<UiCharacterItemMergeView>, IUiCharacterItemMergeViewPresenter
{
    private const float ShrinkTime = .45f, PunchTime = .45f;

    private IReadOnlyCollection<string> _gearSlots = [];
    private Action? _closeAction;

    private IReadOnlyList<UiInventoryCell> Cells => View.collectionInventoryCells.GetItems();

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close, View.buttonClose);
        View.buttonMerge.Clicked.Subscribe(_ => Merge()).TiedTo(Disposables);
        foreach (var slot in View.slots)
            slot.buttonSelect.Clicked.Where(_ => slot.UiInventoryCellSource is not null).Subscribe(_ => Select(slot.UiInventoryCellSource!))
                .TiedTo(Disposables);
    }

    public void Open(IReadOnlyCollection<string> slots, Action? closeAction)
    {
        (_gearSlots, _closeAction) = (slots, closeAction);
        View.OpenInFront(this);
        Reopen();
    }

    public string Describe(IReadOnlyCollection<string> slots)
        => Describe(inventory.GetItemsId().Select(id => inventory.GetItemData(id)!).Where(item => slots.Contains(item.Slot)));

    private string Describe(IEnumerable<ItemsScheme> items)
        => Translate("gear_merge_hint", string.Join('–', items.Select(static item => item.MergeCount).Where(static count => count > 0).Distinct().Order()));

    private void Close()
    {
        if (!View.CanvasGroup.IsInteractable)
            return;
        View.HideAnimation(this);
        var close = _closeAction;
        _closeAction = null;
        close?.Invoke();
    }

    /// <summary>Returns what an item becomes when it is merged; null for the best of its family, or if the table has no such item.</summary>
    private ItemsScheme? ResultOf(string id) => inventory.GetItemData(inventory.GetItemData(id)?.MergeResult);

    private bool IsBest(string id) => inventory.GetItemData(id) is not { MergeResult.Length: > 0 };

    /// <summary>Shows the current items with nothing chosen.</summary>
    private void Reopen()
    {
        View.CanvasGroup.IsInteractable = true;
        foreach (var slot in View.slots)
            slot.Clear();
        View.collectionInventoryCells.Clear();
        foreach (var item in inventory.SortItems(inventory.GetAvailableItemsBySlots(_gearSlots, excludeEquipped: false)))
        {
            var cell = View.collectionInventoryCells.AddItem();
            cell.ShowItem(item.Id!, item.Level);
            cell.Guid = item.Guid!;
            cell.buttonSelect.Clicked.Subscribe(_ => Select(cell)).TiedTo(cell);
        }
        ShowChoice();
    }

    private SlotItemMergeView? SlotOf(UiInventoryCell cell) => View.slots.FirstOrDefault(slot => slot.UiInventoryCellSource == cell);

    private void Select(UiInventoryCell cell)
    {
        if (SlotOf(cell) is { } taken)
        {
            // The first item decides which others fit, so they are removed with it.
            foreach (var slot in taken == View.slots[0] ? View.slots : [taken])
                slot.Clear();
        }
        else if (View.slots.FirstOrDefault(static slot => slot.Object.IsActive && slot.IsEmptySlot()) is { } free)
        {
            free.AddItemView(cell);
            if (free == View.slots[0] && ResultOf(cell.Id) is null)
            {
                log.Error($"[{nameof(UiCharacterItemMergeViewPresenter)}] ShowMergeResult error data for mergeResult = "
                    + $"{inventory.GetItemData(cell.Id)?.MergeResult} not found or mergeResult is empty");
            }
        }
        ShowChoice();
    }

    /// <summary>Shows how many items are needed, the result, and which other items fit the first one.</summary>
    private void ShowChoice()
    {
        var first = View.slots[0].UiInventoryCellSource;
        var source = inventory.GetItemData(first?.Id);
        var result = first is null ? null : ResultOf(first.Id);
        if (source is not null)
        {
            foreach (var (i, slot) in View.slots.Index())
                slot.Object.IsActive = i < source.MergeCount;
        }
        View.textPlaces.Text = source is null ? Describe(_gearSlots) : Describe([source]);
        // The focus would otherwise start on an empty place, which does nothing.
        foreach (var slot in View.slots)
            slot.buttonSelect.IsInteractable = !slot.IsEmptySlot();
        View.slotResult.Object.IsActive = result is not null;
        if (result is not null)
            View.slotResult.ShowItem(result.ItemID, level: 1);
        bool isReady = result is not null && View.slots.Count(static slot => !slot.IsEmptySlot()) == source!.MergeCount;
        View.buttonMerge.IsInteractable = isReady;
        View.readyRoot.IsActive = isReady;

        var partners = source is null ? inventory.GetMergeItems([.. Cells.Select(cell => inventory.GetItemByGuid(cell.Guid)!)]) : [];
        foreach (var cell in Cells)
        {
            cell.mergeSelected.IsActive = SlotOf(cell) is not null;
            cell.mergeUnable.IsActive = source is not null && !inventory.GetMergePredicate(cell.Id, source);
            cell.maxStateRoot.IsActive = source is null && IsBest(cell.Id);
            cell.buttonSelect.IsInteractable = !cell.mergeUnable.IsActive && !cell.maxStateRoot.IsActive;
            bool hasPartner = partners.Any(item => item.Guid == cell.Guid);
            cell.attentionState.SetState(hasPartner ? EAttentionState.Simple : EAttentionState.None);
            // The focus goes from each chosen item to the next one that fits.
            cell.buttonSelect.IsMain = hasPartner || source is not null && !isReady && !cell.mergeUnable.IsActive && !cell.mergeSelected.IsActive;
        }
    }

    private void Merge()
    {
        string guid = "";
        string[] sources = [.. View.slots.Where(static slot => !slot.IsEmptySlot()).Select(static slot => slot.UiInventoryCellSource!.Guid)];
        claims.ForTrade(() => inventory.Merge(View.slots[0].UiInventoryCellSource!.Id, sources) is { Guid: { } made } && (guid = made).Length > 0, () =>
        {
            // Nothing can be chosen or closed until the player has closed the window with the result.
            View.CanvasGroup.IsInteractable = false;
            PlayFusion(() => receivedWindow.OpenShowMerge(guid, Reopen));
        });
    }

    /// <summary>Shrinks the sources one after the other, then punches the result.</summary>
    private void PlayFusion(Action complete)
    {
        var fusion = tweens.Sequence().InRealTime().TiedTo(View);
        foreach (var slot in View.slots.Where(static slot => !slot.IsEmptySlot()))
            fusion.Append(tweens.Scale(slot.cell, .01f, ShrinkTime / View.slots.Count).Then(slot.Clear));
        fusion.Append(tweens.Punch(View.slotResult, .3f, PunchTime)).Then(complete);
    }
}

public sealed class UiCharacterItemMergeView : UiViewCanvasGroup
{
    public required Button buttonClose { get; init; }
    public required Button buttonMerge { get; init; }

    /// <summary>The places of the sources. The first one holds the first choice.</summary>
    public required IReadOnlyList<SlotItemMergeView> slots { get; init; }

    /// <summary>How many equal items are needed.</summary>
    public required Label textPlaces { get; init; }

    public required UiInventoryCellSlot slotResult { get; init; }

    /// <summary>Shown when all needed items are chosen.</summary>
    public required SceneObject readyRoot { get; init; }

    public required UiCollection<UiInventoryCell> collectionInventoryCells { get; init; }
}

/// <summary>The place of one source.</summary>
public sealed class SlotItemMergeView : UiView
{
    public required UiInventoryCellSlot cell { get; init; }

    /// <summary>Removes the source from its place.</summary>
    public required Button buttonSelect { get; init; }

    /// <summary>The cell in the list whose item lies here.</summary>
    public UiInventoryCell? UiInventoryCellSource { get; private set; }

    public bool IsEmptySlot() => UiInventoryCellSource is null;

    public void AddItemView(UiInventoryCell source)
    {
        UiInventoryCellSource = source;
        cell.ShowItem(source.Id, source.amount.Text);
        Show();
    }

    public void Clear()
    {
        UiInventoryCellSource = null;
        Show();
    }

    private void Show()
    {
        cell.Transform.LocalScale = Vector3.One;
        cell.Object.IsActive = !IsEmptySlot();
    }
}
