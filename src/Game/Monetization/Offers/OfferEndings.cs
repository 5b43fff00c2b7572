using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Ecs;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Updates the remaining time of offers every second. Ends expired offers, and those of something that the player now has.</summary>
public sealed class OfferTimerSystem(OfferContext context, IOffersState state, IOffersDatabase database, Clock clock) : IntervalExecuteSystem(clock, 1)
{
    private readonly Group<OfferEntity> _offers = context.GetOffers();

    protected override void UpdateInterval()
    {
        foreach (var offer in _offers)
        {
            if (offer.IsPurchased)
                continue;
            if (database.IsOwned(offer.Settings.Value))
                offer.End(AnalyticEvents.Offers.EUnavailableReason.group_disabled);
            else if (offer.HasStartTime)
                CountDown(offer);
        }
    }

    /// <summary>Updates the remaining time of an offer. Once it is over, the offer ends, but not while the player is looking at it.</summary>
    private void CountDown(OfferEntity offer)
    {
        long now = Clock.GetUtcNowSeconds();
        // Either the system clock was set back to before the start, or the offer had no time limit when it was saved.
        if (offer.StartTime.Seconds > now || offer.StartTime.Seconds == 0)
            Restart(offer, now);
        long left = Math.Max(0, offer.StartTime.Seconds + offer.Settings.Value.Duration - now);
        if (left > 0 || offer.IsOpen)
            offer.ReplaceTimeReminder(left);
        else
            offer.End(AnalyticEvents.Offers.EUnavailableReason.expired);
    }

    /// <summary>Restarts the time of an offer, here and in the save.</summary>
    private void Restart(OfferEntity offer, long now)
    {
        offer.ReplaceStartTime(now);
        if (state.Remove(offer.Guid.Value))
            state.Add(offer.Guid.Value, now);
    }
}

/// <summary>Gives the contents of a purchased offer. <see cref="PurchasedOfferSystem"/> then ends the offer itself.</summary>
public sealed class OfferSale(
    OfferContext context, IOffersDatabase database, IAccrueOfferService goods, IOffersState state, GameConfig config, Clock clock, Log log)
    : IProductGoods
{
    public bool Give(string productId)
    {
        if (Find(productId) is not { } offer)
            return false;
        state.AddPurchase(offer.Id, clock.GetUtcNowSeconds());
        goods.Accrue(offer.Categories);
        // The offer may have expired during the payment. It is then created again, so that the others of its category end too.
        var active = context.GetEntityWithGuid(offer.Id);
        log.Info($"[RestorePurchasedOffersSystem] RestoreOffers {(active is null ? "create" : "has")} offer : apply reward for productId = {productId}");
        (active ?? context.CreateOffer(offer, 0)).IsPurchased = true;
        return true;
    }

    public OfferProductLook? GetLook(string productId)
        => Find(productId) is { Info: var info } ? new(config.GetIcon(info.ButtonIcon), 1, info.Title) : null;

    private OfferVo? Find(string productId) => database.Offers.FirstOrDefault(offer => offer.ProductId == productId);
}

/// <summary>Ends an offer that was bought, with all others of its category.</summary>
public sealed class PurchasedOfferSystem(OfferContext context) : ReactiveSystem<OfferEntity>(context.Collect(OfferMatcher.Purchased.Added))
{
    protected override bool Filter(OfferEntity offer) => offer is { IsPurchased: true, IsDestroyed: false };

    protected override void Execute(List<OfferEntity> offers)
    {
        foreach (var offer in offers)
        {
            if (offer.HasCategory)
                EndOthers(offer);
            offer.End(AnalyticEvents.Offers.EUnavailableReason.purchased);
        }
    }

    private void EndOthers(OfferEntity bought)
    {
        foreach (var offer in context.GetOffers())
        {
            if (offer != bought && offer.HasCategory && offer.Category.Value == bought.Category.Value)
                offer.End(AnalyticEvents.Offers.EUnavailableReason.group_disabled);
        }
    }
}

/// <summary>When a popup closes, records that its offer was presented, and removes the offer if it is shown only once.</summary>
public sealed class ClosedOfferSystem(OfferContext context) : ReactiveSystem<OfferEntity>(context.Collect(OfferMatcher.Open.Removed))
{
    protected override bool Filter(OfferEntity offer) => offer is { IsEnabled: true, IsOpen: false, IsDestroyed: false };

    protected override void Execute(List<OfferEntity> offers)
    {
        foreach (var offer in offers)
        {
            offer.IsNew = false;
            offer.IsDestroyed = offer.Settings.Value.DurationType == EOfferDurationType.OneShot;
        }
    }
}

/// <summary>Removes an ended offer from the save, and activates the next one of its category.</summary>
public sealed class DestroyedOfferSystem(OfferContext context, IOffersState state) : ReactiveSystem<OfferEntity>(context.Collect(OfferMatcher.Destroyed.Added))
{
    protected override bool Filter(OfferEntity offer) => offer is { HasGuid: true, IsDestroyed: true };

    protected override void Execute(List<OfferEntity> offers)
    {
        foreach (var offer in offers)
        {
            state.Remove(offer.Guid.Value);
            if (offer.HasCategory && context.GetMostPriority(offer.Category.Value, isActive: true) is null)
                context.GetMostPriority(offer.Category.Value, isActive: false)?.IsActive = true;
        }
    }
}
