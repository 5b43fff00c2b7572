namespace Keepshore.Engine.Timing;

/// <summary>Fires timers inside the step, on the thread of the rules, in the order in which they are due.</summary>
public sealed class LoopTimeProvider : TimeProvider
{
    private readonly PriorityQueue<LoopTimer, (long Due, long Order)> _due = new();
    private long _now;
    private long _order;

    internal Action<object, Exception>? OnFault { get; set; }
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => _now;

    public override DateTimeOffset GetUtcNow() => new(_now, TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new LoopTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    internal void AdvanceTo(double seconds)
    {
        // Without rounding, a timer of one second could fire a step late.
        _now = (long)Math.Round(seconds * TimeSpan.TicksPerSecond);
        // A timer that a callback sets waits for the next step, even if its delay is zero.
        long last = _order;
        while (_due.TryPeek(out var timer, out var at) && at.Due <= _now && at.Order <= last)
        {
            _due.Dequeue();
            timer.Fire(at.Order);
        }
    }

    private sealed class LoopTimer(LoopTimeProvider time, TimerCallback callback, object? state) : ITimer
    {
        /// <summary>Order of its valid entry in the queue; −1 if it has none. Older entries are ignored.</summary>
        private long _entry = -1;
        private long _dueAt;
        private TimeSpan _period;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            _period = period;
            if (dueTime == Timeout.InfiniteTimeSpan)
                _entry = -1;
            else
                Enqueue(time._now + Math.Max(0, dueTime.Ticks));
            return true;
        }

        public void Fire(long entry)
        {
            if (entry != _entry)
                return;
            _entry = -1;
            // A period shorter than a step fires once per step. An entry in the past would hold back the timers after it.
            if (_period > TimeSpan.Zero)
                Enqueue(Math.Max(_dueAt + _period.Ticks, time._now));
            try
            {
                callback(state);
            }
            catch (Exception e) when (time.OnFault is not null)
            {
                time.OnFault(callback.Target ?? callback, e);
            }
        }

        public void Dispose() => _entry = -1;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }

        private void Enqueue(long due)
        {
            _dueAt = due;
            _entry = ++time._order;
            time._due.Enqueue(this, (due, _entry));
        }
    }
}
