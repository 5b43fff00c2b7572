using System.Numerics;
using Keepshore.Engine.Behaviour;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether a point is nearer than a distance.</summary>
public sealed class CheckDistance(Variable<Vector3> position, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test() => DistanceTo(position.Value) < distanceToTarget.Value;
}
