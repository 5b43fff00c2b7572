using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>Card of a product in the shop. Its foot shows the price, a ticket or an advert, or the time until the product is available again.</summary>
public sealed class UiShopItemsView : UiView
{
    private const float PurchaseTime = .25f;

    private TweenSystem _tweens = null!;
    private Tween _purchase;

    /// <summary>Covers the whole card.</summary>
    public required Button button { get; init; }

    public required Image icon { get; init; }
    public required Label textCaption { get; init; }
    public required SceneObject rootPrice { get; init; }
    public required Image iconPrice { get; init; }
    public required Label textPrice { get; init; }
    public required Colour colorEnough { get; init; }
    public required Colour colorNotEnough { get; init; }

    /// <summary>Colour of what the player has, behind a price in keys.</summary>
    public required Colour colorHeld { get; init; }

    public required SceneObject rootTimer { get; init; }
    public required Label textTimer { get; init; }
    public required SceneObject rootReward { get; init; }
    public required ButtonRewardSmart buttonReward { get; init; }
    public required Button buttonTickets { get; init; }

    /// <summary>Whether further presses are ignored, until the player has noticed the window with the goods.</summary>
    internal bool IsBuying => _purchase.IsRunning;

    public void Construct(TweenSystem tweens) => _tweens = tweens;

    /// <summary>
    /// Lets the product jump, then calls back. Ignores further presses until the player has noticed the window with the goods, since those would reach the
    /// card behind it.
    /// </summary>
    internal void PlayAnimationPurchase(Action complete)
    {
        if (IsBuying)
            return;
        // A further press may have begun to wait for an advert.
        _purchase = _tweens.Sequence().InRealTime().TiedTo(this).Append(_tweens.Punch(icon, .3f, PurchaseTime)).Call(complete).Wait(Canvas.NoticeTime)
            .Call(buttonReward.ResetState);
    }

    /// <param name="isEnough">Whether the player has enough for the price. If not, a press may still lead him to more.</param>
    internal void ShowPrice(Picture? currencyIcon, string price, bool canPress = true, bool isFree = false, bool isEnough = true)
    {
        ShowFoot(rootPrice, canPress, isFree);
        iconPrice.Picture = currencyIcon;
        iconPrice.Object.IsActive = currencyIcon is not null;
        textPrice.Text = price;
        textPrice.Tint = isEnough ? colorEnough : colorNotEnough;
    }

    internal void ShowTimer(string left)
    {
        ShowFoot(rootTimer, canPress: false);
        textTimer.Text = left;
    }

    /// <summary>Shows that the product is available for a ticket or an advert.</summary>
    internal void ShowReward() => ShowFoot(rootReward, canPress: true);

    private void ShowFoot(SceneObject foot, bool canPress, bool isFree = false)
    {
        foreach (var other in (ReadOnlySpan<SceneObject>)[rootPrice, rootTimer, rootReward])
            other.IsActive = other == foot;
        (button.IsInteractable, button.IsCostly) = (canPress, !isFree);
    }
}
