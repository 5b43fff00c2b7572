using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <summary>One sound effect: its clips play in turn.</summary>
public sealed class SoundFxData(string name)
{
    /// <summary>Where the assets keep all effects by name.</summary>
    public const string Folder = "SoundsData/SoundFx";

    /// <summary>Without it the effect is silent.</summary>
    public SoundClip? clip;
    public IReadOnlyList<SoundClip> additionalClips = [];

    /// <summary>Seconds of game time in which it does not start again.</summary>
    public float delayPlayDouble;

    /// <summary>In percent.</summary>
    public int volume = 100;

    public string Id => name;

    public float Volume => volume * .01f;
}
