namespace Keepshore.Game.Shell.Signals;

/// <summary>The saved buildings and the characters stand, and the ground is known.</summary>
public readonly record struct SignalLevelStart(int LevelIndex);
