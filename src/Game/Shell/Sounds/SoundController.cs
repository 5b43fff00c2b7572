/*
 * Plays music through a single source: a new track replaces the old one there and starts only if
 * MusicOn is set.
 */
using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <inheritdoc cref="ISoundController"/>
public sealed class SoundController(IGameSettingsProvider settings, SoundSource music) : ISoundController
{
    public void PlayMusicTrack(MusicTrackData? data)
    {
        music.Stop();
        music.Clip = data?.Clip;
        // Percent becomes a factor, so 80 gives .8; without data it is 1.
        music.Volume = (data?.Volume ?? 100) * .01f;
        music.IsLooping = data?.Loop ?? false;
        PlayMusicTrack(settings.MusicOn);
    }

    public void PlayMusicTrack(bool on)
    {
        if (on)
            music.Play();
        else
            music.Stop();
    }
}
