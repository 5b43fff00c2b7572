using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.States;

public interface IOfferStateVoHolder : IGameStateVoHolder
{
    List<OfferStateVo> Offers { get; }

    List<PurchasedOfferStateVo> PurchasedOffers { get; }
}
