namespace Keepshore.Game.Shell.Sounds;

/// <summary>Plays the music and the effects of the run, as far as the player wants to hear them.</summary>
public interface ISoundController
{
    void PlaySoundFx(SoundFxData? data);

    void PlayMusicTrack(MusicTrackData? data);

    /// <summary>Starts or stops the track that was chosen last.</summary>
    void PlayMusicTrack(bool on);
}
