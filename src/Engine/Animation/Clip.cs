namespace Keepshore.Engine.Animation;

/// <summary>A movement of some seconds, shared by all who can make it.</summary>
public sealed class Clip(string name, float length, params Track[] tracks)
{
    public string Name => name;

    public float Length => length;

    public IReadOnlyList<Track> Tracks => tracks;

    public bool Loops { get; init; }

    public IReadOnlyList<ClipEvent> Events { get; init; } = [];
}
