using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Signals;

/// <summary>A building stands, and the player has seen what it is.</summary>
public readonly record struct SignalBuildingBuild(BuildingView Building);
