using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Tweens;

/// <summary>
/// A handle to a change over time, a delay, or a sequence of both. It may be kept for any time: after the tween has ended,
/// all calls do nothing. The default value counts as ended.
/// </summary>
public readonly record struct Tween : IDisposable
{
    private readonly TweenState? _state;
    private readonly int _life;

    internal Tween(TweenState state) => (_state, _life) = (state, state.Life);

    /// <summary>True from the start to the end, even while paused.</summary>
    public bool IsRunning => State is not null;

    internal TweenState? State => _state is not null && _state.Life == _life && !_state.HasLostOwner ? _state : null;

    /// <summary>Sets the ease. The default is <see cref="Eases.OutQuad"/>, or <see cref="Eases.Linear"/> for a sequence, a punch or a shake.</summary>
    public Tween Ease(Ease ease)
    {
        if (State is { } state)
            state.Ease = ease;
        return this;
    }

    /// <summary>Ignores the scale of game time.</summary>
    public Tween InRealTime()
    {
        if (State is { } state)
            state.IsRealTime = true;
        return this;
    }

    /// <summary>Runs the tween this many times in all, or without end for −1. On request every second pass runs backwards.</summary>
    public Tween Loop(int times = -1, bool backAndForth = false)
    {
        if (State is { } state)
        {
            state.Passes = times < 0 ? int.MaxValue : Math.Max(1, times);
            state.IsBackAndForth = backAndForth;
        }
        return this;
    }

    /// <summary>Adds a callback for the end. It is not called when the tween is killed.</summary>
    public Tween Then(Action callback)
    {
        if (State is { } state)
            state.Then += callback;
        return this;
    }

    /// <summary>Ends the tween without a callback when the lifetime ends.</summary>
    public Tween TiedTo(Lifetime lifetime)
    {
        if (State is { } state)
            state.Owner = new Tie(lifetime);
        return this;
    }

    public Tween TiedTo(ISceneItem item) => TiedTo(item.Object.Lifetime);

    /// <summary>Adds a tween after everything in the sequence.</summary>
    public Tween Append(Tween tween) => Add(State?.Length ?? 0, tween);

    /// <summary>Adds a tween that starts together with the one added last.</summary>
    public Tween Join(Tween tween) => Add(State?.LastStart ?? 0, tween);

    /// <summary>Adds a tween that starts this many seconds after the start of the sequence.</summary>
    public Tween Insert(float at, Tween tween) => Add(at, tween);

    /// <summary>Adds a callback after everything in the sequence.</summary>
    public Tween Call(Action callback) => State is { } state ? Append(state.System.Delay(0).Then(callback)) : this;

    public Tween CallAt(float at, Action callback) => State is { } state ? Insert(at, state.System.Delay(0).Then(callback)) : this;

    /// <summary>Adds a delay at the end of the sequence.</summary>
    public Tween Wait(float seconds) => State is { } state ? Append(state.System.Delay(seconds)) : this;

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

    /// <summary>Ends the tween where it is, without a callback. Only a punch or a shake returns to the original value.</summary>
    public void Kill() => State?.End();

    /// <summary>Jumps to the end and runs the callbacks, in a sequence even those that it had not reached yet.</summary>
    public void Complete() => State?.Complete();

    public void Dispose() => Kill();

    private Tween Add(double at, Tween tween)
    {
        if (State is { } state && tween.State is { } child)
            state.Insert(at, child);
        return this;
    }
}
