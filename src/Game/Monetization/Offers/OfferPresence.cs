using Keepshore.Engine.Entities;
using Keepshore.Engine.Entities.Systems;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>
/// Keeps only the offer with the highest priority in each category active. The others stay hidden. When the active one ends,
/// <see cref="DestroyedOfferSystem"/> activates the next.
/// </summary>
public sealed class ActiveOffersSystem(OfferContext context)
    : ReactiveSystem<OfferEntity>(context.Collect(OfferMatcher.Guid.Added))
{
    protected override bool Filter(OfferEntity offer) => offer is { HasGuid: true, IsDestroyed: false };

    protected override void Execute(List<OfferEntity> offers)
    {
        foreach (var offer in offers)
        {
            var rival = offer.HasCategory ? context.GetMostPriority(offer.Category.Value, isActive: true) : null;
            if (rival is not null && rival.Priority.Value >= offer.Priority.Value)
            {
                // When it becomes active later, its button appears at once, without a popup.
                offer.IsNew = false;
                continue;
            }
            if (rival is not null)
                rival.IsActive = rival.IsWaitShow = rival.IsNew = false;
            offer.IsActive = true;
            if (!offer.IsNew)
                continue;
            offer.IsWaitShow = true;
            AnalyticEvents.Offers.Available(offer.Guid.Value, offer.Settings.Value.ProductId);
        }
    }
}

/// <summary>Opens one popup at a time: that of a new offer, or of one that the player has chosen.</summary>
public sealed class ShowOfferSystem(OfferContext context) : IUpdateSystem
{
    private readonly Group<OfferEntity> _waiting = context.GetGroup(OfferMatcher.WaitShow.AndNoneOf(OfferMatcher.Destroyed));

    public void Update()
    {
        if (_waiting.Count == 0 || context.IsOpen)
            return;
        foreach (var offer in _waiting)
        {
            offer.IsWaitShow = false;
            offer.IsOpen = true;
            return;
        }
    }
}
