using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters;

/// <remarks>As an attacker it strikes at the moment that its clip names.</remarks>
public sealed partial class CharacterView : IAttacking
{
    public SceneObject? BulletSpawnRoot { get; init; }

    public Transform AttackingTransform => Transform;

    public Transform? BulletSpawnPoint => BulletSpawnRoot?.Transform;

    public bool ShouldIgnoreRaycastToTarget => GetAttackSetting()?.ShouldIgnoreRaycastToTarget == true;

    public float AttackSpeed => CharacterData.AttackSpeed;

    /// <summary>A weapon is being drawn.</summary>
    public bool IsBlockAttackTimer { get; private set; }

    /// <summary>How it strikes with what it holds; none when it cannot.</summary>
    public IAttackSettings? GetAttackSetting() => CharacterData.AttackSettings;

    /// <summary>The graph's wish to strike.</summary>
    public void SetAnimationTrigger(string trigger) => Animator?.SetTrigger(trigger);

    private void AttackEventFromAnimation()
    {
        if (!IsDeath && Blackboard.Target.Present is { } target && GetAttackSetting() is { ShouldSkipAnimationAttackEvent: false } settings)
            settings.Attack(this, target, Blackboard.DamageCharacters.Value, null, null);
    }
}
