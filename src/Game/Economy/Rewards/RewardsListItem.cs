/*
 * Collects what a reward gives; IsEmpty counts entries, not units, so an entry with amount zero
 * still counts.
 */
using Keepshore.Game.Data;

namespace Keepshore.Game.Economy.Rewards;

/// <summary>The contents of a reward.</summary>
public sealed class RewardsListItem
{
    public List<CurrencyAmount> Currencies = [];
    public List<KeyValuePair<string, int>> Skins = [];
    public List<KeyValuePair<string, int>> Items = [];

    public bool IsEmpty => Currencies.Count + Skins.Count + Items.Count == 0;
}
