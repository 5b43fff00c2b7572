/*
 * Runs an iterator piece by piece, resuming it when the wait it last yielded is over. Next must
 * come first, because Step reads the current wait. Finishing, an exception, Dispose and the
 * owner's end all lead to Close.
 */
using Keepshore.Engine.Logging;
using Keepshore.Engine.Loop;
using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tweens;

/// <summary>Work spread over many steps, written as an iterator that tells what it waits for.</summary>
public sealed class Routine : IDisposable
{
    private readonly IEnumerator<Wait> _steps;
    private readonly Log _log;
    private Tie _owner;
    private double _waited;
    private bool _isMoving;

    internal Routine(IEnumerator<Wait> steps, Log log) => (_steps, _log) = (steps, log);

    public bool IsRunning { get; private set; } = true;

    /// <summary>Ends silently with this lifetime.</summary>
    public Routine TiedTo(Lifetime lifetime)
    {
        // Replaces any earlier tie, so the last lifetime given counts.
        _owner = new Tie(lifetime);
        return this;
    }

    public Routine TiedTo(ISceneItem item) => TiedTo(item.Object.Lifetime);

    /// <summary>Ends it where it waits.</summary>
    public void Dispose()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        // An iterator that ends itself is left to return first.
        if (!_isMoving)
            Close();
    }

    internal void Step(Clock clock)
    {
        // The owner is polled here, so its end takes effect at the next step.
        if (_owner.IsOver)
            Dispose();
        if (!IsRunning)
            return;
        var wait = _steps.Current;
        _waited += wait.IsRealTime ? clock.UnscaledDelta : clock.Delta;
        if (wait.Condition is null ? _waited >= wait.Left : IsMet(wait.Condition))
            Next();
    }

    internal void Next()
    {
        // Excess time is dropped: a 0.5 s wait in steps of 0.2 s ends at 0.6, and the next starts
        // from 0.
        _waited = 0;
        _isMoving = true;
        try
        {
            // IsRunning is read after MoveNext, so a Dispose call inside the iterator still
            // counts.
            IsRunning = _steps.MoveNext() && IsRunning;
        }
        catch (Exception e)
        {
            IsRunning = false;
            _log.Exception(_steps, e);
        }
        _isMoving = false;
        if (!IsRunning)
            Close();
    }

    private bool IsMet(Func<bool> condition)
    {
        try
        {
            return condition();
        }
        catch (Exception e)
        {
            _log.Exception(condition, e);
            Dispose();
            // Keeps Step from advancing the iterator just closed.
            return false;
        }
    }

    private void Close()
    {
        try
        {
            // Runs the iterator's pending finally blocks, which may throw.
            _steps.Dispose();
        }
        catch (Exception e)
        {
            _log.Exception(_steps, e);
        }
    }
}
