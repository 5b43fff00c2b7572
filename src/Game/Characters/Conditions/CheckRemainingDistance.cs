using System.Numerics;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Objects;

namespace Keepshore.Game.Characters.Conditions;

/// <summary>Whether the way to the target is short enough, or no longer than the one to a building. It is measured again after some steps only.</summary>
public sealed class CheckRemainingDistance(
    Variable<Link<SceneObject>> targetRoute, Variable<Link<SceneObject>> buildingTargetRoute, Variable<float> maxRouteToTarget) : CharacterCondition
{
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
        => buildingTargetRoute.Present is { } building ? Character.Services.Helper.GetPathRemainingDistance(place, building.Transform.Position) : maxRouteToTarget.Value;
}
