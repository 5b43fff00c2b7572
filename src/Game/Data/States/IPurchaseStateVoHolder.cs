namespace Keepshore.Game.Data.States;

/// <summary>Keeps the part of the save about purchases.</summary>
public interface IPurchaseStateVoHolder : IGameStateVoHolder
{
    List<string> PurchasedProductIds { get; }
}
