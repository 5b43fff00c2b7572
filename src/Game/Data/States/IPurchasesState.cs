namespace Keepshore.Game.Data.States;

/// <summary>What the player has bought.</summary>
public interface IPurchasesState : IState
{
    IEnumerable<string> PurchasedProductIds { get; }

    void Add(string productId);
}
