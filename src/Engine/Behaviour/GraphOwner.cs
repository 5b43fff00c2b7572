using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Behaviour;

/// <summary>
/// Runs a graph for its object. The graph pauses while the object is switched off, and stops when it is destroyed.
/// </summary>
/// <param name="recipe">Builds the graph when it first runs.</param>
public sealed class GraphOwner(Func<Blackboard, Node> recipe) : Component
{
    private Node? _root;
    private int _runs;

    public Blackboard Blackboard { get; } = new();
    public GraphState State { get; private set; }

    /// <summary>Length of the current step in game time, in seconds.</summary>
    public float Delta => System.Clock.Delta;

    internal BehaviourSystem System { private get; set; } = null!;

    /// <summary>Starts the graph, or continues it after a pause. No task runs inside this call.</summary>
    public void Run()
    {
        if (State == GraphState.Stopped)
            _runs++;
        State = GraphState.Running;
    }

    /// <summary>Pauses the graph. Every task keeps its state until the graph runs again.</summary>
    public void Pause()
    {
        if (State == GraphState.Running)
            State = GraphState.Paused;
    }

    /// <summary>Stops every running task. The next run begins at the top.</summary>
    public void Stop()
    {
        State = GraphState.Stopped;
        _root?.Stop();
    }

    internal void Step()
    {
        if (State != GraphState.Running)
            return;
        int run = _runs;
        // A task may have stopped the graph and started it again.
        if (Root().Step() != Progress.Running && run == _runs)
            State = GraphState.Stopped;
    }

    internal void Report(Node node, Exception exception) => System.Log.Exception($"{Object.Name}: {node.GetType().Name}", exception);

    protected internal override void OnDestroyed() => Stop();

    private Node Root()
    {
        if (_root is not null)
            return _root;
        try
        {
            _root = recipe(Blackboard);
        }
        catch (Exception e)
        {
            System.Log.Exception(Object.Name, e);
            _root = Graph.Sequence();
        }
        _root.Attach(this);
        return _root;
    }
}

public enum GraphState { Stopped, Running, Paused }
