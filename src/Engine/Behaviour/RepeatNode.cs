namespace Keepshore.Engine.Behaviour;

/// <summary>Begins anew, one step after each end, however it ended.</summary>
internal sealed class RepeatNode(Node child, int times) : Composite([child])
{
    private int _left;

    internal override bool IsPossible => Children[0].IsPossible;

    protected override void OnEnter() => _left = times;

    protected override Progress OnStep()
        => Children[0].Step() != Progress.Running && --_left == 0 ? Progress.Done : Progress.Running;
}
