using Keepshore.Engine.Cameras;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Platform;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Services.Sounds;

/// <summary>Plays the music and the sound effects, according to the player's settings.</summary>
public interface ISoundController
{
    /// <param name="place">Position in the world; null for full volume.</param>
    void PlaySoundFx(SoundFxData? data, Vector3? place = null);

    void PlayMusicTrack(MusicTrackData? data);

    /// <summary>Starts or stops the last chosen track.</summary>
    void PlayMusicTrack(bool on);

    /// <summary>Changes the player's volume for the music, also for the track that plays.</summary>
    void SetMusicVolume(float volume);
}

/// <inheritdoc cref="ISoundController"/>
public sealed class SoundController(
    SignalBus signals, GameConfig config, ProjectObjects project, IGameSettingsProvider settings, CameraSystem cameras, Clock clock, Lifetime lifetime,
    Log log) : ISoundController, IInitializable
{
    private const int InitialSourceCount = 15;

    /// <summary>Distances to the point that the camera looks at, in metres: full volume up to the first, silence from the second.</summary>
    private const float FullDistance = 8, SilentDistance = 24;

    private readonly SoundSource _music = project.musicAudioSource;

    /// <summary>Volume of the last chosen track at the player's full volume.</summary>
    private float _trackVolume = project.musicAudioSource.Volume;

    private readonly List<SoundFxItem> _soundFxPool = [];

    /// <summary>Index of the clip that each effect plays next, where it has several.</summary>
    private readonly Dictionary<SoundFxData, int> _clipsIndex = [];

    /// <summary>Game time from which each effect may start again.</summary>
    private readonly Dictionary<SoundFxData, double> _delayPlayDouble = [];

    public void Initialize()
    {
        while (_soundFxPool.Count < InitialSourceCount)
            AddSource();
        signals.GetStream<SignalPlaySoundFx>().Subscribe(signal => PlaySoundFx(signal.SoundFxData, signal.Place)).TiedTo(lifetime);
        signals.GetStream<SignalStopSoundFx>().Subscribe(signal => StopSoundFx(signal.SoundFxData)).TiedTo(lifetime);
        signals.GetStream<SignalPlaySoundFxResetSteps>().Subscribe(signal => SoundFxResetSteps(signal.SoundFxData)).TiedTo(lifetime);
        signals.GetStream<SignalButtonClick>().Subscribe(_ => PlaySoundFx(config.GetSoundData().soundButtonClick)).TiedTo(lifetime);
        signals.GetStream<SignalWindowOpen>().Subscribe(_ => PlaySoundFx(config.GetSoundData().soundWindowOpen)).TiedTo(lifetime);
    }

    public void PlaySoundFx(SoundFxData? data, Vector3? place = null)
    {
        if (!settings.SoundOn || data is not { clip: { } first } || clock.Time < _delayPlayDouble.GetValueOrDefault(data))
            return;
        float nearness = place is { } at ? NearnessOf(at) : 1;
        if (nearness <= 0)
            return;
        FreeSource().Play(data, NextClip(data, first), nearness * settings.SoundVolume);
        if (data.delayPlayDouble > 0)
        {
            // Subtracts half a step, because the sum of many steps isn't exact.
            _delayPlayDouble[data] = clock.Time + data.delayPlayDouble - Clock.StepLength / 2;
        }
    }

    public void PlayMusicTrack(MusicTrackData? data)
    {
        if (data is null)
        {
            log.Warning($"{nameof(SoundController)} error : MusicTrackData not set in GameConfig");
            return;
        }
        _music.Clip = data.Clip;
        _music.IsLooping = data.Loop;
        _trackVolume = data.Volume * .01f;
        _music.Volume = _trackVolume * settings.MusicVolume;
        PlayMusicTrack(settings.MusicOn);
    }

    public void PlayMusicTrack(bool on)
    {
        if (on)
            _music.Play();
        else
            _music.Stop();
    }

    public void SetMusicVolume(float volume)
    {
        settings.MusicVolume = volume;
        _music.Volume = _trackVolume * volume;
    }

    private void StopSoundFx(SoundFxData? data)
    {
        if (data is not null)
            _soundFxPool.Find(item => item.Plays(data))?.Stop();
    }

    private void SoundFxResetSteps(SoundFxData? data)
    {
        if (data is not null)
            _clipsIndex.Remove(data);
    }

    private float NearnessOf(Vector3 place)
    {
        var view = cameras.View;
        float distance = Vector3.Distance(place, view.ToGround(view.Size / 2) ?? view.Position);
        return Math.Clamp((SilentDistance - distance) / (SilentDistance - FullDistance), 0, 1);
    }

    private SoundClip NextClip(SoundFxData data, SoundClip first)
    {
        if (data.additionalClips.Count == 0)
            return first;
        int index = _clipsIndex.GetValueOrDefault(data);
        _clipsIndex[data] = (index + 1) % (data.additionalClips.Count + 1);
        return index == 0 ? first : data.additionalClips[index - 1];
    }

    private SoundFxItem FreeSource()
    {
        foreach (var item in _soundFxPool)
        {
            if (!item.IsPlaying)
                return item;
        }
        return AddSource();
    }

    private SoundFxItem AddSource()
    {
        var source = new SoundSource();
        project.Object.Add(new SceneObject("SoundFx", source));
        var item = new SoundFxItem(source);
        _soundFxPool.Add(item);
        return item;
    }
}

/// <summary>A source that effects share, and its last effect.</summary>
internal sealed class SoundFxItem(SoundSource source)
{
    private SoundFxData? _effect;

    public bool IsPlaying => source.IsPlaying;

    public bool Plays(SoundFxData effect) => _effect == effect && source.IsPlaying;

    /// <param name="share">Part of the effect's volume that the player hears, from 0 to 1.</param>
    public void Play(SoundFxData effect, SoundClip clip, float share)
    {
        _effect = effect;
        source.Clip = clip;
        source.Volume = effect.Volume * share;
        source.Play();
    }

    public void Stop() => source.Stop();
}
