using Keepshore.Engine.Objects;

namespace Keepshore.Game.Battle;

/// <summary>Who can strike.</summary>
public interface IAttacking
{
    Transform AttackingTransform { get; }
}
