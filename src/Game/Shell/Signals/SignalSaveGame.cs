namespace Keepshore.Game.Shell.Signals;

/// <summary>Something in the save document changed.</summary>
public readonly record struct SignalSaveGame;
