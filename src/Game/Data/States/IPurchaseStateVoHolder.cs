namespace Keepshore.Game.Data.States;

public interface IPurchaseStateVoHolder : IGameStateVoHolder
{
    List<string> PurchasedProductIds { get; }
}
