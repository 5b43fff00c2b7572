namespace Keepshore.Game.Shell.Signals;

/// <summary>Holds back the opening of new buildings, or lets it go on.</summary>
public readonly record struct SignalBlockUnlockBuilding(bool Value);
