using Keepshore.Game.Economy;

namespace Keepshore.Game.Inventory;

/// <summary>What the player wears and carries in his bag.</summary>
public interface IInventoryItemsProvider
{
    /// <summary>Gives so many of each item, and the currencies.</summary>
    void ApplyRewards(List<KeyValuePair<string, int>> items, List<CurrencyAmount> currencies);
}
