namespace Keepshore.Game.Visuals.Clips;

/// <summary>Plays the clips of an object by key.</summary>
public interface IAnimator
{
    /// <returns>False if there is no such clip or the object is inactive; the callback is not called then.</returns>
    bool Play(string key, Action? complete = null);
}

/// <summary>Plays one clip at a time on its object, in game time.</summary>
public sealed class OvroAnimator(params KeyedClip[] clips) : Component, IAnimator
{
    /// <summary>The actions of each clip, created on first use.</summary>
    private readonly Action<float>[]?[] _actions = new Action<float>[]?[clips.Length];

    private TweenSystem? _tweens;
    private KeyedClip? _current;
    private Tween _tween;

    /// <summary>Key of the clip that is played whenever the object is enabled.</summary>
    public string? PlayOnEnable { get; init; }

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            PlayFirst();
    }

    public bool Play(string key, Action? complete = null)
    {
        int index = Array.FindLastIndex(clips, clip => clip.Key == key);
        if (!IsLive || _tweens is null || index < 0)
            return false;
        Kill();
        var current = _current = clips[index];
        var actions = _actions[index] ??= [.. current.Clip.Nodes.Select(node => node(Object))];
        Apply(0);
        _tween = _tweens.Sequence().TiedTo(this)
            // A repeated clip returns to its first state before the delay.
            .Call(() => Apply(0))
            .Wait(current.Clip.Delay)
            .Append(_tweens.Value(0, 1, current.Clip.Duration, Apply).Ease(current.Clip.Ease))
            .Loop(current.Clip.Loop ? -1 : 1)
            .Then(Complete);
        return true;

        void Apply(float progress)
        {
            foreach (var action in actions)
                action(progress);
        }

        void Complete()
        {
            complete?.Invoke();
            // The callback may have stopped this clip or started another one.
            if (_current == current && !_tween.IsRunning && current.PlayOnComplete is { } next)
                Play(next);
        }
    }

    /// <summary>
    /// Stops the current clip where it is, without its callback, unless it has <see cref="OvroAnimationClip.CompleteOnKill"/>. No other clip follows.
    /// </summary>
    public void Kill()
    {
        var stopped = _current;
        _current = null;
        if (stopped is { Clip.CompleteOnKill: true })
            _tween.Complete();
        else
            _tween.Kill();
    }

    /// <summary>Returns the duration including the delay, in seconds; 0 if there is no such clip.</summary>
    public float GetClipDuration(string key) => Array.Find(clips, clip => clip.Key == key)?.Clip is { } clip ? clip.Delay + clip.Duration : 0;

    protected override void OnEnabled() => PlayFirst();

    protected override void OnDisabled() => Kill();

    private void PlayFirst()
    {
        if (PlayOnEnable is not null)
            Play(PlayOnEnable);
    }
}

/// <summary>A clip with its key.</summary>
/// <param name="PlayOnComplete">Key of the clip that follows, if any.</param>
public sealed record KeyedClip(string Key, OvroAnimationClip Clip, string? PlayOnComplete = null);
