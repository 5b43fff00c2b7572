using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Solids;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Economy.Orders;

/// <summary>The orders of the board, one of them in full.</summary>
public sealed class UiTradeOffersView : UiViewCanvasGroup, IClosableView
{
    /// <summary>The chosen order.</summary>
    public required SceneObject rootStateRegular { get; init; }

    /// <summary>Stands in its place while the next one is awaited.</summary>
    public required SceneObject rootsStateNoOrders { get; init; }

    public required Button CloseBtn { get; init; }

    public required Button claimRewardBtn { get; init; }

    /// <summary>Skips the order for nothing.</summary>
    public required Button removeOrderBtn { get; init; }

    /// <summary>Holds the two buttons that skip it for a ticket or an advert.</summary>
    public required SceneObject rootRemovePaid { get; init; }

    public required ButtonRewardSmart removeOrderByAdsBtn { get; init; }

    public required Button removeOrderByTicketsBtn { get; init; }

    public required UiCollection<UiTradeOfferPortraitItemView> portraitCollectionView { get; init; }

    public required UiCollection<UiTradeOfferRequiredItemView> requiredCollectionView { get; init; }

    public required UiCollection<UiTradeOfferRewardItemView> rewardCollectionView { get; init; }

    /// <summary>Those who may ask for something.</summary>
    public required IReadOnlyList<Picture> Portraits { get; init; }
}

/// <summary>Who asks for something, and whether he can get it.</summary>
public sealed class UiTradeOfferPortraitItemView : UiView
{
    private const float SelectedScale = 1.1f;

    private TweenSystem _tweens = null!;

    public required Image imagePortrait { get; init; }

    public required SceneObject checkMarkHasResources { get; init; }

    /// <summary>The order was filled or skipped, and the next one is on its way.</summary>
    public required SceneObject rootStateTimer { get; init; }

    public required Image imagePortraitTimer { get; init; }

    public required SceneObject selectedGo { get; init; }

    public required Button selectBtn { get; init; }

    public OrderFromBoard? Order { get; set; }

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    public void SetSelected(bool value)
    {
        selectedGo.IsActive = value;
        Transform.LocalScale = new(value ? SelectedScale : 1);
    }

    public void SetHasResources(bool value)
    {
        imagePortrait.IsGrey = rootStateTimer.IsActive = false;
        checkMarkHasResources.IsActive = value;
    }

    /// <param name="leftTime">Of so many seconds.</param>
    public void StartTimer(int leftTime, int totalTime)
    {
        imagePortrait.IsGrey = rootStateTimer.IsActive = true;
        checkMarkHasResources.IsActive = false;
        _tweens.Value(totalTime - leftTime, totalTime, leftTime, seconds => imagePortraitTimer.FillAmount = seconds / totalTime).Ease(Eases.Linear).TiedTo(this);
    }
}

/// <summary>How much an order asks for, and how much of it the player has.</summary>
public sealed class UiTradeOfferRequiredItemView : UiView
{
    public required Image resourceImage { get; init; }

    public required Label resourceAmountText { get; init; }

    public required SceneObject hasResourcesGo { get; init; }

    public required Colour hasResourceTextColor { get; init; }

    public required Colour requiredResourceTextColor { get; init; }

    public void Set(long held, long required, Picture? icon)
    {
        resourceImage.Picture = icon;
        resourceAmountText.Text = held.OutOf(required);
        resourceAmountText.Tint = held < required ? requiredResourceTextColor : hasResourceTextColor;
        hasResourcesGo.IsActive = held >= required;
    }
}

/// <summary>What an order pays.</summary>
public sealed class UiTradeOfferRewardItemView : UiView
{
    public required Image rewardImage { get; init; }

    public required Label rewardAmountText { get; init; }

    public string CurrencyId { get; private set; } = "";

    public long Amount { get; private set; }

    public void Set(string id, long amount, Picture? icon)
    {
        (CurrencyId, Amount, rewardImage.Picture) = (id, amount, icon);
        rewardAmountText.Text = amount.ToFormatNumber();
    }
}
