namespace Keepshore.Game.Battle;

/// <summary>Who struck or is struck may be gone before the blow lands.</summary>
public static class AttackHelper
{
    public static bool IsValidAttackParams(IAttacking attacking, ITargetDamage target) => IsValidAttackSource(attacking) && IsValidAttackTarget(target);

    public static bool IsValidAttackSource(IAttacking attacking) => !attacking.AttackingTransform.Object.IsGone;

    public static bool IsValidAttackTarget(ITargetDamage target) => !target.TargetGo.IsGone;
}
