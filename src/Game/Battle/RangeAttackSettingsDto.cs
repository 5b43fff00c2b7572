using System.Numerics;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Battle;

/// <summary>What one bullet must know of its flight.</summary>
/// <param name="TargetDamageOffset">How far beside the target it is aimed.</param>
/// <param name="Speed">In metres a second.</param>
/// <param name="AlwaysHit">It follows a target that moves.</param>
/// <param name="DelayDestroy">Seconds for which it sticks in its target.</param>
public readonly record struct RangeAttackSettingsDto(
    DamageData DamageData, ITargetDamage TargetDamage, Vector3 TargetDamageOffset, float Speed, bool AlwaysHit, float DelayDestroy);
