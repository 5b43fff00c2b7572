using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Navigation;

namespace Keepshore.Content.Graphs;

/// <summary>Runs to the cover and stays there for a while. A new cover sends the character on.</summary>
internal sealed class TakeCover(Variable<Vector3?> cover) : Node
{
    /// <summary>Distance at which the cover is reached, in metres.</summary>
    private const float Near = .5f;

    /// <summary>Time spent in cover, in seconds.</summary>
    private const float Stay = 2.5f;

    private Agent _agent = null!;
    private Vector3? _place;
    private float _secondsLeft;

    protected override void OnSetUp() => _agent = Object.Require<Agent>();

    protected override Progress OnStep()
    {
        if (cover.Value != _place)
        {
            (_place, _secondsLeft) = (cover.Value, Stay);
            _agent.SetDestination(_place!.Value);
        }
        if (_agent.IsPathPending || _agent.RemainingLength > Near)
            return Progress.Running;
        _secondsLeft -= Owner.Delta;
        if (_secondsLeft > 0)
            return Progress.Running;
        cover.Value = null;
        return Progress.Done;
    }

    protected override void OnStop()
    {
        _place = null;
        _agent.ResetPath();
    }
}
