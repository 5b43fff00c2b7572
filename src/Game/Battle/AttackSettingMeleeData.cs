namespace Keepshore.Game.Battle;

/// <summary>The numbers of a blow at arm's length. Parts of the swing are percentages.</summary>
public sealed record AttackSettingMeleeData
{
    public bool ShouldIgnoreRaycastToTarget { get; init; }

    /// <summary>The most seconds that a blow comes late, so that soldiers don't strike as one.</summary>
    public float StartAttackRandomDelay { get; init; } = .1f;

    /// <summary>The blow reaches all that stands in a cone.</summary>
    public bool ShouldUseSplashDamage { get; init; }

    public float SplashRange { get; init; } = 3;

    public float SplashAngle { get; init; } = 180;

    /// <summary>The blow sweeps from right to left over the whole swing.</summary>
    public bool ShouldSkipAnimationAttackEvent { get; init; }

    /// <summary>The length of such a sweep in swings.</summary>
    public float AttackSpeedWithOutAnimationEventMult { get; init; } = 1;

    public float DurationWindupAttackPercents { get; init; } = 30;

    public float DurationPostAttackPercent { get; init; } = 30;
}
