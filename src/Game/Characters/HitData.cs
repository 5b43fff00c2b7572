using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters;

/// <summary>A blow that reached several targets.</summary>
public readonly record struct HitData(DamageData DamageData, IReadOnlyList<ITargetDamage> TargetDamages);
