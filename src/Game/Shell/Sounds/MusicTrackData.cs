using Keepshore.Engine.Sounds;

namespace Keepshore.Game.Shell.Sounds;

/// <summary>A piece of music.</summary>
/// <param name="Volume">In percent.</param>
public sealed record MusicTrackData(string Id, SoundClip Clip, int Volume = 100, bool Loop = true)
{
    /// <summary>Where the assets keep all of them.</summary>
    public const string Folder = "SoundsData/Music";
}
