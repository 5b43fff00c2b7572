using Keepshore.Engine.Animation;
using Keepshore.Game.Characters;
using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Content.Clips;

/// <summary>What happens at a second of a clip.</summary>
internal static class Moments
{
    public static ClipEvent Blow(float time) => new(time, ClipEvents.Attack);

    public static ClipEvent Sound(float time, string name) => new(time, ClipEvents.Sound, Asset: $"{SoundFxData.Folder}/{name}");

    /// <summary>The effect stays where the part was when it began.</summary>
    public static ClipEvent Effect(float time, string name, string part) => new(time, ClipEvents.Effect, $"{part}, true", $"Effects/{name}");
}
