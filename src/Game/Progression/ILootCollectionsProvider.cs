using Keepshore.Game.Economy;

namespace Keepshore.Game.Progression;

/// <summary>Draws what a named collection of loot gives.</summary>
public interface ILootCollectionsProvider
{
    /// <summary>False when there is no such collection.</summary>
    bool GetRewardsFromLootCollection(string id, out List<KeyValuePair<string, int>> items, out List<CurrencyAmount> currencies);
}
