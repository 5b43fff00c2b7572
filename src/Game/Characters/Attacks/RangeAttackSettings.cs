using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Pools;

namespace Keepshore.Game.Characters.Attacks;

/// <summary>
/// A ranged attack. A projectile deals damage when it arrives, to its target alone or to everything hostile around it.
/// </summary>
public sealed class RangeAttackSettings(AttackSettingRangeData data) : AttackSetting, IAttackSettings
{
    private readonly List<ITargetDamage> _targetDamages = [];
    private SignalBus _signals = null!;
    private ArrowPool _arrows = null!;
    private PoolController _pool = null!;
    private Log _log = null!;
    private Shot _next = null!;
    private Action? _shoot;

    /// <summary>The settings. Those of the ballista change with its level.</summary>
    public AttackSettingRangeData Data { get; set; } = data;

    public bool ShouldIgnoreRaycastToTarget => Data.ShouldIgnoreRaycastToTarget;
    public bool ShouldSkipAnimationAttackEvent => Data.ShouldSkipAnimationAttackEvent;
    public bool ShouldAttackTowerCharactersFirst => true;
    public bool ShouldUseSplashDamage => Data.ShouldUseSplashDamage;
    public float SplashRange => Data.SplashRange;
    public float SplashAngle => Data.SplashAngle;

    public void Construct(SignalBus signals, ArrowPool arrows, PoolController pool, Log log)
    {
        _signals = signals;
        _arrows = arrows;
        _pool = pool;
        _log = log;
    }

    public void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView)
    {
        _next = new Shot(this, target, new DamageData(damage, attacking), onHit);
        DelayBeforeAttack(Data.StartAttackRandomDelay, _shoot ??= () => Shoot(_next));
    }

    public IAttackSettings Copy() => new RangeAttackSettings(Data);

    internal void Land(BulletFly bullet, in RangeAttackSettingsDto data)
    {
        var shot = bullet.Shot;
        if (!AttackHelper.IsValidAttackTarget(shot.Target) || data.Settings.LimitHitCount > 0 && shot.Hits >= data.Settings.LimitHitCount)
            return;
        shot.Hits++;
        Strike(shot.Target, shot.Damage);
        if (_pool.SpawnSceneObject(Data.VfxHit, null, Data.VfxHitDestroyDelay) is { } effect)
        {
            effect.Transform.Position = bullet.Transform.Position;
            effect.Transform.Rotation = Transform.RotationTowards(-bullet.Transform.Forward);
        }
        if (shot.Hits == 1)
            shot.OnHit?.Invoke(new HitData(shot.Damage, _targetDamages));
    }

    internal void End(BulletFly bullet) => _arrows.PutBack(bullet);

    private void Shoot(Shot shot)
    {
        var attacking = shot.Damage.Damaging!;
        if (!AttackHelper.IsValidAttackParams(attacking, shot.Target))
            return;
        if (attacking.BulletSpawnPoint is not { } start)
        {
            _log.Error($"[{nameof(RangeAttackSettings)}] error not set BulletSpawnPoint for {attacking.AttackingTransform.Object.Name}");
            return;
        }
        for (int i = 0; i < Math.Max(1, Data.BulletsCount); i++)
        {
            var bullet = _arrows.Take(Data.Bullet, Data.MaxLifeTime);
            bullet.Shot = shot;
            bullet.Transform.Position = start.Position;
            bullet.Init(new RangeAttackSettingsDto(shot.Damage, shot.Target, RandomOffset() * Data.Scatter, Data));
        }
        (attacking as CharacterView)?.PlayFeedbackAttack();
        _signals.Fire(new SignalPlaySoundFx(Data.Sound, start.Position));
    }

    /// <summary>Damages the target, or everything hostile around it, wherever it has moved in the meantime.</summary>
    private void Strike(ITargetDamage target, DamageData damage)
    {
        var place = target.TargetGo.Transform.Position;
        _targetDamages.Clear();
        if (Data.ShouldUseSplashDamage)
        {
            AddEnemies(_targetDamages, place, damage.Damaging!.IsEnemy, Data.SplashRange);
            // Buildings are spared if the attacker is gone by now.
            if (AttackHelper.IsValidAttackSource(damage.Damaging))
                AddBuildings(_targetDamages, place, damage.Damaging.IsEnemy, Data.SplashRange);
            _pool.ShowEffect(Data.SplashVfx, place);
        }
        else
        {
            _targetDamages.Add(target);
        }
        foreach (var struck in _targetDamages)
            struck.ApplyDamage(damage, isBaseTarget: true);
    }

    /// <summary>Returns a random point in a sphere with a radius of one metre.</summary>
    private Vector3 RandomOffset()
    {
        float height = Random.NextSingle() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
        return new Vector3(MathF.Sqrt(1 - height * height) * cos, height, MathF.Sqrt(1 - height * height) * sin) * MathF.Cbrt(Random.NextSingle());
    }
}

/// <summary>One shot with one or several projectiles.</summary>
internal sealed record Shot(RangeAttackSettings Attack, ITargetDamage Target, DamageData Damage, Action<HitData>? OnHit)
{
    /// <summary>Number of its projectiles that have dealt damage.</summary>
    public int Hits { get; set; }
}

/// <summary>Settings of a ranged attack.</summary>
public sealed record AttackSettingRangeData(Template<BulletFly> Bullet)
{
    public int BulletsCount { get; init; } = 1;

    /// <summary>Sound of a shot. Towers shoot silently, and the ballista has sounds of its own.</summary>
    public SoundFxData? Sound { get; init; }

    /// <summary>Maximum number of projectiles of one shot that deal damage; 0 means no limit.</summary>
    public int LimitHitCount { get; init; }

    /// <summary>Maximum distance between the aimed point and the target, in metres.</summary>
    public float Scatter { get; init; }

    /// <summary>Speed of the projectiles, in metres per second.</summary>
    public float Speed { get; init; } = 5;

    /// <summary>Height above the straight line to the target, as a share of its length, for projectiles that fly in a curve.</summary>
    public Ease AnimationCurve { get; init; } = Eases.Linear;

    /// <summary>Factor of the speed along the way, for projectiles that fly in a curve.</summary>
    public Ease SpeedAnimationCurve { get; init; } = Eases.Linear;

    /// <summary>Whether projectiles follow a moving target.</summary>
    public bool AlwaysHit { get; init; }

    /// <summary>Seconds after which a projectile disappears wherever it is.</summary>
    public float MaxLifeTime { get; init; } = 5;

    /// <summary>Maximum time for which an arrow sticks in its target, in seconds.</summary>
    public float BulletDestroyDelay { get; init; } = .1f;

    public bool ShouldIgnoreRaycastToTarget { get; init; }

    /// <summary>Maximum random delay of a shot, in seconds, so that archers do not shoot at the same instant.</summary>
    public float StartAttackRandomDelay { get; init; } = .1f;

    /// <summary>Whether the shot starts with the clip instead of waiting for its attack event.</summary>
    public bool ShouldSkipAnimationAttackEvent { get; init; }

    /// <summary>Whether everything hostile around the target is damaged, instead of the target alone.</summary>
    public bool ShouldUseSplashDamage { get; init; }

    public float SplashRange { get; init; } = 1;
    public float SplashAngle { get; init; } = 360;

    /// <summary>Effect where a projectile hits. Its z axis points to where that came from.</summary>
    public ITemplate? VfxHit { get; init; }

    public ITemplate? SplashVfx { get; init; }
    public float VfxHitDestroyDelay { get; init; } = 3;
}

/// <summary>What one projectile needs to know about its flight.</summary>
/// <param name="TargetDamageOffset">Offset from the target to the point that the projectile is aimed at, in metres.</param>
public readonly record struct RangeAttackSettingsDto(
    DamageData DamageData, ITargetDamage TargetDamage, Vector3 TargetDamageOffset, AttackSettingRangeData Settings);
