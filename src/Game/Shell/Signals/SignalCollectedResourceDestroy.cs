/*
 * Carries the resource itself, where SignalCollectedResourceDestroyGuid carries only a Guid.
 */
using Keepshore.Game.Economy;

namespace Keepshore.Game.Shell.Signals;

public readonly record struct SignalCollectedResourceDestroy(CollectedResource CollectedResource);
