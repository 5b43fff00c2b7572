namespace Keepshore.Game.Inventory;

/// <summary>What the forge does for a kind of soldier. Further levels are as the last one.</summary>
public sealed class CharacterUpgradeData(params IReadOnlyList<CharacterUpgradeParameters> levels)
{
    public CharacterUpgradeParameters? GetForLevels(int level) => levels.Count > 0 ? levels[Math.Min(level, levels.Count - 1)] : null;
}
