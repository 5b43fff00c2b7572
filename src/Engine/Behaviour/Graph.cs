namespace Keepshore.Engine.Behaviour;

/// <summary>
/// The functions that build a graph, best imported with <c>using static</c>. The graph of a guard could be:
/// <code>
/// Repeat(Selector(
///     When(() => isHurt.Value, new RunHome(speed: 6)),
///     When(new SeesTarget(target), Parallel(new Chase(target), new Strike(target))),
///     Sequence(new Stroll(), Wait(2))))
/// </code>
/// </summary>
public static class Graph
{
    /// <summary>Runs its children one after the other until one fails.</summary>
    public static Node Sequence(params ReadOnlySpan<Node> children) => new SequenceNode(children);

    /// <summary>Runs the first child that is possible and does not fail. An earlier one takes over as soon as it becomes possible.</summary>
    public static Node Selector(params ReadOnlySpan<Node> children) => new SelectorNode(children);

    /// <summary>Runs all children at once until the last has ended.</summary>
    public static Node Parallel(params ReadOnlySpan<Node> children) => new ParallelNode(children);

    /// <summary>Repeats a node without end.</summary>
    public static Node Repeat(Node child) => new RepeatNode(child);

    /// <summary>Runs a branch while a condition holds, which is tested in every step.</summary>
    public static Node When(Condition condition, Node child) => new GuardNode(condition, child);

    public static Node When(Func<bool> condition, Node child) => new GuardNode(If(condition), child);

    /// <summary>Returns a condition that calls a method. As a task among others it succeeds or fails at once.</summary>
    public static Condition If(Func<bool> condition) => new MethodCondition(condition);

    public static Condition Not(Condition condition) => new NotCondition(condition);

    /// <summary>Waits for some seconds of game time.</summary>
    public static Node Wait(Variable<float> seconds) => new WaitNode(seconds);

    public static Node Do(Action call) => new CallNode(call, Progress.Done);

    /// <summary>Calls a method in every step and never ends by itself.</summary>
    public static Node Always(Action call) => new CallNode(call, Progress.Running);
}
