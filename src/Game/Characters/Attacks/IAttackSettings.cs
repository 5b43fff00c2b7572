using Keepshore.Game.Characters.Weapons;

namespace Keepshore.Game.Characters.Attacks;

/// <summary>
/// How a weapon, a building or a kind of character attacks. Soldiers and raiders attack as their kind does, since their weapons are only a part of their
/// looks.
/// </summary>
public interface IAttackSettings
{
    /// <summary>Whether the attack ignores obstacles between attacker and target.</summary>
    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>
    /// Whether the attack starts with the clip instead of waiting for its attack event. A melee attack then sweeps from target to target after its
    /// windup.
    /// </summary>
    bool ShouldSkipAnimationAttackEvent { get; }

    /// <summary>Whether the attacker also looks for people on towers. Despite the name, he doesn't prefer them.</summary>
    bool ShouldAttackTowerCharactersFirst { get; }

    bool ShouldUseSplashDamage { get; }

    float SplashRange { get; }

    /// <summary>Angle of the cone in front of the attacker, in degrees.</summary>
    float SplashAngle { get; }

    /// <param name="onHit">Called at the first hit with all targets that it reached. A melee sweep (<see cref="ShouldSkipAnimationAttackEvent"/>) doesn't
    /// call it.</param>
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

/// <summary>A hit and all targets that it reached. The next hit reuses the list.</summary>
public readonly record struct HitData(DamageData DamageData, IReadOnlyList<ITargetDamage> TargetDamages);

/// <summary>Anything that an attack can be aimed at: characters, buildings, resources and the ring of the ballista.</summary>
public interface ITargetDamage
{
    SceneObject TargetGo { get; }

    bool IsTowerCharacter { get; }

    /// <summary>Distance from its centre to the surface that attacks hit, in metres.</summary>
    float AttackDistanceOffset { get; }

    Vector3 GetTargetPoint();

    /// <param name="isBaseTarget">False for what a melee blow hits beside its target.</param>
    void ApplyDamage(DamageData data, bool isBaseTarget);
}
