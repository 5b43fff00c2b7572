using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Indicators;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Remote;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>Definitions of all offers.</summary>
public interface IOffersDatabase
{
    IReadOnlyList<OfferVo> Offers { get; }

    OfferVo? GetById(string? id);

    /// <summary>Whether the player has bought the offer or another one of its category, or has what it contains. Such an offer is never shown again.</summary>
    bool IsTaken(OfferVo offer);

    /// <summary>Whether the player already has what an offer can give only once: a skin, or the removal of adverts.</summary>
    bool IsOwned(OfferVo offer);
}

/// <inheritdoc cref="IOffersDatabase"/>
public sealed class OfferDatabase(GameConfig config, IOffersState state, IPelorin publisher, ISkinsController skins) : IOffersDatabase
{
    public IReadOnlyList<OfferVo> Offers => config.GetConfigOffersData().Offers;

    public OfferVo? GetById(string? id) => Offers.FirstOrDefault(offer => offer.Id == id);

    public bool IsTaken(OfferVo offer)
        => IsOwned(offer)
            || state.PurchasedOffers.Any(bought => bought.Id == offer.Id || offer.CategoryId.Length > 0 && GetById(bought.Id)?.CategoryId == offer.CategoryId);

    public bool IsOwned(OfferVo offer)
    {
        if (publisher.IsPremium && IapNoAdsController.IsNoAds(offer.ProductId))
            return true;
        foreach (var category in offer.Categories)
        {
            if (category.Type == EItemCategoryType.Skin && Array.Exists(category.Products, product => skins.IsAvailable(product.Content)))
                return true;
        }
        return false;
    }
}
