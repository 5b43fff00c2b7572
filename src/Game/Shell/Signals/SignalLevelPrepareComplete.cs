namespace Keepshore.Game.Shell.Signals;

/// <summary>The camera is back at the hero, and the player may act.</summary>
public sealed record SignalLevelPrepareComplete;
