using Keepshore.Engine.Objects;

namespace Keepshore.Engine.Sounds;

/// <summary>Plays one clip at a time. Its end follows from the clip's length, so it also works without an audio device.</summary>
public sealed class SoundSource : Component
{
    private float _elapsed;

    public SoundClip? Clip { get; set; }
    public bool IsLooping { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>Number of starts, by which the audio output notices each of them.</summary>
    public int Starts { get; private set; }

    /// <summary>Whether it was stopped before the end of its clip.</summary>
    public bool WasStopped { get; private set; }

    /// <summary>Whether it plays silently, because enough sources already play the same clip.</summary>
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
        WasStopped = IsMuted = false;
    }

    public void Stop()
    {
        WasStopped |= IsPlaying;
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
