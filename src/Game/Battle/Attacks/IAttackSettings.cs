using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle.Weapons;

namespace Keepshore.Game.Battle.Attacks;

/// <summary>How a weapon, or a kind of character without any, strikes.</summary>
public interface IAttackSettings
{
    /// <summary>Scenery in between is no hindrance.</summary>
    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>The blow is spread over the whole swing and does not wait for the moment of the clip.</summary>
    bool ShouldSkipAnimationAttackEvent { get; }

    bool ShouldAttackTowerCharactersFirst { get; }

    bool ShouldUseSplashDamage { get; }

    float SplashRange { get; }

    /// <summary>Degrees of the cone in front of the attacker.</summary>
    float SplashAngle { get; }

    /// <param name="onHit">Hears of all that one blow reached.</param>
    /// <param name="weaponView">What the attacker holds, if anything.</param>
    void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView);

    /// <summary>The same for another owner: a blow that waits belongs to one of them alone.</summary>
    IAttackSettings Copy();
}

/// <summary>Who can strike.</summary>
public interface IAttacking
{
    Transform AttackingTransform { get; }

    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>Where what it shoots begins to fly.</summary>
    Transform? BulletSpawnPoint { get; }

    bool IsEnemy { get; }

    /// <summary>Seconds of one blow.</summary>
    float AttackSpeed { get; }
}

/// <summary>How hard a blow is, and whose it was, if anybody's.</summary>
public readonly record struct DamageData(float Damage, IAttacking? Damaging);

/// <summary>A blow that reached several targets.</summary>
public readonly record struct HitData(DamageData DamageData, IReadOnlyList<ITargetDamage> TargetDamages);

/// <summary>What can be hit: people, buildings, things to gather.</summary>
public interface ITargetDamage
{
    SceneObject TargetGo { get; }

    bool IsTowerCharacter { get; }

    float AttackDistanceOffset { get; }

    Vector3 GetTargetPoint();

    void ApplyDamage(DamageData data, bool isBaseTarget);
}
