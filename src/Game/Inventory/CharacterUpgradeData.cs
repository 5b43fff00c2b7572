using Keepshore.Game.Characters;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Inventory.Tracks;

namespace Keepshore.Game.Inventory;

/// <summary>What the forge does for a kind of soldier. Further levels are as the last one.</summary>
public sealed class CharacterUpgradeData(params IReadOnlyList<CharacterUpgradeParameters> levels)
{
    public CharacterUpgradeParameters? GetForLevels(int level) => levels.Count > 0 ? levels[Math.Min(level, levels.Count - 1)] : null;
}

/// <param name="CurrencyAmount">The price for one soldier.</param>
/// <param name="DamageModifier">The factor of his damage.</param>
public sealed record CharacterUpgradeParameters(CurrencyAmount CurrencyAmount, float DamageModifier);

/// <summary>A character gained a level of a stat.</summary>
public readonly record struct CharacterUpgradeEventData(CharacterView CharacterView, EUpgradeSequenceType UpgradeSequenceType);
