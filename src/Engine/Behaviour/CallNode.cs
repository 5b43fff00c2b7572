namespace Keepshore.Engine.Behaviour;

/// <summary>Calls a method once, or in every step for as long as it is let.</summary>
internal sealed class CallNode(Action call, Progress after) : Node
{
    protected override Progress OnStep()
    {
        call();
        return after;
    }
}
