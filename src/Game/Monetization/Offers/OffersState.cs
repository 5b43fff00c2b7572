/*
 * Keeps two separate lists in the holder, the current offers and the purchases, and finds their
 * records by id. Both share the generic Add and Remove, which call SetDirty only when a list has
 * changed. Adding a purchase leaves the current offer in place, so the caller has to remove that
 * separately.
 */
using Keepshore.Game.Data.Records;
using Keepshore.Game.Data.States;

namespace Keepshore.Game.Monetization.Offers;

/// <summary>The current and the bought offers. The methods return whether anything has changed.</summary>
public interface IOffersState : IState
{
    IEnumerable<PurchasedOfferStateVo> PurchasedOffers { get; }

    IEnumerable<OfferStateVo> Offers { get; }

    bool Add(string id, long startTimeS);

    bool Remove(string id);

    bool AddPurchase(string id, long purchaseTimeS);

    bool RemovePurchase(string id);
}

/// <inheritdoc cref="IOffersState"/>
public sealed class OffersState(IOfferStateVoHolder holder) : AState(holder), IOffersState
{
    /// <summary>
    /// This is the list that AddPurchase and RemovePurchase change, so calling them while
    /// enumerating it makes the enumeration throw.
    /// </summary>
    public IEnumerable<PurchasedOfferStateVo> PurchasedOffers => holder.PurchasedOffers;
    public IEnumerable<OfferStateVo> Offers => holder.Offers;

    public bool Add(string id, long startTimeS)
        => Add(holder.Offers, offer => offer.Id == id, new OfferStateVo { Id = id, StartTimeS = startTimeS });

    public bool Remove(string id) => Remove(holder.Offers, offer => offer.Id == id);

    public bool AddPurchase(string id, long purchaseTimeS)
        => Add(holder.PurchasedOffers, offer => offer.Id == id, new PurchasedOfferStateVo { Id = id, PurchaseTimeS = purchaseTimeS });

    public bool RemovePurchase(string id) => Remove(holder.PurchasedOffers, offer => offer.Id == id);

    /// <summary>
    /// A record with the same id stays as it is, including its time.
    /// </summary>
    private bool Add<T>(List<T> records, Predicate<T> isSame, T record)
    {
        if (records.Exists(isSame))
            return false;
        records.Add(record);
        SetDirty();
        return true;
    }

    /// <summary>
    /// Searches again after each removal, since the record moved into the gap may match too.
    /// Removing A from A, B, A, C gives C, B, A and then C, B.
    /// </summary>
    private bool Remove<T>(List<T> records, Predicate<T> isRemoved)
    {
        int before = records.Count;
        // The last record fills the gap, since their order has no meaning.
        for (int at = records.FindIndex(isRemoved); at >= 0; at = records.FindIndex(isRemoved))
        {
            records[at] = records[^1];
            records.RemoveAt(records.Count - 1);
        }
        if (records.Count == before)
            return false;
        SetDirty();
        return true;
    }
}
