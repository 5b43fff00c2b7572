namespace Keepshore.Game.Shell.Signals;

/// <summary>An object that does not grow again was collected whole.</summary>
public readonly record struct SignalCollectedResourceDestroyGuid(string Guid);
