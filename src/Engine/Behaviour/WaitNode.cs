namespace Keepshore.Engine.Behaviour;

/// <summary>Lets game time pass.</summary>
internal sealed class WaitNode(Variable<float> seconds) : Node
{
    private float _left;

    protected override void OnEnter() => _left = seconds.Value;

    protected override Progress OnStep()
    {
        // Many small steps do not add up exactly.
        if (_left <= 1e-4f)
            return Progress.Done;
        _left -= Owner.Delta;
        return Progress.Running;
    }
}
