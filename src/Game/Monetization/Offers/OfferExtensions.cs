using Keepshore.Engine.Entities;
using Keepshore.Game.Ecs;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Creates, finds and ends offers.</summary>
public static class OfferExtensions
{
    private static readonly Matcher<OfferEntity> Living = OfferMatcher.Guid.AndNoneOf(OfferMatcher.Destroyed);

    public static Group<OfferEntity> GetOffers(this OfferContext context) => context.GetGroup(Living);

    /// <summary>Returns the entity that observes all offers.</summary>
    public static OfferEntity GetStaticEntity(this OfferContext context)
    {
        context.IsStatic = true;
        return context.StaticEntity!;
    }

    public static OfferEntity CreateOffer(this OfferContext context, OfferVo offer, long startTimeS)
    {
        var entity = context.CreateEntity();
        entity.AddGuid(offer.Id);
        entity.AddSettings(offer);
        if (offer.CategoryId.Length > 0)
        {
            entity.AddCategory(offer.CategoryId);
            entity.AddPriority(offer.Priority);
        }
        if (offer.DurationType == EOfferDurationType.Temporary)
            entity.AddStartTime(startTimeS);
        return entity;
    }

    public static void End(this OfferEntity offer, AnalyticEvents.Offers.EUnavailableReason reason)
    {
        offer.IsDestroyed = true;
        AnalyticEvents.Offers.Unavailable(offer.Guid.Value, offer.Settings.Value.ProductId, reason);
    }

    /// <summary>Whether the offer is shown at a place now, in addition to its popup.</summary>
    public static bool IsShownAt(this OfferEntity offer, EOfferShowElements place)
        => offer.IsActive && offer.Settings.Value is { DurationType: not EOfferDurationType.OneShot } settings
            && (settings.Info.ShowElements & (EOfferShowElements.All | place)) != 0;

    /// <summary>Returns the offer with the highest priority in a category.</summary>
    /// <param name="isActive">Whether to search the active offers or the inactive ones.</param>
    public static OfferEntity? GetMostPriority(this OfferContext context, string category, bool isActive)
    {
        OfferEntity? best = null;
        foreach (var offer in context.GetOffers())
        {
            if (offer.HasCategory && offer.Category.Value == category && offer.IsActive == isActive
                && (best is null || offer.Priority.Value >= best.Priority.Value))
                best = offer;
        }
        return best;
    }
}
