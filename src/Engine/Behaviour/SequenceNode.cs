/*
 * Steps its children in order and starts the next within the same step once one is Done.
 */
namespace Keepshore.Engine.Behaviour;

/// <summary>One after the other, until one fails.</summary>
internal sealed class SequenceNode(ReadOnlySpan<Node> children) : Composite(children)
{
    private int _current;

    internal override bool IsPossible => Children.Length == 0 || Children[0].IsPossible;

    protected override void OnEnter() => _current = 0;

    protected override Progress OnStep()
    {
        // If a child's step stops this node, the loop ends and Node.Step turns the Done below into
        // Failed.
        while (IsRunning && _current < Children.Length)
        {
            var progress = Children[_current].Step();
            if (progress != Progress.Done)
                return progress;
            _current++;
        }
        return Progress.Done;
    }
}
