using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters;

/// <summary>How hard a blow is, and whose it was, if anybody's.</summary>
public readonly record struct DamageData(float Damage, IAttacking? Damaging);
