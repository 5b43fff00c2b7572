using Keepshore.Game.Characters.Harvest;
using Keepshore.Game.Characters.Targets;
using Keepshore.Game.Characters.Weapons;

namespace Keepshore.Game.Characters.Attacks;

/// <summary>A melee attack that hits the target alone, or all enemies or resources in a cone.</summary>
public sealed class MeleeAttackSettings(AttackSettingMeleeData data) : AttackSetting, IAttackSettings
{
    private readonly List<ITargetDamage> _targetDamages = [];
    private Blow _blow;
    private Action? _strike;

    public bool ShouldIgnoreRaycastToTarget => data.ShouldIgnoreRaycastToTarget;
    public bool ShouldSkipAnimationAttackEvent => data.ShouldSkipAnimationAttackEvent;
    public bool ShouldAttackTowerCharactersFirst => false;
    public bool ShouldUseSplashDamage => data.ShouldUseSplashDamage;
    public float SplashRange => data.SplashRange;
    public float SplashAngle => data.SplashAngle;

    public void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView)
    {
        _blow = new Blow(target, new DamageData(damage, attacking), onHit);
        if (data.ShouldSkipAnimationAttackEvent)
            Sweep(_blow);
        else
            DelayBeforeAttack(data.StartAttackRandomDelay, _strike ??= () => Strike(_blow));
    }

    public IAttackSettings Copy() => new MeleeAttackSettings(data);

    private static void Hit(in Blow blow, ITargetDamage target)
    {
        target.ApplyDamage(blow.Damage, isBaseTarget: target == blow.Target);
        (blow.Damage.Damaging as CharacterView)?.PlayFeedbackAttack();
    }

    private void Strike(Blow blow)
    {
        if (!AttackHelper.IsValidAttackParams(blow.Damage.Damaging!, blow.Target))
            return;
        FindTargets(blow);
        foreach (var target in _targetDamages)
            Hit(blow, target);
        blow.OnHit?.Invoke(new HitData(blow.Damage, _targetDamages));
    }

    /// <summary>Hits the targets one after the other from right to left, the first at the end of the windup.</summary>
    private void Sweep(Blow blow)
    {
        var attacking = blow.Damage.Damaging!;
        if (!AttackHelper.IsValidAttackParams(attacking, blow.Target))
            return;
        FindTargets(blow);
        var origin = attacking.AttackingTransform;
        var forward = origin.Forward;
        _targetDamages.Sort((a, b) => SideOf(b).CompareTo(SideOf(a)));
        float swing = data.AttackSpeedWithOutAnimationEventMult * attacking.AttackSpeed;
        float windup = swing * data.DurationWindupAttackPercents * .01f;
        float interval = (swing - windup - swing * data.DurationPostAttackPercent * .01f) / _targetDamages.Count;
        for (int i = 0; i < _targetDamages.Count; i++)
        {
            var target = _targetDamages[i];
            Tweens.GameDelay(windup + i * interval, () =>
            {
                if (AttackHelper.IsValidAttackParams(attacking, blow.Target) && AttackHelper.IsValidAttackTarget(target))
                    Hit(blow, target);
            }).TiedTo(origin.Object);
        }

        float SideOf(ITargetDamage target)
        {
            var offset = target.TargetGo.Transform.Position - origin.Position;
            return offset.X * forward.Z - offset.Z * forward.X;
        }
    }

    private void FindTargets(in Blow blow)
    {
        _targetDamages.Clear();
        if (!data.ShouldUseSplashDamage)
        {
            _targetDamages.Add(blow.Target);
            return;
        }
        var attacking = blow.Damage.Damaging!;
        if (blow.Target is CollectedResource resource)
        {
            AddResources(resource, attacking);
            return;
        }
        AddEnemies(_targetDamages, attacking, SplashRange, SplashAngle);
        if (blow.Target is OcBuildingTarget)
            _targetDamages.Add(blow.Target);
    }

    /// <summary>Adds the resources in the cone that need the same tool as the target: an axe that fells a tree does not break a rock.</summary>
    private void AddResources(CollectedResource target, IAttacking attacking)
    {
        var origin = attacking.AttackingTransform;
        foreach (var resource in Resources.GetNearestMiningResourcesByAngleRange(origin.Position, origin.Forward, SplashRange, SplashAngle))
        {
            if (resource.GetWeaponTarget() == target.GetWeaponTarget())
                _targetDamages.Add(resource);
        }
    }

    private readonly record struct Blow(ITargetDamage Target, DamageData Damage, Action<HitData>? OnHit);
}

/// <summary>Settings of a melee attack.</summary>
public sealed record AttackSettingMeleeData
{
    public bool ShouldIgnoreRaycastToTarget { get; init; }

    /// <summary>Maximum random delay of a blow, in seconds, so that soldiers do not strike at the same instant.</summary>
    public float StartAttackRandomDelay { get; init; } = .1f;

    /// <summary>Whether the blow hits all enemies or resources in a cone, instead of its target alone.</summary>
    public bool ShouldUseSplashDamage { get; init; }

    public float SplashRange { get; init; } = 3;
    public float SplashAngle { get; init; } = 180;

    /// <summary>Whether the blow sweeps from right to left, instead of waiting for the clip's attack event.</summary>
    public bool ShouldSkipAnimationAttackEvent { get; init; }

    /// <summary>Duration of a sweeping blow with its windup and recovery, as a multiple of the attack's duration.</summary>
    public float AttackSpeedWithOutAnimationEventMult { get; init; } = 1;

    /// <summary>Share of a sweeping blow that passes before the first hit, in percent.</summary>
    public float DurationWindupAttackPercents { get; init; } = 30;

    /// <summary>Share of a sweeping blow that its recovery takes, in percent.</summary>
    public float DurationPostAttackPercent { get; init; } = 30;
}
