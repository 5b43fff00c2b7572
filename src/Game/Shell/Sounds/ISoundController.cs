namespace Keepshore.Game.Shell.Sounds;

/// <summary>Plays the music and the effects of the run.</summary>
public interface ISoundController
{
    void PlayMusicTrack(MusicTrackData? data);

    /// <summary>Starts or stops the track that was chosen last.</summary>
    void PlayMusicTrack(bool on);
}
