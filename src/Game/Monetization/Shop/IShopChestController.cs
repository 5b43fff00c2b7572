using R3;

namespace Keepshore.Game.Monetization.Shop;

/// <summary>The chests of the shop.</summary>
public interface IShopChestController
{
    /// <summary>Something free waits there.</summary>
    bool HasAttention();

    /// <summary>Tells the id of each chest that the player has taken.</summary>
    Observable<string> OnClaim { get; }
}
