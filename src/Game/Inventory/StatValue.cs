namespace Keepshore.Game.Inventory;

/// <summary>What an item gives to a stat at level 1, and how much more with each level above.</summary>
public readonly record struct StatValue(float StatsValue, float UpgradeValue);
