/*
 * Passes on the collected resource whose creation is being announced.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalCollectedResourceCreate(CollectedResource CollectedResource);
