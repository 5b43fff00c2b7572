using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.States;

/// <summary>The offers that run, and those that were bought. Changes say whether there was anything to change.</summary>
public interface IOffersState : IState
{
    IEnumerable<PurchasedOfferStateVo> PurchasedOffers { get; }

    IEnumerable<OfferStateVo> Offers { get; }

    bool Add(string id, long startTimeS);

    bool Remove(string id);

    bool AddPurchase(string id, long purchaseTimeS);

    bool RemovePurchase(string id);
}
