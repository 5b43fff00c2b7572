using Keepshore.Game.Economy;

namespace Keepshore.Game.Progression;

/// <summary>A reward as it was planned: its loot is still to be drawn.</summary>
public sealed class RewardsListWithLootCollection
{
    public List<CurrencyAmount> Currencies { get; } = [];

    public List<KeyValuePair<string, int>> LootCollections { get; } = [];

    public List<KeyValuePair<string, int>> Skins { get; } = [];

    public List<KeyValuePair<string, int>> Items { get; } = [];
}
