/*
 * Names what is upgraded by its GameEntity, not by a BuildingView.
 */
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalStartBuildingUpgrade(GameEntity Entity);
