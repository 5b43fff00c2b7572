using Keepshore.Engine.Behaviour;

namespace Keepshore.Engine.Tests.Behaviour;

/// <summary>
/// A task that lasts some steps and records its calls: "set" and its name for the setup, its name with + at the start and with - at the end,
/// and its name alone for each step if it lasts several. One named "x" fails in its last step, one named "!" throws in its first.
/// </summary>
internal sealed class RecordedTask(List<string> calls, string name, int steps) : Node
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
