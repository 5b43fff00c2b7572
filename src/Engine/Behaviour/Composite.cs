namespace Keepshore.Engine.Behaviour;

/// <summary>A node that runs other nodes.</summary>
internal abstract class Composite(ReadOnlySpan<Node> children) : Node
{
    protected Node[] Children { get; } = children.ToArray();

    internal override void Attach(GraphOwner owner)
    {
        base.Attach(owner);
        foreach (var child in Children)
            child.Attach(owner);
    }

    protected override void OnStop()
    {
        foreach (var child in Children)
            child.Stop();
    }
}

/// <summary>Runs its children one after the other until one fails.</summary>
internal sealed class SequenceNode(ReadOnlySpan<Node> children) : Composite(children)
{
    private int _current;

    internal override bool IsPossible => Children.Length == 0 || Children[0].IsPossible;

    protected override void OnEnter() => _current = 0;

    protected override Progress OnStep()
    {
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

/// <summary>
/// Runs its children one after the other until one does not fail. While a child runs, an earlier one takes over when it becomes
/// possible. One that was possible and failed has to become impossible first, otherwise it would interrupt again and again.
/// </summary>
internal sealed class SelectorNode(ReadOnlySpan<Node> children) : Composite(children)
{
    private readonly bool[] _wasPossible = new bool[children.Length];
    private int _current;

    internal override bool IsPossible
    {
        get
        {
            foreach (var child in Children)
            {
                if (child.IsPossible)
                    return true;
            }
            return false;
        }
    }

    protected override void OnEnter() => _current = 0;

    protected override Progress OnStep()
    {
        YieldToEarlierChild();
        while (IsRunning && _current < Children.Length)
        {
            var child = Children[_current];
            if (child.IsRunning || child.IsPossible)
            {
                var progress = child.Step();
                if (progress != Progress.Failed)
                    return progress;
            }
            if (IsRunning)
                _wasPossible[_current++] = child.IsPossible;
        }
        return Progress.Failed;
    }

    private void YieldToEarlierChild()
    {
        for (int i = 0; i < _current; i++)
        {
            bool isPossible = Children[i].IsPossible;
            if (isPossible && !_wasPossible[i])
            {
                Children[_current].Stop();
                _current = i;
                return;
            }
            _wasPossible[i] = isPossible;
        }
    }
}

/// <summary>Runs all children at once until the last has ended. A child that fails doesn't end the others, but makes the whole fail.</summary>
internal sealed class ParallelNode(ReadOnlySpan<Node> children) : Composite(children)
{
    private readonly Progress[] _progress = new Progress[children.Length];

    protected override void OnEnter() => Array.Fill(_progress, Progress.Running);

    protected override Progress OnStep()
    {
        for (int i = 0; i < Children.Length && IsRunning; i++)
        {
            if (_progress[i] == Progress.Running)
                _progress[i] = Children[i].Step();
        }
        if (Array.IndexOf(_progress, Progress.Running) >= 0)
            return Progress.Running;
        return Array.IndexOf(_progress, Progress.Failed) >= 0 ? Progress.Failed : Progress.Done;
    }
}

/// <summary>Runs its child again one step after it has ended, whether it succeeded or failed.</summary>
internal sealed class RepeatNode(Node child) : Composite([child])
{
    internal override bool IsPossible => Children[0].IsPossible;

    protected override Progress OnStep()
    {
        Children[0].Step();
        return Progress.Running;
    }
}

/// <summary>Runs a branch while a condition holds.</summary>
internal sealed class GuardNode(Condition condition, Node child) : Composite([condition, child])
{
    internal override bool IsPossible => Children[0].IsPossible && Children[1].IsPossible;

    protected override Progress OnStep() => Children[0].IsPossible ? Children[1].Step() : Progress.Failed;
}
