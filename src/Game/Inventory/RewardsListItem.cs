/*
 * Holds one reward as three lists that start empty; RewardController appends items and skins.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Inventory;

/// <summary>All that one reward gave.</summary>
public sealed class RewardsListItem
{
    public List<CurrencyAmount> Currencies = [];
    /// <summary>
    /// The key is the skin's id, the value its amount.
    /// </summary>
    public List<KeyValuePair<string, int>> Skins = [];
    public List<KeyValuePair<string, int>> Items = [];
}
