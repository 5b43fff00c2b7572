namespace Keepshore.Game.Monetization.Shop;

/// <summary>The chests of the shop.</summary>
public interface IShopChestController
{
    /// <summary>Something free waits there.</summary>
    bool HasAttention();
}
