using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>The numbers of a shot.</summary>
public sealed record AttackSettingRangeData(Template<BulletFly> Bullet)
{
    public int BulletsCount { get; init; } = 1;

    /// <summary>Of the bullets of one shot no more than these strike; 0 is all.</summary>
    public int LimitHitCount { get; init; }

    /// <summary>How far beside the target a bullet may be aimed.</summary>
    public float Scatter { get; init; }

    /// <summary>In metres a second.</summary>
    public float Speed { get; init; } = 5;

    /// <summary>Bullets follow a target that moves.</summary>
    public bool AlwaysHit { get; init; }

    /// <summary>Seconds after which a bullet is gone wherever it is.</summary>
    public float MaxLifeTime { get; init; } = 5;

    /// <summary>Seconds for which it sticks in its target.</summary>
    public float BulletDestroyDelay { get; init; } = .1f;

    public bool ShouldIgnoreRaycastToTarget { get; init; }

    /// <summary>The most seconds that a shot comes late, so that archers don't shoot as one.</summary>
    public float StartAttackRandomDelay { get; init; } = .1f;

    /// <summary>The arrow leaves as the clip begins.</summary>
    public bool ShouldSkipAnimationAttackEvent { get; init; }

    /// <summary>All round the place of the hit is struck.</summary>
    public bool ShouldUseSplashDamage { get; init; }

    public float SplashRange { get; init; } = 1;

    public float SplashAngle { get; init; } = 360;

    public ITemplate? VfxHit { get; init; }

    public ITemplate? SplashVfx { get; init; }

    public float VfxHitDestroyDelay { get; init; } = 3;
}
