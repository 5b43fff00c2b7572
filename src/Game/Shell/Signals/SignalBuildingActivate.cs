/*
 * Carries the view of the building that an activation concerns.
 */
using Keepshore.Game.Buildings;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalBuildingActivate(BuildingView Building);
