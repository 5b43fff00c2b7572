using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Sounds;

/// <summary>Plays one clip at a time. It knows from the clip's length whether it still plays, also where nothing can be heard.</summary>
public sealed class SoundSource : Component
{
    private float _elapsed;

    public SoundClip? Clip { get; set; }

    public bool IsLooping { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Rises with each start, so that whoever makes it heard misses none.</summary>
    public int Starts { get; private set; }

    /// <summary>Was ended before its time.</summary>
    public bool IsCut { get; private set; }

    /// <summary>Keeps its time but is not heard, because enough others play the same.</summary>
    public bool IsMuted { get; internal set; }

    internal bool IsNew { get; set; }

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        if (Clip is null || !IsLive)
            return;
        Starts++;
        _elapsed = 0;
        IsPlaying = IsNew = true;
        IsCut = IsMuted = false;
    }

    public void Stop()
    {
        IsCut |= IsPlaying;
        IsPlaying = false;
    }

    internal void Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        _elapsed += seconds;
        if (Clip is null || !IsLooping && _elapsed >= Clip.Length)
            IsPlaying = false;
    }

    protected internal override void OnDisabled() => Stop();
}
