using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.States;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Definitions of all offers.</summary>
public interface IOffersDatabase
{
    IReadOnlyList<OfferVo> Offers { get; }

    OfferVo? GetById(string? id);

    /// <summary>
    /// Whether the player has bought the offer, another one of its category, or the removal of adverts that it contains. Such an offer is never shown
    /// again.
    /// </summary>
    bool IsTaken(OfferVo offer);
}

/// <inheritdoc cref="IOffersDatabase"/>
public sealed class OfferDatabase(GameConfig config, IOffersState state, IPelorin publisher) : IOffersDatabase
{
    public IReadOnlyList<OfferVo> Offers => config.GetConfigOffersData().Offers;

    public OfferVo? GetById(string? id) => Offers.FirstOrDefault(offer => offer.Id == id);

    public bool IsTaken(OfferVo offer)
        => publisher.IsPremium && IapNoAdsController.IsNoAds(offer.ProductId)
            || state.PurchasedOffers.Any(bought => bought.Id == offer.Id || offer.CategoryId.Length > 0 && GetById(bought.Id)?.CategoryId == offer.CategoryId);
}
