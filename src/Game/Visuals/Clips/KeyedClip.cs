namespace Keepshore.Game.Visuals.Clips;

/// <summary>A clip by the key under which an animator plays it.</summary>
/// <param name="PlayOnComplete">The key of what follows, if anything does.</param>
public sealed record KeyedClip(string Key, OvroAnimationClip Clip, string? PlayOnComplete = null);
