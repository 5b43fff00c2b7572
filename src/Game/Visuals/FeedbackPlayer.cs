using Keepshore.Game.Shell.Sounds;

namespace Keepshore.Game.Visuals;

/// <summary>A small answer to what the player did or what happened to him. It can be given several times at once.</summary>
public sealed record FeedbackPlayer
{
    public SoundFxData? Sound { get; init; }

    /// <summary>How far the picture shakes at first, in units of the world.</summary>
    public float Shake { get; init; }

    /// <summary>Until the picture is quiet again.</summary>
    public float Seconds { get; init; } = .3f;
}
