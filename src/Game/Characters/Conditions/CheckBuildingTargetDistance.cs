using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether a building's middle is within a distance.</summary>
public sealed class CheckBuildingTargetDistance(Variable<Link<OcBuildingTarget>> targetBuilding, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test() => targetBuilding.Present is { } building && DistanceTo(building.Transform.Position) <= distanceToTarget.Value;
}
