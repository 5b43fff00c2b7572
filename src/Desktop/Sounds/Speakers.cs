using Keepshore.Desktop.Windows;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using R3;

namespace Keepshore.Desktop.Sounds;

/// <summary>
/// Plays the sounds of all sources. Without a sound device it does nothing, and the game works as usual. It looks for one again whenever the player comes
/// back to the window, since headphones may have been connected in the meantime.
/// </summary>
public sealed class Speakers : IWindowPart, IDisposable
{
    private readonly SoundSystem _sounds;
    private readonly LiveSet<SoundSource> _sources;
    private readonly Dictionary<SoundSource, Playback> _playbacks = new(ReferenceEqualityComparer.Instance);
    private readonly IDisposable _focus;
    private readonly ISoundDevice _device;

    /// <summary>Clips to compute once there is a device.</summary>
    private readonly List<IEnumerable<SoundClip>> _waitingClips = [];

    private bool _hasFocus = true;
    private bool _isPaused;

    public Speakers(ISoundDevice device, SoundSystem sounds, Scene scene, Observable<bool> focus)
    {
        _device = device;
        _sounds = sounds;
        _sources = scene.Live<SoundSource>();
        _focus = focus.Subscribe(hasFocus =>
        {
            _hasFocus = hasFocus;
            if (hasFocus && !_device.IsReady)
                FindDevice();
            UpdatePause();
        });
        _sources.Removed += Stop;
    }

    /// <summary>Computes clips on another thread, in this order, since a frame must not wait for them.</summary>
    public void ComputeClips(IEnumerable<SoundClip> clips)
    {
        if (!_device.IsReady)
        {
            _waitingClips.Add(clips);
            return;
        }
        Task.Run(() =>
        {
            foreach (var clip in clips)
                _ = clip.Samples;
        });
    }

    public void Prepare()
    {
        if (!_device.IsReady)
            return;
        UpdatePause();
        if (_isPaused)
            return;
        foreach (var source in _sources)
            Follow(source);
    }

    public void Dispose()
    {
        _focus.Dispose();
        _sources.Removed -= Stop;
        foreach (var playback in _playbacks.Values)
            playback.Silence();
    }

    private void FindDevice()
    {
        _device.Open();
        if (!_device.IsReady)
            return;
        // Otherwise the last effect of each source would be heard now.
        foreach (var source in _sources)
        {
            if (!source.IsPlaying)
                _playbacks[source] = new Playback { HandledStarts = source.Starts };
        }
        _waitingClips.ForEach(ComputeClips);
        _waitingClips.Clear();
    }

    private void UpdatePause()
    {
        bool isPaused = _sounds.IsPaused || !_hasFocus;
        if (isPaused == _isPaused)
            return;
        _isPaused = isPaused;
        foreach (var playback in _playbacks.Values)
            playback.Voice?.IsPaused = isPaused;
    }

    private void Follow(SoundSource source)
    {
        if (!_playbacks.TryGetValue(source, out var playback))
        {
            if (source.Starts == 0)
                return;
            _playbacks.Add(source, playback = new Playback());
        }
        if (playback.HandledStarts != source.Starts)
            Start(source, playback);
        else if (source.WasStopped)
            playback.Silence();
        playback.SetVolume(source.Volume);
        playback.Voice?.Feed();
    }

    private void Start(SoundSource source, Playback playback)
    {
        if (source.Clip is not { } clip)
            return;
        // In the first seconds some clips aren't ready. A loop starts with its first part, an effect as soon as it is ready, unless its time is already over.
        bool canPlay = source.IsLooping ? !clip.ReadySamples.IsEmpty : clip.IsReady;
        if (source.IsPlaying && !canPlay)
            return;
        playback.Silence();
        playback.HandledStarts = source.Starts;
        if (source.WasStopped || source.IsMuted || !canPlay)
            return;
        var voice = _device.Play(clip, source.IsLooping, source.Volume);
        // Otherwise a source that used this voice before would stop it at its own next start.
        foreach (var other in _playbacks.Values)
        {
            if (other.Voice == voice)
                other.Voice = null;
        }
        playback.Voice = voice;
    }

    private void Stop(SoundSource source)
    {
        if (_playbacks.Remove(source, out var playback))
            playback.Silence();
    }
}
