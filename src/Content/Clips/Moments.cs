using Keepshore.Content.Effects;
using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Clips;

/// <summary>Makes the events of clips. Their times are in seconds from the start of the clip.</summary>
internal static class Moments
{
    public static ClipEvent Blow(float time) => new(time, ClipEvents.Attack);

    public static ClipEvent Sound(float time, SoundFxData sound) => new(time, ClipEvents.Sound, Asset: PathOf(sound));

    /// <summary>Lets a series of sounds begin again with its first clip.</summary>
    public static ClipEvent ResetSound(float time, SoundFxData sound) => new(time, ClipEvents.ResetSound, Asset: PathOf(sound));

    /// <summary>Starts an effect at the current position of a part. It doesn't follow the part.</summary>
    /// <param name="isAligned">Whether it is turned as the part is turned.</param>
    public static ClipEvent Effect(float time, Template<SceneObject> effect, string part, bool isAligned = false)
        => new(time, ClipEvents.Effect, isAligned ? $"{part}, true, true" : $"{part}, true", $"{EffectAssets.Folder}/{effect.Name}");

    private static string PathOf(SoundFxData sound) => $"{SoundFxData.Folder}/{sound.Id}";
}
