namespace Keepshore.Engine.Behaviour;

/// <summary>
/// The words in which a graph is written, best taken in with <c>using static</c>:
/// <code>
/// Repeat(Selector(
///     When(() => isHurt.Value, new RunHome(speed: 6)),
///     When(new SeesTarget(target), Parallel(new Chase(target), new Strike(target))),
///     Sequence(new Stroll(), Wait(2))))
/// </code>
/// </summary>
public static class Graph
{
    /// <summary>One after the other, until one fails.</summary>
    public static Node Sequence(params ReadOnlySpan<Node> children) => new SequenceNode(children);

    /// <summary>The first that is possible and does not fail; one further up takes over as soon as it becomes possible.</summary>
    public static Node Selector(params ReadOnlySpan<Node> children) => new SelectorNode(children);

    /// <summary>All at once, until the last has ended.</summary>
    public static Node Parallel(params ReadOnlySpan<Node> children) => new ParallelNode(children);

    /// <summary>Again and again, for ever if no number is given.</summary>
    public static Node Repeat(Node child, int times = 0) => new RepeatNode(child, times);

    /// <summary>Runs a branch only as long as a condition holds; it is asked in every step.</summary>
    public static Node When(Condition condition, Node child) => new GuardNode(condition, child);

    public static Node When(Func<bool> condition, Node child) => new GuardNode(If(condition), child);

    /// <summary>A condition from a method; among tasks it succeeds or fails at once.</summary>
    public static Condition If(Func<bool> condition) => new Question(condition);

    public static Condition Not(Condition condition) => new Opposite(condition);

    /// <summary>Seconds of game time.</summary>
    public static Node Wait(Variable<float> seconds) => new WaitNode(seconds);

    public static Node Do(Action call) => new CallNode(call, Progress.Done);

    /// <summary>Calls in every step and never ends by itself.</summary>
    public static Node Always(Action call) => new CallNode(call, Progress.Running);
}
