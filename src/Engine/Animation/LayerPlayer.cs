/*
 * Plays one motion at a time, picked by trigger or condition, and blends it over the one before.
 * Choose starts it through Play, which keeps the replaced motion and its time; Advance moves the
 * time and raises events, and Mix blends both motions into the poses. Choose only reads the
 * triggers, so unless ClearTriggers follows, the next Choose starts the same clip again.
 */
namespace Keepshore.Engine.Animation;

/// <summary>Plays the motions of one layer of one animator.</summary>
internal sealed class LayerPlayer(BoundMotion[] motions)
{
    private BoundMotion? _current;
    private BoundMotion? _previous;
    private float _time;
    private float _previousTime;

    /// <summary>Share of the transition from the previous motion that is done.</summary>
    private float _blended;

    private bool _isTriggered;
    private bool _isOver;

    public float Weight { get; set; } = 1;
    public Clip? Clip => _current?.Clip;

    public void Stop()
    {
        _current = null;
        _previous = null;
        _isTriggered = false;
    }

    /// <summary>Starts the motion that the triggers and conditions select.</summary>
    public void Choose(ReadOnlySpan<float> values, float phase)
    {
        foreach (var motion in motions)
        {
            if (motion.Trigger < 0 || values[motion.Trigger] <= 0)
                continue;
            // A motion without a clip only ends the triggered one.
            if (motion.Clip is null)
                _isTriggered = false;
            else
                Play(motion, triggered: true, phase);
            break;
        }
        // A triggered clip keeps the layer until its end, or with Holds until another trigger, so
        // conditions wait.
        if (_isTriggered && (!_isOver || _current!.Motion.Holds))
            return;
        foreach (var motion in motions)
        {
            if (!motion.IsConditionMet(values))
                continue;
            // A motion that already plays goes on, so a non-looping one that is over keeps its
            // last pose instead of restarting.
            if (motion != _current || _isTriggered)
                Play(motion, triggered: false, phase);
            return;
        }
        if (_current is not null)
            Play(null, triggered: false, phase);
    }

    public void ClearTriggers(Span<float> values)
    {
        foreach (var motion in motions)
        {
            if (motion.Trigger >= 0)
                values[motion.Trigger] = 0;
        }
    }

    /// <returns>Whether the clip has ended.</returns>
    public bool Advance(float delta, ReadOnlySpan<float> values, Animator animator)
    {
        if (_blended < 1)
        {
            float blend = _current?.Motion.Blend ?? _previous?.Motion.Blend ?? 0;
            _blended = blend > 0 ? MathF.Min(1, _blended + delta / blend) : 1;
        }
        if (_current?.Clip is not { } clip || _isOver)
            return false;
        float from = _time, to = from + delta * _current.Speed(values);
        // Each wrap raises the rest of the clip first: with length 2, a step from 1.9 to 2.2
        // covers 1.9 onwards, then 0 to 0.2.
        while (clip.Loops && to >= clip.Length && clip.Length > 0)
        {
            Raise(clip, from, float.MaxValue, animator);
            (from, to) = (0, to - clip.Length);
        }
        _isOver = !clip.Loops && to >= clip.Length;
        _time = _isOver ? clip.Length : to;
        bool hasEnded = _isOver;
        Raise(clip, from, hasEnded ? float.MaxValue : to, animator);
        return hasEnded;
    }

    public void Mix(Span<Pose> poses)
    {
        if (Weight <= 0)
            return;
        // The previous motion stands still at the time where it was replaced, and goes first
        // because the current one is mixed over it.
        if (_blended < 1)
            _previous?.Mix(poses, _previousTime, Weight, _current, _blended);
        _current?.Mix(poses, _time, Weight * _blended);
    }

    private void Raise(Clip clip, float from, float to, Animator animator)
    {
        if (Weight <= 0)
            return;
        for (int i = 0; i < clip.Events.Count; i++)
        {
            // The start is included and the end is not, so an event on the border of two steps is
            // raised once.
            if (clip.Events[i].Time >= from && clip.Events[i].Time < to)
                animator.Raise(clip.Events[i]);
        }
    }

    private void Play(BoundMotion? motion, bool triggered, float phase)
    {
        (_previous, _previousTime) = (_current, _time);
        _current = motion;
        _blended = 0;
        // Only an untriggered loop starts at the phase: .25 of a clip of 2 seconds is .5.
        _time = motion is { Clip: { Loops: true } clip } && !triggered ? phase * clip.Length : 0;
        _isTriggered = triggered;
        _isOver = false;
    }
}
