using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;

namespace Keepshore.Game.Goods.Orders;

/// <summary>View of the orders on the board, one of them in detail.</summary>
public sealed class UiTradeOffersView : UiViewCanvasGroup, IClosableView
{
    /// <summary>Details of the selected order.</summary>
    public required SceneObject rootStateRegular { get; init; }

    /// <summary>Shown instead when no open order is selected.</summary>
    public required SceneObject rootsStateNoOrders { get; init; }

    public required Button CloseBtn { get; init; }
    public required Button claimRewardBtn { get; init; }

    /// <summary>Skips the order for free.</summary>
    public required Button removeOrderBtn { get; init; }

    /// <summary>Skips the order for an advert. Shown once the free skips of the day are used up.</summary>
    public required ButtonRewardSmart removeOrderByAdsBtn { get; init; }

    public required UiCollection<UiTradeOfferPortraitItemView> portraitCollectionView { get; init; }
    public required UiCollection<UiTradeOfferRequiredItemView> requiredCollectionView { get; init; }
    public required UiCollection<UiTradeOfferRewardItemView> rewardCollectionView { get; init; }

    /// <summary>Portraits of the people who place orders.</summary>
    public required IReadOnlyList<Picture> Portraits { get; init; }
}

/// <summary>Portrait of a person who placed an order, with a tick when the player can fill it.</summary>
public sealed class UiTradeOfferPortraitItemView : UiView
{
    private const float SelectedScale = 1.1f;

    private TweenSystem _tweens = null!;

    public required Image imagePortrait { get; init; }
    public required SceneObject checkMarkHasResources { get; init; }

    /// <summary>Shown after the order was filled or skipped, until the next one comes.</summary>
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

    /// <summary>Shows the wait for the next order. Times are in seconds.</summary>
    public void StartTimer(int leftTime, int totalTime)
    {
        imagePortrait.IsGrey = rootStateTimer.IsActive = true;
        checkMarkHasResources.IsActive = false;
        _tweens.Value(totalTime - leftTime, totalTime, leftTime, seconds => imagePortraitTimer.FillAmount = seconds / totalTime).Ease(Eases.Linear)
            .TiedTo(this);
    }
}

/// <summary>The amount that an order asks for, and how much of it the player has.</summary>
public sealed class UiTradeOfferRequiredItemView : UiView
{
    public required Image resourceImage { get; init; }
    public required Label resourceAmountText { get; init; }
    public required SceneObject hasResourcesGo { get; init; }
    public required Colour hasResourceTextColor { get; init; }
    public required Colour requiredResourceTextColor { get; init; }
    public required Colour heldColour { get; init; }

    public required SourceButton Source { get; init; }

    public void Set(string id, long held, long required, Picture? icon)
    {
        Source.Show(id, held < required);
        resourceImage.Picture = icon;
        resourceAmountText.WriteNeed(held, required, heldColour);
        resourceAmountText.Tint = held < required ? requiredResourceTextColor : hasResourceTextColor;
        hasResourcesGo.IsActive = held >= required;
    }
}

/// <summary>One reward of an order.</summary>
public sealed class UiTradeOfferRewardItemView : UiView
{
    public required Image rewardImage { get; init; }
    public required Label rewardAmountText { get; init; }
    public string CurrencyId { get; private set; } = "";
    public long Amount { get; private set; }

    public void Set(string id, long amount, Picture? icon)
    {
        CurrencyId = id;
        Amount = amount;
        rewardImage.Picture = icon;
        rewardAmountText.Text = amount.ToFormatNumber();
    }
}
