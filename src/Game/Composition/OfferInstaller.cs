/*
 * Registers, as singles, the state and services behind offers together with five strategies, each
 * for another kind of product. The base class receives the level switch and decides whether
 * Install runs.
 */
using Keepshore.Game.Monetization.Offers;
using Keepshore.Game.Monetization.Shop;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Composition;

/// <summary>Binds the services of offers, and the list of bought products.</summary>
public sealed class OfferInstaller(LevelSwitch levels) : ASkipGameLogicSceneInstaller(levels)
{
    protected override void Install(Bindings bind)
    {
        bind.Single<OffersState>();
        bind.Single<PurchasesState>();
        bind.Single<OfferDatabase>();
        bind.Single<OfferTriggers>();
        bind.Single<OfferSale>();
        bind.Single<AccrueOfferService>();
        // The strategies are bound as separate classes, so a change to how one kind of product is
        // given leaves the others alone.
        bind.Single<CustomProductAccrueStrategy>();
        bind.Single<ItemProductAccrueStrategy>();
        bind.Single<CurrencyProductAccrueStrategy>();
        bind.Single<LootCollectionProductAccrueStrategy>();
        bind.Single<SkinProductAccrueStrategy>();
    }
}
