using Keepshore.Game.Data.States;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The products that the player has bought, in the order of purchases.</summary>
public interface IPurchasesState : IState
{
    IEnumerable<string> PurchasedProductIds { get; }

    /// <param name="allowsRepeats">Whether a product that was bought before is listed again.</param>
    void Add(string productId, bool allowsRepeats = false);
}

/// <inheritdoc cref="IPurchasesState"/>
public sealed class PurchasesState(IPurchaseStateVoHolder holder) : AState(holder), IPurchasesState
{
    public IEnumerable<string> PurchasedProductIds => holder.PurchasedProductIds;

    public void Add(string productId, bool allowsRepeats = false)
    {
        if (!allowsRepeats && holder.PurchasedProductIds.Contains(productId))
            return;
        holder.PurchasedProductIds.Add(productId);
        SetDirty();
    }
}
