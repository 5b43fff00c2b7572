/*
 * Carries an entity, and a flag that marks a restore of data.
 */
using Keepshore.Game.Ecs;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalUpgradeAvailable(GameEntity Entity, bool IsDataRestore);
