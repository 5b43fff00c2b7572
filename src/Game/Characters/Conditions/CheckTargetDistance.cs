using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the target, or the building that it defends, is within reach.</summary>
public sealed class CheckTargetDistance(Variable<Link<CharacterView>> target, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test()
        => target.Present is { } enemy && DistanceTo((enemy.OcBuildingTarget?.Transform ?? enemy.Transform).Position) <= distanceToTarget.Value;
}
