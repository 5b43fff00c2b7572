using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Offers an amount of a currency: out of a chest, from a cart, or just so.</summary>
public sealed class UiChestRewardPresenter(Claims claims, ISceneController scenes) : UiRewardPresenterBase<UiChestReward>(claims, scenes)
{
    /// <summary>What was offered last.</summary>
    public UiOfferDataChest? Offer { get; private set; }

    protected override bool IsTravelLevelRequired => false;

    public override void Initialize()
    {
        base.Initialize();
        OnCloseWithOutReward.Subscribe(_ => SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_currency_offer_close"))).TiedTo(Disposables);
    }

    /// <param name="entity">Who gives it, and hears how it ended.</param>
    public void Open(GameEntity entity, string placement, UiOfferDataChest offer)
    {
        Offer = offer;
        SetAdPlacement(placement);
        (View.caption.Text, View.icon.Picture) = (Translate(offer.Caption), offer.IconChest);
        View.uiCurrencyView.SetCurrencyAmount(offer.Reward);
        Open(entity);
    }

    /// <summary>A chest, a cart or a button has shown it before.</summary>
    protected override void Present(RewardedOffer offer, string placement) => offer.Present(placement, Offer!.Reward.Id, wasSeen: true);
}

/// <summary>A gift and how it is shown.</summary>
/// <param name="Caption">The key of its words.</param>
public sealed record UiOfferDataChest(CurrencyAmount Reward, string Caption, Picture? IconChest);

public sealed class UiChestReward : UiRewardBase
{
    public required UiCurrencyView uiCurrencyView { get; init; }
}
