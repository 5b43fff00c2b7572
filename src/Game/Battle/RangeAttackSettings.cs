/*
 * Fires the bullets of a ranged attack and deals their damage on arrival. Attack waits for a
 * random delay, then Shoot spawns the volley and subscribes to each bullet. A bullet that lands
 * goes through Land, which limits the hits, to Strike, which collects the victims and harms them.
 * Construct has to come before the first shot, as Shoot needs the pool.
 */
using System.Numerics;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Pools;
using R3;

namespace Keepshore.Game.Battle;

/// <summary>Shoots. A bullet strikes when it arrives: its target alone, or all round the place.</summary>
public sealed class RangeAttackSettings(AttackSettingRangeData data) : AttackSetting, IAttackSettings
{
    /// <summary>
    /// Refilled by each strike and shared by all volleys of this instance, so it holds the victims
    /// of the latest strike only.
    /// </summary>
    private readonly List<ITargetDamage> _targetDamages = [];
    private PoolController _pool = null!;
    private GameConfig _config = null!;
    private Log _log = null!;

    public bool ShouldIgnoreRaycastToTarget => data.ShouldIgnoreRaycastToTarget;

    public bool ShouldSkipAnimationAttackEvent => data.ShouldSkipAnimationAttackEvent;

    public bool ShouldAttackTowerCharactersFirst => true;

    public bool ShouldUseSplashDamage => data.ShouldUseSplashDamage;

    public float SplashRange => data.SplashRange;

    public float SplashAngle => data.SplashAngle;

    public void Construct(PoolController pool, GameConfig config, Log log) => (_pool, _config, _log) = (pool, config, log);

    public void Attack(IAttacking attacking, ITargetDamage target, float damage, Action<HitData>? onHit, WeaponView? weaponView)
        => DelayBeforeAttack(data.StartAttackRandomDelay, () => Shoot(attacking, target, new DamageData(damage, attacking), onHit));

    /// <summary>
    /// Passes on the data but not the services, so the copy needs its own Construct before it
    /// shoots.
    /// </summary>
    public IAttackSettings Copy() => new RangeAttackSettings(data);

    private void Shoot(IAttacking attacking, ITargetDamage target, DamageData damage, Action<HitData>? onHit)
    {
        // Checked after the delay, during which either side may have become invalid.
        if (!AttackHelper.IsValidAttackParams(attacking, target))
            return;
        if (attacking.BulletSpawnPoint is not { } start)
        {
            _log.Error($"[{nameof(RangeAttackSettings)}] error not set BulletSpawnPoint for {attacking.AttackingTransform.Object.Name}");
            return;
        }
        // Counted over the whole volley: with 5 bullets and a limit of 2, later arrivals do
        // nothing once two have struck. A limit of 0 means none.
        int hits = 0;
        for (int i = 0; i < Math.Max(1, data.BulletsCount); i++)
        {
            var bullet = _pool.SpawnPool(data.Bullet, data.MaxLifeTime);
            bullet.Transform.Position = start.Position;
            bullet.OnHit.Subscribe(_ => Land(bullet)).TiedTo(bullet);
            bullet.OnFlyComplete.Subscribe(_ => bullet.Object.Destroy()).TiedTo(bullet);
            // Each bullet draws its own offset, at most Scatter long.
            bullet.Init(new RangeAttackSettingsDto(damage, target, Aside() * data.Scatter, data.Speed, data.AlwaysHit, data.BulletDestroyDelay));
        }
        (attacking as CharacterView)?.PlayFeedbackAttack();

        void Land(BulletFly bullet)
        {
            if (!AttackHelper.IsValidAttackTarget(target) || data.LimitHitCount > 0 && hits >= data.LimitHitCount)
                return;
            hits++;
            Strike(target, damage, Transform.Look(-bullet.Transform.Forward));
            // Reports the first hit alone, while the list still holds its victims.
            if (hits == 1)
                onHit?.Invoke(new HitData(damage, _targetDamages));
        }
    }

    /// <summary>Its target is struck wherever it went meanwhile.</summary>
    private void Strike(ITargetDamage target, DamageData damage, Quaternion back)
    {
        var place = target.TargetGo.Transform.Position;
        _targetDamages.Clear();
        if (data.ShouldUseSplashDamage)
        {
            // The target gets no entry of its own here; it is struck only if a search round its
            // place finds it.
            AddEnemies(_targetDamages, place, damage.Damaging!.IsEnemy, data.SplashRange);
            // Walls stand when he who shot has fallen.
            if (AttackHelper.IsValidAttackSource(damage.Damaging))
                AddBuildings(_targetDamages, place, damage.Damaging.IsEnemy, data.SplashRange);
            _pool.SpawnSceneObject(data.SplashVfx, null, _config.vfxDefaultLifeTime)?.Transform.Position = place;
        }
        else
        {
            _targetDamages.Add(target);
        }
        foreach (var struck in _targetDamages)
            struck.ApplyDamage(damage, isBaseTarget: true);
        if (_pool.SpawnSceneObject(data.VfxHit, null, data.VfxHitDestroyDelay) is { } effect)
            (effect.Transform.Position, effect.Transform.Rotation) = (place, back);
    }

    /// <summary>Anywhere in a ball of one metre.</summary>
    private Vector3 Aside()
    {
        // A uniform height and angle spread the directions evenly: height 0.6 leaves a horizontal
        // radius of 0.8. The cube root spreads the distances evenly by volume: a draw of 0.125
        // gives 0.5, and a ball of that radius holds an eighth of the whole.
        float height = Random.NextSingle() * 2 - 1;
        var (sin, cos) = MathF.SinCos(Random.NextSingle() * MathF.Tau);
        return new Vector3(MathF.Sqrt(1 - height * height) * cos, height, MathF.Sqrt(1 - height * height) * sin) * MathF.Cbrt(Random.NextSingle());
    }
}
