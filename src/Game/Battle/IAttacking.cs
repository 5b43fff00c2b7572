using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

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
