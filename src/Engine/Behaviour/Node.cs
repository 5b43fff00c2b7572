using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Behaviour;

/// <summary>
/// A node of a graph: a task, or a composite that runs others. A task that does all its work on entry overrides only
/// <see cref="OnEnter"/>; one that takes longer returns <see cref="Progress.Running"/> from <see cref="OnStep"/>.
/// </summary>
public abstract class Node
{
    private GraphOwner? _owner;
    private bool _isSetUp;

    public bool IsRunning { get; private set; }
    protected GraphOwner Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} is not part of a graph yet");
    protected SceneObject Object => Owner.Object;

    /// <summary>Whether it makes sense to start now. Selectors test it in every step.</summary>
    internal virtual bool IsPossible => true;

    internal virtual void Attach(GraphOwner owner) => _owner = owner;

    internal Progress Step()
    {
        try
        {
            if (!IsRunning)
            {
                SetUp();
                IsRunning = true;
                OnEnter();
            }
            // A task may stop its own graph.
            var progress = IsRunning ? OnStep() : Progress.Failed;
            if (progress == Progress.Running && IsRunning)
                return progress;
            bool wasStopped = !IsRunning;
            Stop();
            return wasStopped ? Progress.Failed : progress;
        }
        catch (Exception e)
        {
            Owner.Report(this, e);
            Stop();
            return Progress.Failed;
        }
    }

    internal void Stop()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        try
        {
            OnStop();
        }
        catch (Exception e)
        {
            Owner.Report(this, e);
        }
    }

    /// <summary>Called once, before the first entry or test.</summary>
    protected virtual void OnSetUp()
    {
    }

    /// <summary>Called each time the node starts.</summary>
    protected virtual void OnEnter()
    {
    }

    /// <summary>Called in every step while the node runs, beginning with the step of its entry.</summary>
    protected virtual Progress OnStep() => Progress.Done;

    /// <summary>Called once after each entry: at the end, after a failure and on an interruption.</summary>
    protected virtual void OnStop()
    {
    }

    private protected void SetUp()
    {
        if (_isSetUp)
            return;
        OnSetUp();
        _isSetUp = true;
    }
}

/// <summary>The state of a task after a step.</summary>
public enum Progress { Running, Done, Failed }

/// <summary>Calls a method once, or in every step until it is stopped.</summary>
internal sealed class CallNode(Action call, Progress result) : Node
{
    protected override Progress OnStep()
    {
        call();
        return result;
    }
}

/// <summary>Waits for some seconds of game time.</summary>
internal sealed class WaitNode(Variable<float> seconds) : Node
{
    private float _left;

    protected override void OnEnter() => _left = seconds.Value;

    protected override Progress OnStep()
    {
        // Rounding errors of many small steps add up.
        if (_left <= 1e-4f)
            return Progress.Done;
        _left -= Owner.Delta;
        return Progress.Running;
    }
}
