using Keepshore.Engine.Behaviour;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the target is near enough to be noticed.</summary>
public sealed class CheckAgroDistance(
    Variable<bool> lastStateIsIdle, Variable<Link<CharacterView>> target, Variable<float> idleAgroDistance, Variable<float> battleAgroDistance)
    : CharacterCondition
{
    protected override bool Test()
        => target.Present is { } enemy && DistanceTo(enemy.Transform.Position) <= (lastStateIsIdle.Value ? idleAgroDistance : battleAgroDistance).Value;
}

/// <summary>Whether a building's walls are within reach.</summary>
public sealed class CheckBuildingDistance(Variable<Link<OcBuildingTarget>> targetBuilding, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test()
        => targetBuilding.Present is { } building && DistanceTo(building.Transform.Position) - building.AttackDistanceOffset <= distanceToTarget.Value;
}

/// <summary>Whether a building's centre is within a distance.</summary>
public sealed class CheckBuildingTargetDistance(Variable<Link<OcBuildingTarget>> targetBuilding, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test() => targetBuilding.Present is { } building && DistanceTo(building.Transform.Position) <= distanceToTarget.Value;
}

/// <summary>Whether a point is closer than a distance.</summary>
public sealed class CheckDistance(Variable<Vector3> position, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test() => DistanceTo(position.Value) < distanceToTarget.Value;
}

/// <summary>Whether an enemy is still near its post. Always true for the player's side.</summary>
/// <param name="skipZeroValue">Whether a distance of 0 means no limit.</param>
public sealed class CheckPositionDistance(Variable<bool> isEnemy, Variable<Vector3> position, Variable<float> distanceToTarget, bool skipZeroValue)
    : CharacterCondition
{
    protected override bool Test()
        => !isEnemy.Value || skipZeroValue && distanceToTarget.Value == 0 || DistanceTo(position.Value) < distanceToTarget.Value;
}

/// <summary>
/// Whether the rest of the character's route is short enough: no longer than the route to a building if one is set, otherwise no longer than
/// a fixed limit. Always true without a target. The result is kept until the character has moved on.
/// </summary>
public sealed class CheckRemainingDistance(
    Variable<Link<SceneObject>> targetRoute, Variable<Link<SceneObject>> buildingTargetRoute, Variable<float> maxRouteToTarget) : CharacterCondition
{
    /// <summary>Distance from the last measurement at which the route is measured again, in metres.</summary>
    private const float LimitDistanceRecalculate = 1;

    private Vector3 _lastPosition;
    private bool? _lastResult;

    protected override bool Test()
    {
        if (targetRoute.Present is null)
            return true;
        var place = Object.Transform.Position;
        if (_lastResult is { } known && Vector3.Distance(place, _lastPosition) < LimitDistanceRecalculate)
            return known;
        _lastPosition = place;
        bool result = Character.Agent?.RemainingLength is { } length && length <= Limit(place);
        _lastResult = result;
        return result;
    }

    private float Limit(Vector3 place)
        => buildingTargetRoute.Present is { } building
            ? Character.Services.Helper.GetPathRemainingDistance(place, building.Transform.Position) : maxRouteToTarget.Value;
}

/// <summary>Whether the target is within reach. If it defends a building, the distance to the building counts.</summary>
public sealed class CheckTargetDistance(Variable<Link<CharacterView>> target, Variable<float> distanceToTarget) : CharacterCondition
{
    protected override bool Test()
        => target.Present is { } enemy && DistanceTo((enemy.OcBuildingTarget?.Transform ?? enemy.Transform).Position) <= distanceToTarget.Value;
}
