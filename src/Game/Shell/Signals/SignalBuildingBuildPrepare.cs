using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Signals;

/// <summary>All that a building costs is paid.</summary>
public readonly record struct SignalBuildingBuildPrepare(BuildingView Building);
