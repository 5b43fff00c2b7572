using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Behaviour;

/// <summary>
/// A piece of a graph: a task, or something that orders others. A task that does all its work on entry overrides
/// <see cref="OnEnter"/> alone; one that lasts answers <see cref="Progress.Running"/> from <see cref="OnStep"/>.
/// </summary>
public abstract class Node
{
    private GraphOwner? _owner;
    private bool _isSetUp;

    public bool IsRunning { get; private set; }

    protected GraphOwner Owner => _owner ?? throw new InvalidOperationException($"{GetType().Name} belongs to no graph yet");

    protected SceneObject Object => Owner.Object;

    /// <summary>Whether it would make sense to start now; asked by selectors in every step.</summary>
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

    /// <summary>Once, before the first entry.</summary>
    protected virtual void OnSetUp()
    {
    }

    /// <summary>Each time the graph comes here.</summary>
    protected virtual void OnEnter()
    {
    }

    /// <summary>In every step from the entry on, until it no longer answers that it is running.</summary>
    protected virtual Progress OnStep() => Progress.Done;

    /// <summary>After each entry once: at the end, after a failure and when something interrupts.</summary>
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

/// <summary>How a task stands after a step.</summary>
public enum Progress { Running, Done, Failed }

/// <summary>Calls a method once, or in every step for as long as it is let.</summary>
internal sealed class CallNode(Action call, Progress after) : Node
{
    protected override Progress OnStep()
    {
        call();
        return after;
    }
}

/// <summary>Lets game time pass.</summary>
internal sealed class WaitNode(Variable<float> seconds) : Node
{
    private float _left;

    protected override void OnEnter() => _left = seconds.Value;

    protected override Progress OnStep()
    {
        // Many small steps do not add up exactly.
        if (_left <= 1e-4f)
            return Progress.Done;
        _left -= Owner.Delta;
        return Progress.Running;
    }
}
