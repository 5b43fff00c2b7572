using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Follows an object that may move, at the given speed. Afterwards the character has its own speed again.</summary>
public sealed class SetDestinationGameObject(Variable<Link<SceneObject>> transformTarget, Variable<float> speed) : WithoutColliderTask
{
    protected override Progress OnStep()
    {
        if (transformTarget.Present is not { } target)
            return Progress.Running;
        var place = target.Transform.Position;
        Character.Agent?.Speed = speed.Value;
        Character.SetDestination(Character.Services.Navigation.Nearest(place, CharactersHelper.SampleRadius, GroundAreas.Walkable) ?? place);
        return Progress.Running;
    }

    protected override void OnStop()
    {
        base.OnStop();
        Character.Agent?.Speed = Character.SpeedMove;
    }
}

/// <summary>Sends the character to a point; fails when the character isn't on walkable ground.</summary>
public sealed class SetDestinationPoint(Variable<Vector3> point) : CharacterTask
{
    protected override Progress OnStep()
    {
        if (Character.Agent is not { IsOnGround: true } agent)
            return Progress.Failed;
        agent.SetDestination(point.Value);
        return Progress.Done;
    }
}

/// <summary>Sends the character to its target, or to the building that the target defends.</summary>
public sealed class SetDestinationTarget(Variable<Link<CharacterView>> target, Variable<float> speed) : CharacterTask
{
    private Vector3? _lastRequest;

    protected override void OnEnter()
    {
        if (target.Present is not { } goal || Character.Agent is not { } agent)
            return;
        var place = (goal.OcBuildingTarget?.Transform ?? goal.Transform).Position;
        bool isNear = Vector3.Distance(Object.Transform.Position, place) <= agent.StoppingDistance;
        // A goal on the ground that hasn't moved is requested at every other entry.
        if (isNear || _lastRequest is { } last && last.IsSamePoint(place))
        {
            _lastRequest = null;
            return;
        }
        _lastRequest = place;
        agent.Speed = speed.Value;
        if (agent.SetDestination(place))
            return;
        if (Character.Services.Navigation.Nearest(place, CharactersHelper.SampleRadius) is { } beside && agent.SetDestination(beside))
            _lastRequest = beside;
        else
            Character.Services.Log.Error($"[{nameof(SetDestinationTarget)}] {Object.Name} found no ground near {goal.Object.Name}");
    }
}

/// <summary>Keeps a distance from the leader, but none from a place in a squad.</summary>
public sealed class SetStoppingDistanceLeaderOrSquadTarget(
    Variable<Agent?> navMeshAgent, Variable<Link<SceneObject>> squadTarget, Variable<Link<SceneObject>> leader, Variable<float> leaderKeepDistance) : Node
{
    protected override void OnEnter()
        => navMeshAgent.Value?.StoppingDistance = squadTarget.Present == leader.Present ? leaderKeepDistance.Value : 0;
}

/// <summary>Stops the character where it is.</summary>
public sealed class ResetNavmeshPath : CharacterTask
{
    protected override void OnEnter()
    {
        if (Character.Agent is { HasPath: true } agent)
            agent.SetDestination(Object.Transform.Position);
    }
}
