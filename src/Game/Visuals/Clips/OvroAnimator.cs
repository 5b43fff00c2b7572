using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;

namespace Keepshore.Game.Visuals.Clips;

/// <summary>Plays the clips of an object by their keys.</summary>
public interface IAnimator
{
    /// <returns>False when there is nothing to play; then nobody is called back.</returns>
    bool Play(string key, Action? complete = null);
}

/// <summary>Plays one clip at a time on its object, in game time. Where a clip was stopped, things stay as they are.</summary>
public sealed class OvroAnimator(params KeyedClip[] clips) : Component, IAnimator
{
    /// <summary>What each clip changes, found when it is played first.</summary>
    private readonly Action<float>[]?[] _nodes = new Action<float>[]?[clips.Length];

    private TweenSystem? _tweens;
    private KeyedClip? _current;
    private Tween _tween;

    /// <summary>Played whenever the object is switched on.</summary>
    public string? PlayOnEnable { get; init; }

    public void Construct(TweenSystem tweens)
    {
        _tweens = tweens;
        if (IsLive)
            PlayFirst();
    }

    public bool Play(string key, Action? complete = null)
    {
        int place = Array.FindLastIndex(clips, clip => clip.Key == key);
        if (!IsLive || _tweens is null || place < 0)
            return false;
        Kill();
        var current = _current = clips[place];
        var nodes = _nodes[place] ??= [.. current.Clip.Nodes.Select(node => node(Object))];
        Apply(0);
        _tween = _tweens.Sequence().TiedTo(this)
            .Call(() => Apply(0))
            .Wait(current.Clip.Delay)
            .Append(_tweens.Value(0, 1, current.Clip.Duration, Apply).Ease(current.Clip.Ease))
            .Loop(current.Clip.Loop ? -1 : 1)
            .Then(Complete);
        return true;

        void Apply(float progress)
        {
            foreach (var node in nodes)
                node(progress);
        }

        void Complete()
        {
            complete?.Invoke();
            // Whoever was called may have stopped it or begun something else.
            if (_current == current && !_tween.IsRunning && current.PlayOnComplete is { } next)
                Play(next);
        }
    }

    /// <summary>Stops what plays. Nothing follows it, and nobody is called back unless the clip says so.</summary>
    public void Kill()
    {
        var stopped = _current;
        _current = null;
        if (stopped is { Clip.CompleteOnKill: true })
            _tween.Complete();
        else
            _tween.Kill();
    }

    /// <summary>With its delay; 0 when there is no such clip.</summary>
    public float GetClipDuration(string key) => Array.Find(clips, clip => clip.Key == key)?.Clip is { } clip ? clip.Delay + clip.Duration : 0;

    protected override void OnEnabled() => PlayFirst();

    protected override void OnDisabled() => Kill();

    private void PlayFirst()
    {
        if (PlayOnEnable is not null)
            Play(PlayOnEnable);
    }
}

/// <summary>A clip by the key under which an animator plays it.</summary>
/// <param name="PlayOnComplete">The key of what follows, if anything does.</param>
public sealed record KeyedClip(string Key, OvroAnimationClip Clip, string? PlayOnComplete = null);
