using Keepshore.Engine.Behaviour;

namespace Keepshore.Engine.Tests.Behaviour;

/// <summary>A task that lasts some steps and records "set" for its setup, its name with + at its start and with - at its end, and its name alone for each step. One named "x" fails at its end, one named "!" throws.</summary>
internal sealed class Note(List<string> calls, string name, int steps) : Node
{
    private int _left;

    protected override void OnSetUp() => calls.AddRange(["set", name]);

    protected override void OnEnter()
    {
        calls.Add("+" + name);
        _left = steps;
    }

    protected override Progress OnStep()
    {
        if (name == "!")
            throw new InvalidOperationException();
        if (steps > 1)
            calls.Add(name);
        if (--_left > 0)
            return Progress.Running;
        return name == "x" ? Progress.Failed : Progress.Done;
    }

    protected override void OnStop() => calls.Add("-" + name);
}
