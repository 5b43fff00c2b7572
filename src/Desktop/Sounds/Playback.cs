using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>What the device plays for one source.</summary>
internal sealed class Playback
{
    private float _volume;

    /// <summary>Value of <see cref="Engine.Sounds.SoundSource.Starts"/> when a start of the source was last handled.</summary>
    public int HandledStarts { get; set; }

    public Sound? Once { get; set; }
    public LoopStream? Loop { get; set; }

    public bool IsPaused
    {
        set
        {
            Loop?.IsPaused = value;
            if (Once is not { } sound)
                return;
            if (value)
                Raylib.PauseSound(sound);
            else
                Raylib.ResumeSound(sound);
        }
    }

    public void SetVolume(float volume)
    {
        if (volume == _volume)
            return;
        _volume = volume;
        Loop?.Volume = volume;
        if (Once is { } sound)
            Raylib.SetSoundVolume(sound, volume);
    }

    /// <summary>Gives up a voice that plays for another source from now on.</summary>
    public void Leave(Sound voice)
    {
        if (Once?.Stream.Buffer == voice.Stream.Buffer)
            Once = null;
    }

    public void Silence()
    {
        if (Once is { } sound)
            Raylib.StopSound(sound);
        Loop?.Dispose();
        Once = null;
        Loop = null;
    }
}
