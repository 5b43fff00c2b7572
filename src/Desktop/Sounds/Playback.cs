namespace Keepshore.Desktop.Sounds;

/// <summary>What the device plays for one source.</summary>
internal sealed class Playback
{
    private float _volume;

    /// <summary>Value of <see cref="Engine.Sounds.SoundSource.Starts"/> when a start of the source was last handled.</summary>
    public int HandledStarts { get; set; }

    public IVoice? Voice { get; set; }

    public void SetVolume(float volume)
    {
        if (volume == _volume)
            return;
        _volume = volume;
        Voice?.Volume = volume;
    }

    public void Silence()
    {
        Voice?.Stop();
        Voice = null;
    }
}
