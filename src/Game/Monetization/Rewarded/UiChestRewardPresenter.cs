using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Game.Data;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Monetization.Rewarded;

/// <summary>Offers an amount of a currency from a chest, a cart or a button.</summary>
public sealed class UiChestRewardPresenter(Claims claims, ISceneController scenes) : UiRewardPresenterBase<UiChestReward>(claims, scenes)
{
    /// <summary>The offer that was opened last.</summary>
    public UiOfferDataChest? Offer { get; private set; }

    protected override bool IsTravelLevelRequired => false;

    public override void Initialize()
    {
        base.Initialize();
        OnCloseWithOutReward.Subscribe(_ => SignalBus.Fire(new SignalShowInterstitial("ad_interstitial_ui_currency_offer_close"))).TiedTo(Disposables);
    }

    /// <param name="entity">The entity that offers the reward. The result is reported with it.</param>
    public void Open(GameEntity entity, string placement, UiOfferDataChest offer)
    {
        Offer = offer;
        SetAdPlacement(placement);
        // With its key the caption also follows a change of the language.
        View.caption.Key = offer.Caption;
        View.caption.Text = Translate(offer.Caption);
        View.icon.Picture = offer.IconChest;
        View.uiCurrencyView.SetCurrencyAmount(offer.Reward);
        Open(entity);
    }

    /// <summary>Reports the offer as seen before, since a chest, a cart or a button has already shown it.</summary>
    protected override void Present(RewardedOffer offer, string placement) => offer.Present(placement, Offer!.Reward.Id, wasSeen: true);
}

/// <summary>A reward and its appearance.</summary>
/// <param name="Caption">Localization key of the caption.</param>
public sealed record UiOfferDataChest(CurrencyAmount Reward, string Caption, Picture? IconChest);

public sealed class UiChestReward : UiRewardBase
{
    public required UiCurrencyView uiCurrencyView { get; init; }
}
