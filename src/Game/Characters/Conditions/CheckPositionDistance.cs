using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether an enemy is still near its post. Others are free to go anywhere.</summary>
/// <param name="skipZeroValue">A distance of 0 is none at all.</param>
public sealed class CheckPositionDistance(Variable<bool> isEnemy, Variable<Vector3> position, Variable<float> distanceToTarget, bool skipZeroValue) : CharacterCondition
{
    protected override bool Test()
        => !isEnemy.Value || skipZeroValue && distanceToTarget.Value == 0 || DistanceTo(position.Value) < distanceToTarget.Value;
}
