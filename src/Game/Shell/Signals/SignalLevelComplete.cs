namespace Keepshore.Game.Shell.Signals;

/// <summary>The player asks for the next level.</summary>
public readonly record struct SignalLevelComplete;
