using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.States;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Shell.Remote;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>All offers that there can be.</summary>
public interface IOffersDatabase
{
    IReadOnlyList<OfferVo> Offers { get; }

    OfferVo? GetById(string? id);

    /// <summary>It was bought, or something in the place of it; then it never comes again.</summary>
    bool IsTaken(OfferVo offer);
}

/// <inheritdoc cref="IOffersDatabase"/>
public sealed class OfferDatabase(GameConfig config, IOffersState state, IPelorin publisher) : IOffersDatabase
{
    public IReadOnlyList<OfferVo> Offers => config.GetConfigOffersData().Offers;

    public OfferVo? GetById(string? id) => Offers.FirstOrDefault(offer => offer.Id == id);

    public bool IsTaken(OfferVo offer)
        => publisher.IsPremium && IapNoAdsController.IsNoAds(offer.ProductId) || state.PurchasedOffers.Any(bought => bought.Id == offer.Id || offer.CategoryId.Length > 0 && GetById(bought.Id)?.CategoryId == offer.CategoryId);
}
