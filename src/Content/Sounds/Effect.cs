using Keepshore.Engine.Sounds;
using Keepshore.Game.Platform;

namespace Keepshore.Content.Sounds;

/// <summary>Makes sound effects. Their minimum interval is the time between two starts, in seconds.</summary>
internal static class Effect
{
    public static SoundFxData Of(string name, float length, float loudness, Action<SoundBuilder> compose, float minInterval = 0)
        => new(name) { clip = new SoundClip(name, length, loudness, compose), delayPlayDouble = minInterval };

    /// <summary>Makes one sound in several pitches, which play in turn.</summary>
    public static SoundFxData InTurn(string name, string[] notes, float length, float loudness, Action<SoundBuilder, float> compose, float minInterval = 0)
    {
        SoundClip[] clips = [.. notes.Select((note, i) => new SoundClip($"{name}-{i + 1}", length, loudness, sound => compose(sound, Pitch.Of(note))))];
        return new(name) { clip = clips[0], additionalClips = clips[1..], delayPlayDouble = minInterval };
    }
}
