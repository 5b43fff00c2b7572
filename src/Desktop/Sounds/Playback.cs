using Raylib_cs;

namespace Keepshore.Desktop.Sounds;

/// <summary>What the device plays for one source.</summary>
internal sealed class Playback
{
    public int Starts { get; set; }

    public float Volume { get; set; }

    public Sound? Once { get; set; }

    public LoopStream? Loop { get; set; }

    public bool IsPaused
    {
        set
        {
            Loop?.IsPaused = value;
            if (Once is { } sound && value)
                Raylib.PauseSound(sound);
            else if (Once is { } held)
                Raylib.ResumeSound(held);
        }
    }

    public void SetVolume(float volume)
    {
        if (volume == Volume)
            return;
        Volume = volume;
        Loop?.Volume = volume;
        if (Once is { } sound)
            Raylib.SetSoundVolume(sound, volume);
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
