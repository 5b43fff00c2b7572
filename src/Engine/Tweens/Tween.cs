using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tweens;

/// <summary>
/// A change over time, a delay, or a sequence of both. It may be kept and asked for as long as one likes: once it has
/// ended, all calls do nothing. An empty one counts as ended.
/// </summary>
public readonly record struct Tween : IDisposable
{
    private readonly TweenState? _state;
    private readonly int _life;

    internal Tween(TweenState state) => (_state, _life) = (state, state.Life);

    /// <summary>True from its start to its end, also while it is paused.</summary>
    public bool IsRunning => State is not null;

    internal TweenState? State => _state is not null && _state.Life == _life && !_state.HasLostOwner ? _state : null;

    /// <summary>Out-quad when nothing is said; a sequence runs evenly.</summary>
    public Tween Ease(Ease ease)
    {
        if (State is { } state)
            state.Ease = ease;
        return this;
    }

    /// <summary>Runs on while game time is slow or stands still.</summary>
    public Tween InRealTime()
    {
        if (State is { } state)
            state.IsRealTime = true;
        return this;
    }

    /// <summary>Runs so many times, −1 without end; every second time backwards if asked.</summary>
    public Tween Loop(int times = -1, bool backAndForth = false)
    {
        if (State is { } state)
            (state.Passes, state.IsBackAndForth) = (times < 0 ? int.MaxValue : Math.Max(1, times), backAndForth);
        return this;
    }

    /// <summary>Called when it has reached its end, never when it was killed.</summary>
    public Tween Then(Action callback)
    {
        if (State is { } state)
            state.Then += callback;
        return this;
    }

    /// <summary>Ends silently with this lifetime.</summary>
    public Tween TiedTo(Lifetime lifetime)
    {
        if (State is { } state)
            state.Owner = new Tie(lifetime);
        return this;
    }

    public Tween TiedTo(ISceneItem item) => TiedTo(item.Object.Lifetime);

    /// <summary>Puts a tween after all that the sequence holds so far.</summary>
    public Tween Append(Tween tween) => Add(State?.Length ?? 0, tween);

    /// <summary>Starts a tween together with the one added last.</summary>
    public Tween Join(Tween tween) => Add(State?.LastStart ?? 0, tween);

    /// <summary>Starts a tween so many seconds after the sequence.</summary>
    public Tween Insert(float at, Tween tween) => Add(at, tween);

    /// <summary>Calls back after all that the sequence holds so far.</summary>
    public Tween Call(Action callback) => State is { } state ? Append(state.System.Make(0).Then(callback)) : this;

    public Tween CallAt(float at, Action callback) => State is { } state ? Insert(at, state.System.Make(0).Then(callback)) : this;

    /// <summary>Makes the sequence longer by a pause.</summary>
    public Tween Wait(float seconds) => State is { } state ? Append(state.System.Make(seconds)) : this;

    public void Pause()
    {
        if (State is { } state)
            state.IsPaused = true;
    }

    public void Resume()
    {
        if (State is { } state)
            state.IsPaused = false;
    }

    /// <summary>Ends it where it is and calls nobody back.</summary>
    public void Kill() => State?.End();

    /// <summary>Jumps to the end and calls back; a sequence also runs what it had not reached yet.</summary>
    public void Complete() => State?.Complete();

    public void Dispose() => Kill();

    private Tween Add(double at, Tween tween)
    {
        if (State is { } state && tween.State is { } child)
            state.Insert(at, child);
        return this;
    }
}
