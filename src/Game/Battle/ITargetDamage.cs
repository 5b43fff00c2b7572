using System.Numerics;
using Keepshore.Engine.Objects;
using Keepshore.Game.Characters;

namespace Keepshore.Game.Battle;

/// <summary>What can be hit: people, buildings, things to gather.</summary>
public interface ITargetDamage
{
    SceneObject TargetGo { get; }

    bool IsTowerCharacter { get; }

    float AttackDistanceOffset { get; }

    Vector3 GetTargetPoint();

    void ApplyDamage(DamageData data, bool isBaseTarget);
}
