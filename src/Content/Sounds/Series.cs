using Keepshore.Engine.Sounds;

namespace Keepshore.Content.Sounds;

/// <summary>Makes one sound in several pitches, which play in turn.</summary>
internal static class Series
{
    public static IReadOnlyList<SoundClip> Of(string name, string[] notes, float length, float loudness, Action<SoundBuilder, float> compose)
        => [.. notes.Select((note, i) => new SoundClip($"{name}-{i + 1}", length, loudness, sound => compose(sound, Pitch.Of(note))))];
}
