using Keepshore.Game.Battle.Attacks;

namespace Keepshore.Game.Characters;

/// <summary>How hard a blow is, and whose it was, if anybody's.</summary>
public readonly record struct DamageData(float Damage, IAttacking? Damaging);

/// <summary>A blow that reached several targets.</summary>
public readonly record struct HitData(DamageData DamageData, IReadOnlyList<ITargetDamage> TargetDamages);
