using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;
using Keepshore.Game.Battle;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether a building's walls are within reach.</summary>
public sealed class CheckBuildingDistance(Variable<Link<OcBuildingTarget>> targetBuilding, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test()
        => targetBuilding.Present is { } building && DistanceTo(building.Transform.Position) - building.AttackDistanceOffset <= distanceToTarget.Value;
}
