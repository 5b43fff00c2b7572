using Keepshore.Engine.Behaviour;

namespace Keepshore.Engine.Tests.Behaviour;

/// <summary>A task that tells of each hook and lasts some steps; "x" fails at its end, "!" throws.</summary>
internal sealed class Note(List<string> told, string name, int steps) : Node
{
    private int _left;

    protected override void OnSetUp() => told.AddRange(["set", name]);

    protected override void OnEnter()
    {
        told.Add("+" + name);
        _left = steps;
    }

    protected override Progress OnStep()
    {
        if (name == "!")
            throw new InvalidOperationException();
        if (steps > 1)
            told.Add(name);
        if (--_left > 0)
            return Progress.Running;
        return name == "x" ? Progress.Failed : Progress.Done;
    }

    protected override void OnStop() => told.Add("-" + name);
}
