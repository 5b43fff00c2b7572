namespace Keepshore.Game.Shell.Remote;

/// <summary>Something that happened, as the publisher counts it: an operation with whole numbers and texts.</summary>
public sealed record PelorinCall(string Operation, params IReadOnlyList<object?> Arguments);
