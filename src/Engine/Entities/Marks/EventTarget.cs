namespace Keepshore.Engine.Entities.Marks;

/// <summary>Whose changes a listener hears: those of the entity that carries it, or those of all.</summary>
public enum EventTarget { Self, Any }
