namespace Keepshore.Game.Shell.Signals;

/// <summary>The castle levels reached, for the window that shows them.</summary>
public readonly record struct SignalUpgradeCastleLevelUpRaw(IReadOnlyList<int> Level);
