using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Data.States;

/// <summary>Keeps the parts of the save about offers.</summary>
public interface IOfferStateVoHolder : IGameStateVoHolder
{
    List<OfferStateVo> Offers { get; }

    List<PurchasedOfferStateVo> PurchasedOffers { get; }
}
