namespace Keepshore.Engine.Entities;

/// <summary>An entity or a context was used in a way that it cannot serve.</summary>
public sealed class EntityException(string message) : InvalidOperationException(message);
