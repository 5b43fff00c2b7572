using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Weapons;

namespace Keepshore.Game.Battle.Attacks;

/// <summary>How a weapon, or a kind of character without a weapon, attacks.</summary>
public interface IAttackSettings
{
    /// <summary>Whether the attack ignores scenery between attacker and target.</summary>
    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>Whether the damage is spread over the whole swing instead of waiting for the clip's attack event.</summary>
    bool ShouldSkipAnimationAttackEvent { get; }

    bool ShouldAttackTowerCharactersFirst { get; }

    bool ShouldUseSplashDamage { get; }

    float SplashRange { get; }

    /// <summary>Angle of the cone in front of the attacker, in degrees.</summary>
    float SplashAngle { get; }

    /// <param name="onHit">Called with all targets that one attack reached, unless its damage is spread over the swing.</param>
    /// <param name="weaponView">The weapon in the attacker's hand, if any.</param>
    void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView);

    /// <summary>Returns a copy for another owner: each owner needs a delayed attack of its own.</summary>
    IAttackSettings Copy();
}

/// <summary>Someone or something that can attack.</summary>
public interface IAttacking
{
    Transform AttackingTransform { get; }

    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>Where projectiles start.</summary>
    Transform? BulletSpawnPoint { get; }

    bool IsEnemy { get; }

    /// <summary>Duration of one attack, in seconds.</summary>
    float AttackSpeed { get; }
}

/// <summary>The damage of one attack, and its attacker, if any.</summary>
public readonly record struct DamageData(float Damage, IAttacking? Damaging);

/// <summary>An attack and all targets that it reached.</summary>
public readonly record struct HitData(DamageData DamageData, IReadOnlyList<ITargetDamage> TargetDamages);

/// <summary>Anything that can be attacked: characters, buildings, resources.</summary>
public interface ITargetDamage
{
    SceneObject TargetGo { get; }

    bool IsTowerCharacter { get; }

    float AttackDistanceOffset { get; }

    Vector3 GetTargetPoint();

    void ApplyDamage(DamageData data, bool isBaseTarget);
}
