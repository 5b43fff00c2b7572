/*
 * Carries the view of the building that an upgrade concerns.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Signals;

public sealed record SignalBuildingUpgrade(BuildingView BuildingView);
