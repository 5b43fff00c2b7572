using Keepshore.Game.Characters;

namespace Keepshore.Game.Inventory;

/// <summary>A character gained a level of a stat.</summary>
public readonly record struct CharacterUpgradeEventData(CharacterView CharacterView, EUpgradeSequenceType UpgradeSequenceType);
