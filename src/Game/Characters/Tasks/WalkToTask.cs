using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;
using Keepshore.Game.Characters.Targets;

namespace Keepshore.Game.Characters.Tasks;

/// <summary>Walks to a goal and ends near it, or beside others who stand there already. While there is no goal, it waits.</summary>
/// <param name="near">Distance in metres at which the goal counts as reached.</param>
public abstract class WalkToTask(float near) : WithoutColliderTask
{
    private Vector3? _requestedGoal;

    protected abstract Vector3? Goal { get; }

    protected override void OnEnter()
    {
        base.OnEnter();
        _requestedGoal = null;
    }

    protected override Progress OnStep()
    {
        if (Goal is not { } goal || Character.Agent is not { } agent)
            return Progress.Running;
        if (_requestedGoal == goal && agent.HasArrived || Object.Transform.Position.FlatDistanceTo(goal) <= near)
            return Progress.Done;
        if (_requestedGoal != goal || agent is { HasPath: false, IsPathPending: false })
            RequestPath(agent, goal);
        return Progress.Running;
    }

    protected override void OnStop()
    {
        base.OnStop();
        Character.Agent?.ResetPath();
    }

    private void RequestPath(Agent agent, Vector3 goal)
    {
        _requestedGoal = goal;
        // The character may stand where a building has just appeared.
        if (!agent.SetDestination(Character.Services.Navigation.Nearest(goal, CharactersHelper.SampleRadius, agent.Areas) ?? goal) && !agent.IsOnGround)
            agent.Warp(Object.Transform.Position);
    }
}

/// <summary>Walks to the walls of a building, on the side from which the character comes.</summary>
public sealed class MoveToWalls(Variable<Link<OcBuildingTarget>> building, float near) : WalkToTask(near)
{
    private Vector3 _side;

    protected override Vector3? Goal => building.Present is { } target ? target.Transform.Position + _side : null;

    protected override void OnEnter()
    {
        base.OnEnter();
        if (building.Present is not { } target)
            return;
        var offset = (Object.Transform.Position - target.Transform.Position) with { Y = 0 };
        _side = offset * (target.AttackDistanceOffset / MathF.Max(offset.Length(), .1f));
    }
}

/// <summary>Walks to the object that a variable refers to.</summary>
public sealed class MoveTo<T>(Variable<Link<T>> target, float near) : WalkToTask(near) where T : class, ISceneItem
{
    protected override Vector3? Goal => target.Present?.Object.Transform.Position;
}
