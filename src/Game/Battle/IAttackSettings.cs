using Keepshore.Game.Characters;

namespace Keepshore.Game.Battle;

/// <summary>How a weapon, or a kind of character without any, strikes.</summary>
public interface IAttackSettings
{
    /// <summary>Scenery in between is no hindrance.</summary>
    bool ShouldIgnoreRaycastToTarget { get; }

    /// <summary>The blow falls at once, not at the moment of the clip.</summary>
    bool ShouldSkipAnimationAttackEvent { get; }

    bool ShouldAttackTowerCharactersFirst { get; }

    bool ShouldUseSplashDamage { get; }

    float SplashRange { get; }

    /// <summary>Degrees of the cone in front of the attacker.</summary>
    float SplashAngle { get; }

    void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView);
}
