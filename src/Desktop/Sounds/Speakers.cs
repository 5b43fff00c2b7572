using Keepshore.Desktop.Windows;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Sounds;
using R3;

namespace Keepshore.Desktop.Sounds;

/// <summary>Makes heard what the sources play. Without a sound device it does nothing, and the game does not notice.</summary>
public sealed class Speakers : IWindowPart, IDisposable
{
    private readonly SoundSystem _sounds;
    private readonly LiveSet<SoundSource> _sources;
    private readonly Dictionary<SoundSource, Heard> _heard = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<SoundClip, ClipVoices> _clips = new(ReferenceEqualityComparer.Instance);
    private readonly IDisposable _focus;
    private readonly SoundDevice _device;
    private bool _hasFocus = true;
    private bool _isHeld;

    public Speakers(SoundDevice device, SoundSystem sounds, Scene scene, Observable<bool> focus)
    {
        _device = device;
        _sounds = sounds;
        _sources = scene.Live<SoundSource>();
        _focus = focus.Subscribe(hasFocus =>
        {
            _hasFocus = hasFocus;
            Hold();
        });
        if (device.IsReady)
            _sources.Removed += Forget;
    }

    /// <summary>Makes clips in this order on a thread of their own. Until then they are not heard, since a frame must not wait for them.</summary>
    public void Make(IEnumerable<SoundClip> clips)
    {
        if (!_device.IsReady)
            return;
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
        Hold();
        if (_isHeld)
            return;
        foreach (var source in _sources)
            Follow(source);
    }

    public void Dispose()
    {
        _focus.Dispose();
        if (!_device.IsReady)
            return;
        _sources.Removed -= Forget;
        foreach (var heard in _heard.Values)
            heard.Silence();
        foreach (var clip in _clips.Values)
            clip.Dispose();
    }

    private void Hold()
    {
        bool isHeld = _sounds.IsPaused || !_hasFocus;
        if (isHeld == _isHeld)
            return;
        _isHeld = isHeld;
        foreach (var heard in _heard.Values)
            heard.IsHeld = isHeld;
    }

    private void Follow(SoundSource source)
    {
        if (!_heard.TryGetValue(source, out var heard))
        {
            if (source.Starts == 0)
                return;
            _heard.Add(source, heard = new Heard());
        }
        if (heard.Starts != source.Starts)
            Start(source, heard);
        else if (source.IsCut)
            heard.Silence();
        else if (!source.IsPlaying)
        {
            // From now on another source may have its voice.
            heard.Once = null;
        }
        heard.SetVolume(source.Volume);
        heard.Loop?.Feed();
    }

    private void Start(SoundSource source, Heard heard)
    {
        // In the first seconds some clips are still being made. Music begins with its first part, an effect once it is ready, if its time is not over.
        bool canPlay = source.Clip is { } made && (source.IsLooping ? !made.ReadySamples.IsEmpty : made.IsReady);
        if (source.Clip is not { } clip || (source.IsPlaying && !canPlay))
            return;
        heard.Silence();
        heard.Starts = source.Starts;
        if (source.IsCut || source.IsMuted || !canPlay)
            return;
        heard.Volume = source.Volume;
        if (source.IsLooping)
        {
            heard.Loop = new LoopStream(clip, source.Volume);
            return;
        }
        if (!_clips.TryGetValue(clip, out var voices))
            _clips.Add(clip, voices = new ClipVoices(clip));
        heard.Once = voices.Play(source.Volume);
    }

    private void Forget(SoundSource source)
    {
        if (_heard.Remove(source, out var heard))
            heard.Silence();
    }
}
