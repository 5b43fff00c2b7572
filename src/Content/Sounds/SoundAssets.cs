using System.Reflection;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Sounds;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Sounds;

/// <summary>Adds every sound to the asset store: clips, the effects that play them in turn, the music, and the effect of each event.</summary>
public static class SoundAssets
{
    public const string ClipFolder = "SoundsData/Clips";

    private static readonly Type[] Groups = [typeof(WindowSounds), typeof(WorkSounds), typeof(BattleSounds)];

    /// <summary>Minimum time between two starts of an effect, in seconds. Effects that are missing here have none.</summary>
    private static readonly Dictionary<string, float> MinIntervals = new()
    {
        ["coin"] = .045f,
        ["pop"] = .045f,
        ["spend"] = .045f,
        ["hit"] = .05f,
        ["swing"] = .05f,
        ["chop"] = .05f,
        ["stone-hit"] = .05f,
        ["cut"] = .05f,
        ["splash"] = .05f,
        ["tree-fall"] = .05f,
        ["stone-fall"] = .05f,
        ["arrow-shot"] = .08f,
        ["spawn"] = .08f,
        ["character-death"] = .08f,
        ["building-damage"] = .12f,
        ["building-fall"] = .3f,
        ["window-open"] = .1f,
    };

    public static void AddTo(AssetStore assets)
    {
        foreach (var field in Groups.SelectMany(static group => group.GetFields(BindingFlags.Static | BindingFlags.Public)))
        {
            var clips = field.GetValue(null) is SoundClip clip ? [clip] : (IReadOnlyList<SoundClip>)field.GetValue(null)!;
            foreach (var each in clips)
                assets.Add($"{ClipFolder}/{each.Name}", each);
            // Clips of a series end in a number, which the effect's name leaves out.
            string name = clips.Count == 1 ? clips[0].Name : clips[0].Name[..^2];
            assets.Add($"{SoundFxData.Folder}/{name}", new SoundFxData(name)
            {
                clip = clips[0],
                additionalClips = [.. clips.Skip(1)],
                delayPlayDouble = MinIntervals.GetValueOrDefault(name),
            });
        }
        foreach (var track in (MusicTrackData[])[new("mainTheme", Music.Home), new("battleTheme", Music.Battle)])
            assets.Add($"{MusicTrackData.Folder}/{track.Id}", track);
        assets.Add(SoundData.Path, SoundMoments.Of(assets));
    }
}
