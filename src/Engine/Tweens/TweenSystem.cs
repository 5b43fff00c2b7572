using System.Numerics;
using Keepshore.Engine.Logging;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Timing;

namespace Keepshore.Engine.Tweens;

/// <summary>
/// Changes values over time: tweens, delays and sequences. A tween never ends inside the call that starts it. When its object is
/// gone, it ends without a callback. It follows game time by default. Tweens without an owner end with the level, unless their
/// object outlasts it.
/// </summary>
public sealed class TweenSystem(Scene scene, Clock clock, Log log)
{
    private readonly List<TweenState?> _running = [];
    private readonly Stack<TweenState> _idle = [];

    public int RunningCount => _running.Count;

    public Tween Value(float from, float to, float seconds, Action<float> set)
    {
        var state = Start(seconds, null, static (s, t) => s.Setter!(float.Lerp(s.From.X, s.To.X, t)));
        state.From = new Vector4(from);
        state.To = new Vector4(to);
        state.Setter = set;
        return new Tween(state);
    }

    /// <summary>Moves to a position in the world.</summary>
    public Tween Move(ISceneItem item, Vector3 to, float seconds)
    {
        return Change(item, Pack(to), seconds, static s => s.From = Pack(TransformOf(s).Position),
            static (s, t) => TransformOf(s).Position = Between(s, t));
    }

    public Tween MoveLocal(ISceneItem item, Vector3 to, float seconds)
    {
        return Change(item, Pack(to), seconds, static s => s.From = Pack(TransformOf(s).LocalPosition),
            static (s, t) => TransformOf(s).LocalPosition = Between(s, t));
    }

    public Tween Scale(ISceneItem item, float to, float seconds) => Scale(item, new Vector3(to), seconds);

    public Tween Scale(ISceneItem item, Vector3 to, float seconds)
    {
        return Change(item, Pack(to), seconds, static s => s.From = Pack(TransformOf(s).LocalScale),
            static (s, t) => TransformOf(s).LocalScale = Between(s, t));
    }

    /// <summary>Turns to these angles relative to the parent, the short way round.</summary>
    public Tween Rotate(ISceneItem item, Vector3 angles, float seconds)
    {
        return Change(item, Transform.RotationOf(angles).AsVector4(), seconds, static s => s.From = TransformOf(s).LocalRotation.AsVector4(),
            static (s, t) => TransformOf(s).LocalRotation = Quaternion.Slerp(s.From.AsQuaternion(), s.To.AsQuaternion(), t));
    }

    /// <summary>Grows and swings back to the original size.</summary>
    /// <param name="amount">Maximum growth, added to the scale.</param>
    /// <param name="vibrato">Number of half waves per second.</param>
    public Tween Punch(ISceneItem item, float amount = .1f, float seconds = .1f, int vibrato = 10)
    {
        return Swing(item, amount, vibrato, seconds,
            static s => s.From = Pack(TransformOf(s).LocalScale),
            static (s, t) => TransformOf(s).LocalScale = s.From.AsVector3() + new Vector3(s.To.X * SwingAt(s, t, out _)));
    }

    /// <summary>Shakes horizontally and vertically, and ends at the original position.</summary>
    /// <param name="reach">Maximum distance from the original position.</param>
    /// <param name="vibrato">Number of half waves per second.</param>
    public Tween Shake(ISceneItem item, float reach, float seconds, int vibrato = 30)
    {
        return Swing(item, reach, vibrato, seconds, static s => s.From = Pack(TransformOf(s).LocalPosition),
            static (s, t) =>
        {
            // With the golden angle no two swings have the same direction.
            float swing = SwingAt(s, t, out int halfWave) * s.To.X;
            var (sin, cos) = MathF.SinCos(halfWave * 2.4f);
            TransformOf(s).LocalPosition = s.From.AsVector3() + new Vector3(cos, sin, 0) * swing;
        });
    }

    public Tween Fade(IFading thing, float to, float seconds)
    {
        var state = Start(seconds, static s => s.From = new Vector4(((IFading)s.Subject!).Alpha),
            static (s, t) => ((IFading)s.Subject!).Alpha = float.Lerp(s.From.X, s.To.X, t));
        state.Subject = thing;
        state.To = new Vector4(to);
        if (thing is ISceneItem item)
            state.Owner = OwnerOf(item);
        return new Tween(state);
    }

    /// <summary>Calls back after a time in seconds of game time.</summary>
    public Tween GameDelay(float seconds, Action callback) => Delay(seconds).Then(callback);

    /// <summary>Calls back after a time in seconds, ignoring the scale of game time.</summary>
    public Tween RealDelay(float seconds, Action callback) => Delay(seconds).InRealTime().Then(callback);

    /// <summary>Calls back once, in the next step in which a condition holds. Game time may stand still meanwhile.</summary>
    public Tween When(Func<bool> condition, Action callback)
    {
        Tween wait = default;
        return wait = Value(0, 0, 0, _ =>
        {
            if (!condition())
                return;
            wait.Kill();
            callback();
        }).Loop().InRealTime();
    }

    /// <summary>Starts an empty sequence. It must be filled before the next step, in which an empty one ends.</summary>
    public Tween Sequence()
    {
        var state = Start(0, null, null, isSequence: true);
        return new Tween(state);
    }

    /// <summary>Kills all tweens that change this object, and each sequence with such a tween as a whole.</summary>
    public void KillAll(ISceneItem item)
    {
        foreach (var state in _running)
        {
            if (state is not null && state.Changes(item.Object))
                state.End();
        }
    }

    public void Step()
    {
        // Tweens that a callback starts begin in the next step.
        int count = _running.Count;
        for (int i = 0; i < count; i++)
        {
            if (_running[i] is { IsOver: false } state)
                log.Guard(static turn => turn.State.Step(turn.Seconds), (State: state, Seconds: state.IsRealTime ? clock.UnscaledDelta : clock.Delta),
                    state.Ease);
        }
        Release();
    }

    internal Tween Delay(float seconds) => new(Start(seconds, null, null));

    internal void Call(Action? callback) => log.Guard(callback);

    internal void Apply(TweenState state, float share)
        => log.Guard(static call => call.State.Apply!(call.State, call.Share), (State: state, Share: share), state.Setter ?? state.Subject);

    /// <summary>Removes a tween that becomes part of a sequence.</summary>
    internal void Remove(TweenState state)
    {
        int index = _running.LastIndexOf(state);
        if (index < 0)
            throw new InvalidOperationException("The tween is already part of a sequence");
        _running[index] = null;
    }

    internal void EndSwings(TweenState next)
    {
        foreach (var state in _running)
            state?.EndSwing(next);
    }

    private static Transform TransformOf(TweenState state) => (Transform)state.Subject!;

    private static Vector4 Pack(Vector3 value) => new(value, 0);

    private static Vector3 Between(TweenState state, float share) => Vector3.Lerp(state.From.AsVector3(), state.To.AsVector3(), share);

    private static int HalfWaves(float seconds, int vibrato) => Math.Max(1, (int)MathF.Round(seconds * vibrato));

    /// <summary>Returns the height of a damped wave: each half wave is lower than the one before, and the last one ends at 0.</summary>
    private static float SwingAt(TweenState state, float share, out int halfWave)
    {
        float at = share * state.To.W;
        halfWave = (int)at;
        return share >= 1 ? 0 : MathF.Sin(at * MathF.PI) * (1 - halfWave / state.To.W);
    }

    private Tie OwnerOf(ISceneItem item)
    {
        var root = item.Object;
        while (root.Parent is { } parent)
            root = parent;
        return root.IsLasting ? default : new Tie(scene.Level);
    }

    private Tween Change(ISceneItem item, Vector4 to, float seconds, Action<TweenState> read, Action<TweenState, float> apply, bool isSwing = false)
    {
        var state = Start(seconds, read, apply);
        state.Subject = item.Object.Transform;
        state.To = to;
        state.IsSwing = isSwing;
        state.Owner = OwnerOf(item);
        return new Tween(state);
    }

    /// <summary>Keeps the size of the swings in the first number of the tween's goal, and the number of half waves in the last.</summary>
    private Tween Swing(ISceneItem item, float size, int vibrato, float seconds, Action<TweenState> read, Action<TweenState, float> apply)
        => Change(item, new Vector4(size, 0, 0, HalfWaves(seconds, vibrato)), seconds, read, apply, isSwing: true).Ease(Eases.Linear);

    private TweenState Start(float seconds, Action<TweenState>? read, Action<TweenState, float>? apply, bool isSequence = false)
    {
        var state = _idle.TryPop(out var idle) ? idle : new TweenState(this);
        state.Begin(seconds, isSequence);
        state.Read = read;
        state.Apply = apply;
        state.Owner = new Tie(scene.Level);
        _running.Add(state);
        return state;
    }

    private void Release()
    {
        int kept = 0;
        for (int i = 0; i < _running.Count; i++)
        {
            if (_running[i] is not { } state)
                continue;
            if (state.IsOver)
                state.Recycle(_idle);
            else
                _running[kept++] = state;
        }
        _running.RemoveRange(kept, _running.Count - kept);
    }
}

/// <summary>Something with an opacity, from 0 to 1.</summary>
public interface IFading
{
    float Alpha { get; set; }
}
