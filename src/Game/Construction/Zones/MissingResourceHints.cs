using Keepshore.Game.Buildings;
using Keepshore.Game.Buildings.Zones;
using Keepshore.Game.Construction.Presentations;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Goods.Piles;

namespace Keepshore.Game.Construction.Zones;

/// <summary>
/// Helps the player while the hero is near a zone that takes a price. Shows the way to the market for a good of the price that can't
/// be gathered or made here, and offers a missing currency for an advert, a ticket or gems.
/// </summary>
public sealed class MissingResourceHints(
    SignalBus signals, GameConfig gameConfig, IResourceTargetProvider targets, ICurrencyController purse, IFeatureUnlockController features,
    IServices services, Clock clock) : ILateTickable
{
    private readonly Subject<GameEntity> _onShowMissingResources = new();
    private readonly Subject<GameEntity> _onHideMissingResources = new();
    private HelpedZone? _zone;

    /// <summary>Emits the building at whose zone an offer appears.</summary>
    public Observable<GameEntity> OnShowMissingResources => _onShowMissingResources;

    public Observable<GameEntity> OnHideMissingResources => _onHideMissingResources;
    private IUiPopupNotEnoughRwViewPresenter Popup => field ??= services.Get<IUiPopupNotEnoughRwViewPresenter>();

    /// <summary>Starts the help for the zone that the hero has come near.</summary>
    public void CheckShowMissingResources(GameEntity entity, ZoneHelp help, ZonePayment payment)
    {
        Hide();
        var zone = _zone = new HelpedZone(entity, help, payment);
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
        zone.Subscriptions.Add(help.resourcesButton.button.Clicked
            .Subscribe(_ => Popup.Open(zone.Unpaid, zone.Unpaid[zone.OfferedIndex])));
        zone.CanOffer = true;
        UpdateShowMissingResources(entity);
    }

    /// <summary>Updates the offer after part of the price was paid.</summary>
    public void UpdateShowMissingResources(GameEntity entity)
    {
        if (_zone is not { CanOffer: true } zone || zone.Entity != entity)
            return;
        zone.Unpaid = zone.Payment.GetLeft();
        zone.Rewards = Popup.GetRewardCurrencies(zone.Unpaid);
    }

    /// <summary>Ends the help, because the hero has left or the zone has disappeared.</summary>
    public void CheckHideMissingResources(GameEntity entity)
    {
        if (_zone?.Entity == entity)
            Hide();
    }

    public void LateTick()
    {
        if (_zone is not { } zone || !clock.Every(4))
            return;
        Present(zone, ChooseIndex(zone));
        if (zone.OfferedIndex >= 0)
            Popup.ShowPayment(zone.Help.resourcesButton.payment);
    }

    private void Hide()
    {
        if (_zone is not { } zone)
            return;
        _zone = null;
        zone.Subscriptions.Dispose();
        Present(zone, -1);
        zone.Help.Object.IsActive = false;
    }

    /// <summary>
    /// Returns the index of the first amount that the player lacks and for which something can be offered, or -1. What flies to him counts
    /// as his, so that he doesn't buy it twice. The settings name one currency that comes last.
    /// </summary>
    private int ChooseIndex(HelpedZone zone)
    {
        int last = -1;
        for (int i = 0; i < zone.Unpaid.Count; i++)
        {
            if (purse.GetMissing(zone.Unpaid[i].Id, zone.Unpaid[i].Amount) == 0 || zone.Rewards[i] is null)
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
