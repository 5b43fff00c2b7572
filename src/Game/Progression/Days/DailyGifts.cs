using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Economy.Rewards;
using Keepshore.Game.Inventory;
using Keepshore.Game.Inventory.Windows;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Progression.Days;

/// <summary>Displays the contents of gifts and chests. What the player takes out of them is shown in a window, one after the other.</summary>
public sealed class DailyGifts(
    ISkinsController skins, IUiCharItemReceivedInfoViewPresenter receivedWindow, TweenSystem tweens)
{
    private readonly Queue<RewardsListItem> _rewardQueue = [];
    private UiDailyActivityView _window = null!;

    /// <summary>Whether the player has taken rewards and not yet closed the window that shows the last of them.</summary>
    public bool IsShowingRewards { get; private set; }

    /// <param name="window">The window in which the gifts are taken.</param>
    public void Initialize(UiDailyActivityView window) => _window = window;

    public void Fill(UiCollection<SlotRewardCommonView> slots, RewardsListItem reward, int max = int.MaxValue)
    {
        slots.Clear();
        foreach (var show in Describe(reward).Take(max))
            show(slots.AddItem());
    }

    /// <summary>Connects a chest. A ready chest hands out its contents when pressed; any other shows them while it is selected.</summary>
    /// <param name="take">Hands out the reward. Returns false when there was nothing to take.</param>
    public void Bind(UiDailyRewardChestView chest, Func<RewardsListItem, bool> take)
    {
        Fill(chest.collectionSlotRewardCommon, chest.RewardsListItem);
        chest.buttonSelect.Pressed.Where(_ => !chest.IsReady).Subscribe(_ => chest.ShowContents(true)).TiedTo(chest);
        chest.buttonSelect.Deselected.Subscribe(_ => chest.ShowContents(false)).TiedTo(chest);
        chest.buttonSelect.Clicked.Subscribe(_ =>
        {
            if (!chest.IsReady)
                chest.ShowContents(true);
            else if (take(chest.RewardsListItem))
                ShowReward(chest, chest.RewardsListItem);
        }).TiedTo(chest);
    }

    public void ShowReward(ISceneItem source, RewardsListItem reward)
    {
        tweens.Punch(source, .2f, .4f).InRealTime().TiedTo(source);
        _rewardQueue.Enqueue(reward);
        if (IsShowingRewards)
            return;
        IsShowingRewards = true;
        ShowNext();
    }

    private void ShowNext()
    {
        if (_rewardQueue.TryDequeue(out var reward))
            tweens.RealDelay(_window.delayShowItemReceivedInfo, () => receivedWindow.OpenRewardsListItem(reward, ShowNext)).TiedTo(_window);
        else
            IsShowingRewards = false;
    }

    /// <summary>
    /// Returns an action for each part of the contents, which shows it in a slot. Skins and items come first, since there may not be room for all.
    /// </summary>
    private IEnumerable<Action<SlotRewardCommonView>> Describe(RewardsListItem reward)
    {
        foreach (var (id, _) in reward.Skins)
            yield return slot => slot.ShowPicture(skins.GetSkinIcon(id), "");
        foreach (var (id, count) in reward.Items)
            yield return slot => slot.ShowItem(id, count);
        foreach (var amount in reward.Currencies.OrderBy(static amount => amount.Currency!.sortOrder))
            yield return slot => slot.ShowPicture(amount.Currency!.icon, amount.Amount.ToFormatNumber());
    }
}

/// <summary>A slot for anything that a gift can contain.</summary>
public sealed class SlotRewardCommonView : UiView
{
    /// <summary>Also used for skins.</summary>
    public required UiCurrencyViewBase slotItemCurrencyView { get; init; }

    public required UiInventoryCellSlot slotItemView { get; init; }

    internal void ShowPicture(Picture? picture, string amount)
    {
        slotItemCurrencyView.icon.Picture = picture;
        slotItemCurrencyView.textAmount.Text = amount;
        slotItemView.Object.IsActive = false;
    }

    internal void ShowItem(string id, int count)
    {
        slotItemView.ShowItem(id, count.ToFormatNumber());
        slotItemCurrencyView.Object.IsActive = false;
    }
}

/// <summary>A chest on a progress bar.</summary>
public sealed class UiDailyRewardChestView : UiView
{
    public required SceneObject stateOpen { get; init; }
    public required SceneObject stateClose { get; init; }
    public required SceneObject stateReady { get; init; }

    /// <summary>Day or points that open the chest.</summary>
    public required Label textDayCount { get; init; }

    public required Button buttonSelect { get; init; }

    /// <summary>The bubble that shows the contents.</summary>
    public required Rect uiChestRewardsPopUpView { get; init; }

    public required UiCollection<SlotRewardCommonView> collectionSlotRewardCommon { get; init; }

    /// <summary>Day in the calendar. Not used for the chests of the goals.</summary>
    internal int Day { get; set; }

    internal RewardsListItem RewardsListItem { get; set; } = new();
    internal bool IsReady => stateReady.IsActive;

    /// <param name="share">Position on the bar, from 0 to 1. The bubble with the contents extends towards the middle of the bar.</param>
    internal void PlaceAt(float share)
    {
        var place = Object.Require<Rect>();
        place.AnchorMin = place.AnchorMax = new Vector2(share, .5f);
        uiChestRewardsPopUpView.Pivot = uiChestRewardsPopUpView.Pivot with { X = share };
    }

    internal void SetState(bool isOpen, bool isReady)
    {
        stateOpen.IsActive = isOpen;
        stateReady.IsActive = buttonSelect.IsMain = isReady;
        stateClose.IsActive = !isOpen && !isReady;
    }

    internal void ShowContents(bool isShown)
    {
        uiChestRewardsPopUpView.Object.IsActive = isShown;
        // In front of the neighbouring chests.
        if (isShown)
            Object.SiblingIndex = int.MaxValue;
    }
}
