using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Signals;

/// <summary>A building has another level, reached in play or restored from the save.</summary>
public readonly record struct SignalBuildingLevelUp(BuildingView Building, bool IsRestore);
