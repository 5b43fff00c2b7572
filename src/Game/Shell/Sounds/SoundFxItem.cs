using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <summary>A source that effects share, and the one that it played last.</summary>
internal sealed class SoundFxItem(SoundSource source)
{
    private SoundFxData? _effect;

    public bool IsPlaying => source.IsPlaying;

    public bool Plays(SoundFxData effect) => _effect == effect && source.IsPlaying;

    public void Play(SoundFxData effect, SoundClip clip)
    {
        _effect = effect;
        (source.Clip, source.Volume) = (clip, effect.Volume);
        source.Play();
    }

    public void Stop() => source.Stop();
}
