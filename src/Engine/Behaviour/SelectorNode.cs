namespace Keepshore.Engine.Behaviour;

/// <summary>
/// The first that does not fail. While it runs, those before it are watched: one that becomes possible takes over. One that
/// was possible and failed has to become impossible first, or it would interrupt for ever.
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
        GiveWay();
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

    private void GiveWay()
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
