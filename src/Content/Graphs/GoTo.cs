using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Graphs;

/// <summary>Walks to a place. Fails when no path leads there.</summary>
internal sealed class GoTo(Variable<Vector3> place) : Node
{
    /// <summary>Distance at which the place is reached, in metres.</summary>
    private const float Near = .35f;

    private Agent _agent = null!;

    protected override void OnSetUp() => _agent = Object.Require<Agent>();

    protected override void OnEnter() => _agent.SetDestination(place.Value);

    protected override Progress OnStep()
    {
        if (_agent.IsPathPending)
            return Progress.Running;
        return _agent.RemainingLength is { } left ? left < Near ? Progress.Done : Progress.Running : Progress.Failed;
    }

    protected override void OnStop() => _agent.ResetPath();
}
