/*
 * Exposes the list of bought product ids that lives in the save document itself, so an added id
 * needs only a requested write to be kept.
 */
namespace Keepshore.Game.Data.States;

/// <summary>The products that the player has bought.</summary>
public interface IPurchasesState : IState
{
    IEnumerable<string> PurchasedProductIds { get; }

    void Add(string productId);
}

/// <inheritdoc cref="IPurchasesState"/>
public sealed class PurchasesState(IPurchaseStateVoHolder holder) : AState(holder), IPurchasesState
{
    public IEnumerable<string> PurchasedProductIds => holder.PurchasedProductIds;

    public void Add(string productId)
    {
        // Buying a product again adds no duplicate and requests no write.
        if (holder.PurchasedProductIds.Contains(productId))
            return;
        holder.PurchasedProductIds.Add(productId);
        SetDirty();
    }
}
