using System.Reflection;
using Keepshore.Engine.Assets;
using Keepshore.Engine.Sounds;

namespace Keepshore.Content.Sounds;

/// <summary>Puts every clip into the store as "Clips/" and its name, in the order in which a player will hear them.</summary>
public static class SoundShelf
{
    private static readonly Type[] Shelves = [typeof(WindowSounds), typeof(WorkSounds), typeof(Music), typeof(BattleSounds)];

    public static void AddTo(AssetStore assets)
    {
        foreach (var field in Shelves.SelectMany(shelf => shelf.GetFields(BindingFlags.Static | BindingFlags.Public)))
        {
            var clips = field.GetValue(null) is SoundClip clip ? [clip] : (IReadOnlyList<SoundClip>)field.GetValue(null)!;
            foreach (var each in clips)
                assets.Add($"Clips/{each.Name}", each);
        }
    }
}
