using System.Numerics;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Loop;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization;
using Keepshore.Game.Progression;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;
using Keepshore.Game.Visuals.Cameras;
using R3;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Helps whoever comes to a zone and lacks a part of its price: it shows who sells what nobody here makes, and offers some of the rest.
/// Of several zones only the nearest one offers.
/// </summary>
public sealed class MissingResourceHints(
    SignalBus signals,
    GameConfig gameConfig,
    IResourceTargetProvider targets,
    IMainPlayerProvider players,
    ICurrencyController purse,
    IFeatureUnlockController features,
    IServices services,
    Clock clock) : ILateTickable
{
    private readonly Subject<GameEntity> _onShowMissingResources = new();
    private readonly Subject<GameEntity> _onHideMissingResources = new();
    private readonly List<Offer> _offers = [];

    /// <summary>Tells the building at whose zone something is offered from now on.</summary>
    public Observable<GameEntity> OnShowMissingResources => _onShowMissingResources;

    public Observable<GameEntity> OnHideMissingResources => _onHideMissingResources;

    private IUiPopupNotEnoughRwViewPresenter Popup => field ??= services.Get<IUiPopupNotEnoughRwViewPresenter>();

    /// <summary>The hero has come near.</summary>
    public void CheckShowMissingResources(GameEntity entity, ZoneHelp help, ZonePayment payment)
    {
        CheckHideMissingResources(entity);
        var offer = new Offer(entity, help, payment);
        _offers.Add(offer);
        help.Object.IsActive = true;
        help.resourcesButton.Object.IsActive = false;
        help.marketInfo.Object.IsActive = false;
        if (gameConfig.showMissingResourceHint && targets.HasNotAvailableResources(payment.Prices(), out var currency, out var market))
        {
            help.marketInfo.Object.IsActive = true;
            help.marketInfo.icon.Picture = currency.icon;
            offer.Presses.Add(help.marketInfo.button.Clicked.Subscribe(_ => signals.Fire(new SignalMoveCameraToTarget(market.Transform))));
        }
        // Soldiers are never given away.
        if (entity.HasProductionAdvancedCharacter || !features.IsFeatureActive(EFeatureUnlockType.RwContextGetOffer))
            return;
        offer.Presses.Add(help.resourcesButton.button.Clicked.Subscribe(_ => Popup.Open(offer.Missing, offer.Missing[offer.Offered])));
        offer.HasGifts = true;
        UpdateShowMissingResources(entity);
    }

    /// <summary>A part of it was paid.</summary>
    public void UpdateShowMissingResources(GameEntity entity)
    {
        if (Find(entity) is not { HasGifts: true } offer)
            return;
        offer.Missing = offer.Payment.GetLeft();
        offer.Rewards = Popup.GetRewardCurrencies(offer.Missing);
    }

    /// <summary>The hero has left, or there is nothing to pay any more.</summary>
    public void CheckHideMissingResources(GameEntity entity)
    {
        if (Find(entity) is not { } offer)
            return;
        _offers.Remove(offer);
        offer.Presses.Dispose();
        Present(offer, -1);
        offer.Help.Object.IsActive = false;
    }

    public void LateTick()
    {
        if (_offers.Count == 0 || !clock.Every(4) || players.PlayerMain is not { } hero)
            return;
        Offer? nearest = null;
        float least = float.MaxValue;
        foreach (var offer in _offers)
        {
            float distance = Vector3.DistanceSquared(offer.Help.Transform.Position, hero.Transform.Position);
            if (distance < least)
                (nearest, least) = (offer, distance);
        }
        foreach (var offer in _offers)
            Present(offer, offer == nearest ? Choose(offer) : -1);
    }

    private Offer? Find(GameEntity entity)
    {
        foreach (var offer in _offers)
        {
            if (offer.Entity == entity)
                return offer;
        }
        return null;
    }

    /// <summary>The first amount that he cannot pay and can be given some of. One currency comes only when nothing else is missing.</summary>
    private int Choose(Offer offer)
    {
        int last = -1;
        for (int i = 0; i < offer.Missing.Count; i++)
        {
            if (purse.HasCurrency(offer.Missing[i]) || offer.Rewards[i] is null)
                continue;
            if (offer.Missing[i].Id != gameConfig.GetAdConfigData().RwContextGetOfferCurrencySkip)
                return i;
            last = i;
        }
        return last;
    }

    private void Present(Offer offer, int chosen)
    {
        if (chosen == offer.Offered)
            return;
        bool wasShown = offer.Offered >= 0;
        offer.Offered = chosen;
        offer.Help.resourcesButton.Object.IsActive = chosen >= 0;
        if (chosen >= 0)
            offer.Help.resourcesButton.uiCurrencyView.SetCurrencyAmount(offer.Rewards[chosen]!, addPlus: true);
        if (wasShown != chosen >= 0)
            (wasShown ? _onHideMissingResources : _onShowMissingResources).OnNext(offer.Entity);
    }

    /// <summary>One zone with the hero near it. It ends when he leaves, so its entity is no other's.</summary>
    private sealed class Offer(GameEntity entity, ZoneHelp help, ZonePayment payment)
    {
        public GameEntity Entity => entity;

        public ZoneHelp Help => help;

        public ZonePayment Payment => payment;

        public bool HasGifts { get; set; }

        public CompositeDisposable Presses { get; } = [];

        public List<CurrencyAmount> Missing { get; set; } = [];

        /// <summary>What would be given of each, in the same order.</summary>
        public List<CurrencyAmount?> Rewards { get; set; } = [];

        /// <summary>The place of the one that is offered, -1 when none is.</summary>
        public int Offered { get; set; } = -1;
    }
}

/// <summary>Stands over a zone while the hero is near and lacks something.</summary>
public sealed class ZoneHelp : UiView
{
    public required UiCanvasResourcesMarketInfoItem marketInfo { get; init; }

    public required UiCanvasResourcesButtonRwItem resourcesButton { get; init; }
}

/// <summary>Something that only the market has; a press shows where that is.</summary>
public sealed class UiCanvasResourcesMarketInfoItem : UiView
{
    public required Button button { get; init; }

    public required Image icon { get; init; }
}

/// <summary>Offers some of what is missing.</summary>
public sealed class UiCanvasResourcesButtonRwItem : UiView
{
    public required Button button { get; init; }

    public required UiCurrencyView uiCurrencyView { get; init; }
}
