using Keepshore.Game.Characters;

namespace Keepshore.Game.Shell.Signals;

/// <summary>Somebody died, by a blow or by himself.</summary>
public readonly record struct SignalCharacterDeath(CharacterView CharacterView, bool IsDeathSelf);
