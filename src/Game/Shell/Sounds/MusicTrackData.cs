using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <summary>A piece of music.</summary>
public sealed class MusicTrackData(string name)
{
    public string Id => name;

    public SoundClip? clip;

    /// <summary>In percent.</summary>
    public int volume = 100;
    public bool loop = true;

    public float Volume => volume * .01f;
}
