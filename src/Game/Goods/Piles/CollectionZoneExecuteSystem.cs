using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ecs;
using Keepshore.Game.Platform;

namespace Keepshore.Game.Goods.Piles;

/// <summary>Lets the goods of piles fly to the hero, and tracks which piles are full.</summary>
public interface ICollectionZoneExecuteSystem
{
    /// <summary>Emits when the hero has received all that he can take from a pile.</summary>
    Observable<GameEntity> OnCollectFromStockComplete { get; }

    /// <summary>Emits when a pile becomes full.</summary>
    Observable<GameEntity> OnStockZoneFull { get; }

    /// <summary>Starts to send goods from a pile to the hero.</summary>
    void SetActivateTriggerZone(OcCollectionZone pile);

    /// <summary>Stops sending, unless <see cref="Send"/> was called for the pile. Goods already in the air still reach him.</summary>
    void SetDeactivateTriggerZone(OcCollectionZone pile);

    /// <summary>Whether a pile started by <see cref="Send"/> still has goods for the hero.</summary>
    bool IsSending { get; }

    /// <summary>Whether the pile has goods that go into the purse. Goods that are carried on the back need room there, so they don't count.</summary>
    bool CanCollect(OcCollectionZone pile);

    /// <summary>Sends the hero all goods of a pile that go into the purse, wherever he is.</summary>
    void Send(OcCollectionZone pile);

    /// <summary>Updates whether the pile is full, after its contents or its capacity have changed.</summary>
    void CheckFull(OcCollectionZone pile);
}

/// <inheritdoc cref="ICollectionZoneExecuteSystem"/>
public sealed class CollectionZoneExecuteSystem(
    ICurrencyController purse, ICharactersController characters, IAdController adverts, SignalBus signals, Clock clock)
    : ICollectionZoneExecuteSystem, IUpdateSystem
{
    /// <summary>Time between two pieces, in seconds. Even the highest pile is emptied in little more than a second.</summary>
    private const float Gap = .05f;

    private static readonly Vector3 OverHead = new(0, 2.4f, 0);

    private readonly Subject<GameEntity> _onCollectFromStockComplete = new();
    private readonly Subject<GameEntity> _onStockZoneFull = new();
    private readonly List<Visit> _visits = [];

    public Observable<GameEntity> OnCollectFromStockComplete => _onCollectFromStockComplete;
    public Observable<GameEntity> OnStockZoneFull => _onStockZoneFull;
    public bool IsSending => _visits.Exists(static visit => visit.IsSending);

    public void SetActivateTriggerZone(OcCollectionZone pile)
    {
        if (!_visits.Exists(visit => visit.Pile == pile))
            _visits.Add(new Visit(pile));
    }

    public void SetDeactivateTriggerZone(OcCollectionZone pile) => _visits.RemoveAll(visit => visit.Pile == pile && !visit.IsSending);

    public bool CanCollect(OcCollectionZone pile) => pile is { HoldsCarriedGood: false, StockZone.TopGood: not null };

    public void Send(OcCollectionZone pile)
    {
        SetActivateTriggerZone(pile);
        _visits.Find(visit => visit.Pile == pile)!.IsSending = true;
    }

    public void Update()
    {
        for (int i = _visits.Count - 1; i >= 0; i--)
        {
            var visit = _visits[i];
            if (clock.Time < visit.Next || characters.PlayerMain is not { IsDeath: false } hero)
                continue;
            if (visit.IsSending && !CanCollect(visit.Pile))
                EndSending(visit);
            else if (visit.Pile.StockZone.TopGood is { } good)
                Collect(visit, good, hero);
        }
    }

    public void CheckFull(OcCollectionZone pile)
    {
        bool isFull = pile.Stock.IsFull && pile.Entity.Building.Level > 0;
        if (pile.IsFull == isFull)
            return;
        pile.SetIsFull(isFull);
        if (isFull)
            _onStockZoneFull.OnNext(pile.Entity);
    }

    private bool IsCarried(string good) => purse.GetCurrencyDataById(good) is { shouldPlayerStack: true };

    /// <summary>Ends what <see cref="Send"/> began. The visit continues if the hero stands at the pile.</summary>
    private void EndSending(Visit visit)
    {
        visit.IsSending = false;
        if (!visit.Pile.CollectTriggerZone.IsActive)
            _visits.Remove(visit);
    }

    private void Collect(Visit visit, string good, CharacterView hero)
    {
        var pile = visit.Pile;
        if (IsCarried(good))
        {
            // Nothing happens, and no advert is shown, until there is room on his back.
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
        // Buildings that produce without a converter, such as the smithy, share the placement of the stalls.
        bool usesMarketPlacement = pile.Entity is { HasTradeTent: true } or { HasCashier: true } or { HasProductionCurrency: true,
            HasResourceConverter: false };
        signals.Fire(new SignalShowInterstitial(usesMarketPlacement
            ? "ad_interstitial_event_market_gold_collect_delay" : "ad_interstitial_event_resource_collect_delay"));
    }

    /// <summary>
    /// A visit of the hero to a pile, or the sending of its goods to him from afar. Pieces in the air report to the visit in which
    /// they took off, even if he has come back in the meantime.
    /// </summary>
    private sealed class Visit(OcCollectionZone pile)
    {
        public OcCollectionZone Pile => pile;

        /// <summary>Game time at which the next piece takes off.</summary>
        public double Next { get; set; }

        public int InAir { get; set; }

        /// <summary>Whether the pile sends its goods to the hero wherever he is.</summary>
        public bool IsSending { get; set; }
    }
}
