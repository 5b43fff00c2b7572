namespace Keepshore.Engine.Behaviour;

/// <summary>All at once, until the last has ended. One that fails ends no other, but makes the whole a failure.</summary>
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
