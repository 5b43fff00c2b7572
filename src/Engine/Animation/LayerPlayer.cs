namespace Keepshore.Engine.Animation;

/// <summary>Plays the motions of one layer of one animator.</summary>
internal sealed class LayerPlayer(BoundMotion[] motions)
{
    private BoundMotion? _now;
    private BoundMotion? _before;
    private float _time;
    private float _timeBefore;
    private float _blended;
    private bool _isTriggered;
    private bool _isOver;

    public float Weight { get; set; } = 1;

    public Clip? Clip => _now?.Clip;

    public void Stop() => (_now, _before, _isTriggered) = (null, null, false);

    /// <summary>Starts the motion that the triggers and conditions select.</summary>
    public void Choose(ReadOnlySpan<float> values, float phase)
    {
        foreach (var motion in motions)
        {
            if (motion.Trigger < 0 || values[motion.Trigger] <= 0)
                continue;
            if (motion.Clip is null)
                _isTriggered = false;
            else
                Play(motion, triggered: true, phase);
            break;
        }
        if (_isTriggered && !(_isOver && !_now!.Motion.Holds))
            return;
        foreach (var motion in motions)
        {
            if (!motion.IsConditionMet(values))
                continue;
            if (motion != _now || _isTriggered)
                Play(motion, triggered: false, phase);
            return;
        }
        if (_now is not null)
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

    public void Advance(float delta, ReadOnlySpan<float> values, Animator animator)
    {
        if (_blended < 1)
        {
            float blend = _now?.Motion.Blend ?? _before?.Motion.Blend ?? 0;
            _blended = blend > 0 ? MathF.Min(1, _blended + delta / blend) : 1;
        }
        if (_now?.Clip is not { } clip || _isOver)
            return;
        float from = _time, to = from + delta * _now.Speed(values);
        while (clip.Loops && to >= clip.Length && clip.Length > 0)
        {
            Raise(clip, from, float.MaxValue, animator);
            (from, to) = (0, to - clip.Length);
        }
        _isOver = !clip.Loops && to >= clip.Length;
        _time = _isOver ? clip.Length : to;
        Raise(clip, from, _isOver ? float.MaxValue : to, animator);
    }

    public void Mix(Span<Pose> poses)
    {
        if (Weight <= 0)
            return;
        if (_blended < 1)
            _before?.Mix(poses, _timeBefore, Weight, _now, _blended);
        _now?.Mix(poses, _time, Weight * _blended);
    }

    private void Raise(Clip clip, float from, float to, Animator animator)
    {
        if (Weight <= 0)
            return;
        for (int i = 0; i < clip.Events.Count; i++)
        {
            if (clip.Events[i].Time >= from && clip.Events[i].Time < to)
                animator.Raise(clip.Events[i]);
        }
    }

    private void Play(BoundMotion? motion, bool triggered, float phase)
    {
        (_before, _timeBefore) = (_now, _time);
        _now = motion;
        _blended = 0;
        _time = motion is { Clip: { Loops: true } clip } && !triggered ? phase * clip.Length : 0;
        _isTriggered = triggered;
        _isOver = false;
    }
}
