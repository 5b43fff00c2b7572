using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization;
using Keepshore.Game.Progression;
using Keepshore.Game.Shell.Cameras;
using Keepshore.Game.Ui;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Helps the player while the hero is near a zone that takes a price. Shows the way to the market for a good of the price that can't
/// be gathered or made here, and offers a missing currency for an advert, a ticket or gems. Of several zones nearby, only the
/// nearest offers something.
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
    private readonly List<HelpedZone> _zones = [];

    /// <summary>Emits the building at whose zone an offer appears.</summary>
    public Observable<GameEntity> OnShowMissingResources => _onShowMissingResources;

    public Observable<GameEntity> OnHideMissingResources => _onHideMissingResources;

    private IUiPopupNotEnoughRwViewPresenter Popup => field ??= services.Get<IUiPopupNotEnoughRwViewPresenter>();

    /// <summary>Starts the help for a zone that the hero has approached.</summary>
    public void CheckShowMissingResources(GameEntity entity, ZoneHelp help, ZonePayment payment)
    {
        CheckHideMissingResources(entity);
        var zone = new HelpedZone(entity, help, payment);
        _zones.Add(zone);
        help.Object.IsActive = true;
        help.resourcesButton.Object.IsActive = false;
        help.marketInfo.Object.IsActive = false;
        if (gameConfig.showMissingResourceHint && targets.HasNotAvailableResources(payment.Prices(), out var currency, out var market))
        {
            help.marketInfo.Object.IsActive = true;
            help.marketInfo.icon.Picture = currency.icon;
            zone.Subscriptions.Add(help.marketInfo.button.Clicked.Subscribe(_ => signals.Fire(new SignalMoveCameraToTarget(market.Transform))));
        }
        // Barracks have no offers.
        if (entity.HasProductionAdvancedCharacter || !features.IsFeatureActive(EFeatureUnlockType.RwContextGetOffer))
            return;
        zone.Subscriptions.Add(help.resourcesButton.button.Clicked.Subscribe(_ => Popup.Open(zone.Unpaid, zone.Unpaid[zone.OfferedIndex])));
        zone.CanOffer = true;
        UpdateShowMissingResources(entity);
    }

    /// <summary>Updates the offer after part of the price was paid.</summary>
    public void UpdateShowMissingResources(GameEntity entity)
    {
        if (Find(entity) is not { CanOffer: true } zone)
            return;
        zone.Unpaid = zone.Payment.GetLeft();
        zone.Rewards = Popup.GetRewardCurrencies(zone.Unpaid);
    }

    /// <summary>Ends the help, because the hero has left or the zone has disappeared.</summary>
    public void CheckHideMissingResources(GameEntity entity)
    {
        if (Find(entity) is not { } zone)
            return;
        _zones.Remove(zone);
        zone.Subscriptions.Dispose();
        Present(zone, -1);
        zone.Help.Object.IsActive = false;
    }

    public void LateTick()
    {
        if (_zones.Count == 0 || !clock.Every(4) || players.PlayerMain is not { } hero)
            return;
        HelpedZone? nearest = null;
        float minDistance = float.MaxValue;
        foreach (var zone in _zones)
        {
            float distance = Vector3.DistanceSquared(zone.Help.Transform.Position, hero.Transform.Position);
            if (distance < minDistance)
                (nearest, minDistance) = (zone, distance);
        }
        foreach (var zone in _zones)
            Present(zone, zone == nearest ? ChooseIndex(zone) : -1);
    }

    private HelpedZone? Find(GameEntity entity)
    {
        foreach (var zone in _zones)
        {
            if (zone.Entity == entity)
                return zone;
        }
        return null;
    }

    /// <summary>
    /// Returns the index of the first amount that the player can't pay and for which something can be offered, or -1. The settings
    /// name one currency that comes last.
    /// </summary>
    private int ChooseIndex(HelpedZone zone)
    {
        int last = -1;
        for (int i = 0; i < zone.Unpaid.Count; i++)
        {
            if (purse.HasCurrency(zone.Unpaid[i]) || zone.Rewards[i] is null)
                continue;
            if (zone.Unpaid[i].Id != gameConfig.GetAdConfigData().RwContextGetOfferCurrencySkip)
                return i;
            last = i;
        }
        return last;
    }

    private void Present(HelpedZone zone, int chosen)
    {
        if (chosen == zone.OfferedIndex)
            return;
        bool wasShown = zone.OfferedIndex >= 0;
        zone.OfferedIndex = chosen;
        zone.Help.resourcesButton.Object.IsActive = chosen >= 0;
        if (chosen >= 0)
            zone.Help.resourcesButton.uiCurrencyView.SetCurrencyAmount(zone.Rewards[chosen]!, addPlus: true);
        if (wasShown != chosen >= 0)
            (wasShown ? _onHideMissingResources : _onShowMissingResources).OnNext(zone.Entity);
    }

    /// <summary>The help at one zone. It is removed when the hero leaves the zone, so its entity can't have been reused for something else.</summary>
    private sealed class HelpedZone(GameEntity entity, ZoneHelp help, ZonePayment payment)
    {
        public GameEntity Entity => entity;

        public ZoneHelp Help => help;

        public ZonePayment Payment => payment;

        public bool CanOffer { get; set; }

        public CompositeDisposable Subscriptions { get; } = [];

        public List<CurrencyAmount> Unpaid { get; set; } = [];

        /// <summary>What can be offered for each unpaid amount, in the same order; null where there is nothing.</summary>
        public List<CurrencyAmount?> Rewards { get; set; } = [];

        /// <summary>Index of the offered amount; -1 when there is none.</summary>
        public int OfferedIndex { get; set; } = -1;
    }
}

/// <summary>Help over a zone, shown while the hero is near.</summary>
public sealed class ZoneHelp : UiView
{
    public required UiCanvasResourcesMarketInfoItem marketInfo { get; init; }

    public required UiCanvasResourcesButtonRwItem resourcesButton { get; init; }
}

/// <summary>Shows a good that the player can get only at the market. A press moves the camera there.</summary>
public sealed class UiCanvasResourcesMarketInfoItem : UiView
{
    public required Button button { get; init; }

    public required Image icon { get; init; }
}

/// <summary>Offers some of a missing currency.</summary>
public sealed class UiCanvasResourcesButtonRwItem : UiView
{
    public required Button button { get; init; }

    public required UiCurrencyView uiCurrencyView { get; init; }
}
