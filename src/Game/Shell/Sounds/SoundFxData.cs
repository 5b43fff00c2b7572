using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <summary>One sound effect: its clips play in turn.</summary>
public sealed class SoundFxData(string name)
{
    public SoundClip? clip;
    public List<SoundClip> additionalClips = [];

    /// <summary>Seconds in which it does not start again.</summary>
    public float delayPlayDouble;

    /// <summary>In percent.</summary>
    public int volume = 100;

    public string Id => name;
}
