using System.Reflection;
using Keepshore.Engine.Assets;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Sounds;

/// <summary>Adds every sound to the asset store: clips, the effects that play them in turn, the music, and the effect of each event.</summary>
public static class SoundAssets
{
    public const string ClipFolder = "SoundsData/Clips";

    private static readonly Type[] Groups = [typeof(WindowSounds), typeof(WorkSounds), typeof(BattleSounds)];

    public static void AddTo(AssetStore assets)
    {
        foreach (var effect in Groups.SelectMany(static group => group.GetFields(BindingFlags.Static | BindingFlags.Public))
            .Select(static field => field.GetValue(null)).OfType<SoundFxData>())
        {
            foreach (var clip in effect.additionalClips.Prepend(effect.clip!))
                assets.Add($"{ClipFolder}/{clip.Name}", clip);
            assets.Add($"{SoundFxData.Folder}/{effect.Id}", effect);
        }
        foreach (var track in (MusicTrackData[])[new("mainTheme", Music.Home), new("battleTheme", Music.Battle)])
            assets.Add($"{MusicTrackData.Folder}/{track.Id}", track);
        assets.Add(SoundData.Path, SoundMoments.All);
    }
}
