namespace Keepshore.Game.Shell.Analytics;

/// <summary>What took the player a step further. The names are sent.</summary>
public enum ELevelCompleteAdvanceType { Build = 0, Upgrade = 1, IslandComplete = 2 }
