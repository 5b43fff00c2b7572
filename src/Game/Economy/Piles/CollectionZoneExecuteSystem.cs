using System.Numerics;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Engine.Loop;
using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Visuals.Flying;
using R3;

namespace Keepshore.Game.Economy.Piles;

/// <summary>Lets piles fly to the hero, and knows which are full.</summary>
public interface ICollectionZoneExecuteSystem
{
    /// <summary>The hero has all that lay on a pile.</summary>
    Observable<GameEntity> OnCollectFromStockComplete { get; }

    /// <summary>Told once, when a pile becomes full.</summary>
    Observable<GameEntity> OnStockZoneFull { get; }

    /// <summary>The hero takes from a pile from now on, whether he stands there or not.</summary>
    void SetActivateTriggerZone(OcCollectionZone pile);

    /// <summary>He takes no more; what flies still reaches him.</summary>
    void SetDeactivateTriggerZone(OcCollectionZone pile);

    /// <summary>Something has come or gone, or the pile holds more than before.</summary>
    void CheckFull(OcCollectionZone pile);
}

/// <inheritdoc cref="ICollectionZoneExecuteSystem"/>
public sealed class CollectionZoneExecuteSystem(ICurrencyController purse, ICharactersController characters, IAdController adverts, SignalBus signals, Clock clock)
    : ICollectionZoneExecuteSystem, IUpdateSystem
{
    /// <summary>Seconds between two pieces: the highest pile is gone in one.</summary>
    private const float Gap = .05f;

    private static readonly Vector3 OverHead = new(0, 2.4f, 0);

    private readonly Subject<GameEntity> _onCollectFromStockComplete = new();
    private readonly Subject<GameEntity> _onStockZoneFull = new();
    private readonly List<Visit> _visits = [];

    public Observable<GameEntity> OnCollectFromStockComplete => _onCollectFromStockComplete;

    public Observable<GameEntity> OnStockZoneFull => _onStockZoneFull;

    public void SetActivateTriggerZone(OcCollectionZone pile)
    {
        if (!_visits.Exists(visit => visit.Pile == pile))
            _visits.Add(new Visit(pile));
    }

    public void SetDeactivateTriggerZone(OcCollectionZone pile) => _visits.RemoveAll(visit => visit.Pile == pile);

    public void Update()
    {
        for (int i = _visits.Count - 1; i >= 0; i--)
        {
            if (clock.Time >= _visits[i].Next && characters.PlayerMain is { IsDeath: false } hero)
                Collect(_visits[i], hero);
        }
    }

    public void CheckFull(OcCollectionZone pile)
    {
        bool isFull = pile.Stock.IsFull && pile.Entity.BuildingView.BuildingView.Level > 0;
        if (pile.IsFull == isFull)
            return;
        pile.SetIsFull(isFull);
        if (isFull)
            _onStockZoneFull.OnNext(pile.Entity);
    }

    private void Collect(Visit visit, CharacterView hero)
    {
        var pile = visit.Pile;
        if (pile.StockZone.TopGood is not { } good)
            return;
        if (purse.GetCurrencyDataById(good) is { shouldPlayerStack: true })
        {
            // Nothing happens, and nobody is asked to see an advert, until there is room on his back.
            hero.DropLootFromStockZone(pile.StockZone, () => Complete(pile));
            return;
        }
        if (pile.StockZone.Take() is not { } taken)
            return;
        visit.Next = clock.Time + Gap;
        visit.InAir++;
        purse.PlayerMainAddCurrency(taken.Amount, taken.From, landed =>
        {
            visit.InAir--;
            signals.Fire(SignalShowItemIndicator.Currency(landed, hero.Transform.Position + OverHead));
            pile.CollectCurrency(landed);
            if (visit.InAir == 0 && pile.StockZone.Count == 0)
                Complete(pile);
        });
    }

    private void Complete(OcCollectionZone pile)
    {
        if (pile.IsGone)
            return;
        _onCollectFromStockComplete.OnNext(pile.Entity);
        signals.Fire(new SignalShowInterstitial("ad_interstitial_event_resource_collected"));
        if (!adverts.HasEventDelayCollectAvailable)
            return;
        bool isMarket = pile.Entity is { HasTradeTent: true } or { HasCashier: true } or { HasProductionCurrency: true, HasResourceConverter: false };
        signals.Fire(new SignalShowInterstitial(isMarket ? "ad_interstitial_event_market_gold_collect_delay" : "ad_interstitial_event_resource_collect_delay"));
    }

    /// <summary>The hero at a pile. What is on its way to him reports here, also when he has come again meanwhile.</summary>
    private sealed class Visit(OcCollectionZone pile)
    {
        public OcCollectionZone Pile => pile;

        /// <summary>When the next piece leaves.</summary>
        public double Next { get; set; }

        public int InAir { get; set; }
    }
}
